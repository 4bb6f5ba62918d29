/*
 * Lays out the form with which people are registered, while its values, the saving and the last
 * saved person live in `usePersonForm`. Errors and the saved person stand above the fields,
 * supervisors also get a choice of agent, and the save button sits in a foot outside the scrolling
 * part. Fields, agent choice and button are all locked during a save.
 */
import {useLingui} from '@lingui/react/macro'
import {type ComponentRef, useRef} from 'react'
import {View} from 'react-native'
import {SendButton} from '@/components/forms/buttons'
import {FormError} from '@/components/forms/FormError'
import {useLeave} from '@/components/forms/useLeave'
import {atoms as a, useTheme} from '@/components/theme'
import {isSupervisor} from '@/lib/distribution/rights'
import {KeyboardAwareScrollView} from '@/platform/keyboard/views'
import {useContentWidth} from '@/screens/distribution/kit/dir'
import {ScreenHeader} from '@/screens/distribution/kit/ScreenHeader'
import {useDistributionMe} from '@/state/distribution/me'
import {usePersonForm} from '@/state/distribution/usePersonForm'
import {AgentSelect} from '../agents/AgentSelect'
import {Foot} from '../Foot'
import type {DistributionScreenProps} from '../routes'
import {PersonFields} from './PersonFields'
import {SavedPerson} from './SavedPerson'

/** Registers people, one after the other. */
export function PersonEditScreen({route}: DistributionScreenProps<'PersonEdit'>) {
  const {t} = useLingui()
  const {bg} = useTheme().atoms
  const width = useContentWidth()
  const {data: me} = useDistributionMe()
  const page = useRef<ComponentRef<typeof KeyboardAwareScrollView>>(null)
  // Handed to the form hook, because the error and the saved person appear at the top, out of
  // sight for somebody who has scrolled down to the last field.
  const toTop = () => page.current?.scrollTo({y: 0})
  // The screen is also opened without parameters, as from the list of people; the target agent is
  // then undefined.
  const person = usePersonForm(route.params?.targetAgentId, toTop)
  const {form, set, agentId, setAgentId, isDirty, saved, error, isBusy, save} = person
  const whileSaving = {
    title: t`Leave already?`,
    message: t`The person is still being saved. If that fails, you will find here what you have written.`,
    stay: t`Wait`,
  }
  // During a save no `giveUp` is passed and the question has other words: the save may still fail,
  // and what was written must be there to come back to.
  useLeave(isDirty, isBusy ? undefined : person.giveUp, isBusy ? whileSaving : undefined)
  return (
    <View testID="personEdit" style={[a.flex_1, bg]}>
      <ScreenHeader title={t`New person`} />
      <KeyboardAwareScrollView
        ref={page}
        style={a.flex_1}
        contentContainerStyle={[a.px_lg, a.pt_sm, a.pb_2xl, a.gap_lg, width]}
        bottomOffset={ABOVE_FOOT}
        keyboardShouldPersistTaps="handled"
      >
        <FormError error={error} />
        {saved && <SavedPerson saved={saved} />}
        {isSupervisor(me?.agent.role) && (
          <AgentSelect value={agentId} onChange={setAgentId} disabled={isBusy} />
        )}
        <PersonFields form={form} onChange={set} isOff={isBusy} onSubmit={save} />
      </KeyboardAwareScrollView>
      <Foot>
        <SendButton
          testID="personSave"
          label={t`Save`}
          isBusy={isBusy}
          disabled={isBusy}
          onPress={save}
        />
      </Foot>
    </View>
  )
}

/** So far above the keyboard the field ends in which one types: the foot is between them. */
const ABOVE_FOOT = 140
