/*
 * Edits the agent it is given, or adds a new one from a picked user when it gets none. The fields
 * live in one kept form and the picked user in a second kept value; both decide whether something
 * is unsaved. Saving and switching between active and inactive go through the same useSend, so one
 * busy flag holds back the whole form. The helpers of agent-form turn the form into request
 * bodies, and leaving or going back follows once a request is done.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import {PLACED} from '@/base/useOnce'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import {SendButton} from '@/components/forms/buttons'
import {FormError} from '@/components/forms/FormError'
import {useLeave} from '@/components/forms/useLeave'
import {useWhileSaving} from '@/components/forms/useWhileSaving'
import * as Layout from '@/components/Layout'
import {Loader} from '@/components/Loader/Loader'
import {Field} from '@/components/studio-kit/Field'
import * as Toast from '@/components/Toast'
import {atoms as a} from '@/components/theme'
import type {MirvakUserFound} from '@/lib/distribution/api/client'
import {type DistributionAgent, isAtWork} from '@/lib/distribution/api/types'
import {LONGEST_PLACE_NAME} from '@/lib/distribution/limits'
import {isolated} from '@/lib/strings/text'
import {LONGEST_PHONE} from '@/lib/trade/limits'
import {useContentWidth} from '@/screens/distribution/kit/dir'
import {useCreateAgent, useUpdateAgent} from '@/state/distribution/queries/mutations'
import {useDistributionOffices} from '@/state/distribution/queries/queries'
import {useSend} from '@/state/distribution/useSend'
import {useOpenForm, useOpenState} from '@/state/kept-forms'
import {useGoBack} from '@/state/shell/navigation/go-back'
import {changeOf, formOf, isSameForm, newAgentOf, switched, withOffice} from './agent-form'
import {OfficeChoice, RoleChoice} from './choices'
import {MirvakUserPicker, nameOf} from './MirvakUserPicker'

export function AgentForm({agent}: {agent?: DistributionAgent}) {
  const {t} = useLingui()
  const width = useContentWidth()
  // Computed once at mounting. If the agent is loaded again meanwhile, the baseline for isDirty,
  // for the helper texts and for the office fallback stays the same.
  const [first] = useState(() => formOf(agent))
  // Agent a1 gives "agent a1", a new one "agent " with nothing behind it. The picked user is kept
  // under the same text plus ": who", so the two values don't share a key.
  const about = `agent ${agent?.id ?? ''}`
  const {form, change, discard} = useOpenForm(about, first)
  const [user, setUser] = useOpenState<MirvakUserFound | undefined>(`${about}: who`, undefined)
  const isDirty = !!user || !isSameForm(form, first)
  const goBack = useGoBack()
  const {data: offices} = useDistributionOffices()
  const {mutateAsync: create} = useCreateAgent()
  const {mutateAsync: update, variables} = useUpdateAgent()
  const {isBusy, error, setError, send} = useSend()
  // The office and role chips get no disabled prop, so this check is what keeps them from changing
  // the form while a request runs.
  const set = (next: Partial<typeof form>) => {
    if (!isBusy) change(next)
  }
  // Of the two update bodies only the one from switched carries a status, which tells switching
  // from saving. The variables outlast their request, hence the check of isBusy as well.
  const isSwitching = isBusy && !!variables?.status
  const whileSaving = useWhileSaving()
  const leave = useLeave(isDirty, discard, isBusy && !isSwitching ? whileSaving : undefined)

  // An office missing from the loaded list is dropped before sending. For a new agent the early
  // return comes before send, so nothing goes out without a user, and user! further down relies on
  // it.
  const save = () => {
    const filled = withOffice(form, offices)
    if (!agent && !user) return setError(t`Choose somebody first.`)
    send({
      act: () => (agent ? update(changeOf(agent, filled)) : create(newAgentOf(user!, filled))),
      failed: t`The agent could not be saved.`,
      done() {
        leave()
        return PLACED
      },
    })
  }
  // Sends the id and the two marks alone. Text typed but not saved is not part of this request.
  const toggle = () =>
    agent &&
    send({
      act: () => update(switched(agent)),
      failed: isAtWork(agent)
        ? t`The agent could not be deactivated.`
        : t`The agent could not be activated.`,
      done() {
        // The agent here is still the one from before the switch, so isAtWork being true means it
        // has just been deactivated.
        Toast.show(isAtWork(agent) ? t`The agent is deactivated` : t`The agent is activated`, {
          type: 'success',
        })
        // What is written and not saved is asked about, as ever.
        goBack()
        return isDirty ? undefined : PLACED
      },
    })

  // Tells that a blanked field won't be erased, because blank text is left out of the request.
  // With "Hamza" at the start and two spaces now, the hint appears; a field that was empty from
  // the start gets none.
  const keeps = (field: 'name' | 'phone') => {
    const kept = isolated(first[field])
    return first[field] && !form[field].trim() ? t`While this is empty, ${kept} stays.` : undefined
  }
  // Without an agent this reads "Activate", but then the button isn't drawn.
  const switchLabel = agent && isAtWork(agent) ? t`Deactivate` : t`Activate`
  return (
    <Layout.KeyboardAwareContent
      style={a.flex_1}
      contentContainerStyle={[a.px_lg, a.pt_sm, a.gap_xl, width]}
    >
      {!agent && <MirvakUserPicker picked={user} onPick={setUser} disabled={isBusy} />}
      <Field
        testID="agentName"
        label={t`Name`}
        placeholder={user && nameOf(user)}
        helper={keeps('name')}
        value={form.name}
        autoCapitalize="words"
        maxLength={LONGEST_PLACE_NAME}
        editable={!isBusy}
        onChangeText={name => set({name})}
      />
      <Field
        testID="agentPhone"
        label={t`Phone`}
        optional
        helper={keeps('phone')}
        value={form.phone}
        keyboardType="phone-pad"
        maxLength={LONGEST_PHONE}
        editable={!isBusy}
        onChangeText={phone => set({phone})}
      />
      <OfficeChoice
        officeId={form.officeId}
        // Whoever has an office changes to another one, and never goes without again.
        onChange={officeId => set({officeId: officeId ?? first.officeId})}
      />
      <RoleChoice role={form.role} onChange={role => set({role})} />
      <View style={a.gap_md}>
        <FormError error={error} />
        <SendButton
          testID="agentSave"
          label={agent ? t`Save` : t`Add the agent`}
          isBusy={isBusy && !isSwitching}
          disabled={isBusy}
          onPress={save}
        />
        {agent && (
          <Button
            testID="agentSwitch"
            label={switchLabel}
            color="secondary"
            size="large"
            disabled={isBusy}
            onPress={toggle}
          >
            <ButtonText>{switchLabel}</ButtonText>
            {isSwitching && <ButtonIcon icon={Loader} />}
          </Button>
        )}
      </View>
    </Layout.KeyboardAwareContent>
  )
}
