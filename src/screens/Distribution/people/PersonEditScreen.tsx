/*
 * Shows the form for a new person and leaves its state, errors and saving to `usePersonForm`.
 * `field` ties each input to that state by name and chains them, so the return key walks from the
 * identity card to the neighbourhood and saves there. A supervisor may choose the agent the person
 * is registered for; for others it stays the one from the route or their own. `Known` offers
 * neighbourhood names that fit what is typed, and a chosen one replaces the text.
 */
import {useLingui} from '@lingui/react/macro'
import {type ComponentRef, useRef, useState} from 'react'
import {type TextInputInstance, View} from 'react-native'
import {Chip} from '@/components/distribution/Chip'
import {useContentWidth, useDir} from '@/components/distribution/dir'
import {ScreenHeader} from '@/components/distribution/ScreenHeader'
import {SendButton} from '@/components/forms/buttons'
import {FormError} from '@/components/forms/FormError'
import {useLeave} from '@/components/forms/useLeave'
import {Field} from '@/components/studio-kit/Field'
import {atoms as a, useTheme} from '@/components/theme'
import {isSupervisor} from '@/lib/api/distribution/types'
import {neighborhoodsLike, type PersonForm} from '@/lib/distribution/person-form'
import {KeyboardAwareScrollView} from '@/platform/keyboard/views'
import {useDistributionMe} from '@/state/distribution/me'
import {useNeighborhoods} from '@/state/queries/distribution/queries'
import {AgentSelect} from '../agents/AgentSelect'
import {Foot} from '../Foot'
import type {DistributionScreenProps} from '../routes'
import {SavedPerson} from './SavedPerson'
import {usePersonForm} from './usePersonForm'

/** Nothing of what is typed here may come up as a suggestion somewhere else. */
const PRIVATE = {
  autoComplete: 'off',
  importantForAutofill: 'no',
  autoCorrect: false,
  spellCheck: false,
} as const

/** The keyboards of phones learn nothing from a field of this kind. */
const UNLEARNT = {
  ...PRIVATE,
  keyboardType: 'visible-password',
  autoCapitalize: 'characters',
} as const

/** Registers people, one after the other. */
export function PersonEditScreen({route}: DistributionScreenProps<'PersonEdit'>) {
  const {t} = useLingui()
  const {bg} = useTheme().atoms
  const width = useContentWidth()
  const {data: me} = useDistributionMe()
  // The default applies while the state is undefined, so without a route parameter the agent is
  // one's own as soon as `me` has loaded, with no effect to copy it. The route parameter is read
  // on the first render only; later changes come from `AgentSelect`.
  const [agentId = me?.agent.id, setAgentId] = useState(route.params?.targetAgentId)
  const page = useRef<ComponentRef<typeof KeyboardAwareScrollView>>(null)
  // The mounted inputs by field name, filled by `inputRef`. A ref is enough, since they are needed
  // only when the return key is pressed.
  const inputs = useRef<{[Name in keyof PersonForm]?: TextInputInstance | null}>({})
  // The callback scrolls to the top, where `SavedPerson` is drawn; from the last field that would
  // be out of sight.
  const {form, set, isDirty, saved, error, isBusy, save} = usePersonForm(agentId, () =>
    page.current?.scrollTo({y: 0}),
  )
  useLeave(isDirty)

  // Builds the props that the inputs share. `next` names the field the return key leads to;
  // without it the field is the last and the key saves. The result is spread after the other
  // props, so where both set the same one, this wins.
  const field = (name: keyof PersonForm, next?: keyof PersonForm) => ({
    testID: `person-${name}`,
    value: form[name],
    editable: !isBusy,
    maxLength: 100,
    // React passes null when the input unmounts, so no stale input is kept.
    inputRef: (input: TextInputInstance | null) => {
      inputs.current[name] = input
    },
    returnKeyType: next ? ('next' as const) : ('done' as const),
    submitBehavior: next ? ('submit' as const) : ('blurAndSubmit' as const),
    // `cin` has `firstName` as its next, so return moves the focus there and the keyboard stays
    // open. `neighborhood` has none: return closes the keyboard and calls `save`. An input that
    // isn't mounted is passed over without an error.
    onSubmitEditing: () => (next ? inputs.current[next]?.focus() : save()),
    // Only the changed field is handed to `set`, under its own name.
    onChangeText: (text: string) => set({[name]: text}),
  })

  // The error and the save button stand outside the scroll view, so they don't scroll away with
  // the fields.
  return (
    <View testID="personEdit" style={[a.flex_1, bg]}>
      <ScreenHeader title={t`New person`} />
      <KeyboardAwareScrollView
        ref={page}
        style={a.flex_1}
        contentContainerStyle={[a.px_lg, a.pt_sm, a.pb_2xl, a.gap_lg, width]}
        bottomOffset={140}
        keyboardShouldPersistTaps="handled"
      >
        {saved && <SavedPerson saved={saved} />}
        {isSupervisor(me?.agent.role) && (
          <AgentSelect value={agentId} onChange={setAgentId} disabled={isBusy} />
        )}
        <Field label={t`Identity card`} {...UNLEARNT} {...field('cin', 'firstName')} />
        <Field
          label={t`First name`}
          {...PRIVATE}
          autoCapitalize="words"
          {...field('firstName', 'lastName')}
        />
        <Field
          label={t`Last name`}
          {...PRIVATE}
          autoCapitalize="words"
          {...field('lastName', 'phone')}
        />
        <Field
          label={t`Phone`}
          {...PRIVATE}
          keyboardType="phone-pad"
          {...field('phone', 'commune')}
        />
        <Field
          label={t({message: 'Commune', context: 'Where somebody lives'})}
          {...PRIVATE}
          autoCapitalize="words"
          {...field('commune', 'neighborhood')}
        />
        <View style={a.gap_sm}>
          <Field
            label={t`Neighbourhood`}
            {...PRIVATE}
            autoCapitalize="words"
            {...field('neighborhood')}
          />
          <Known typed={form.neighborhood} onChoose={neighborhood => set({neighborhood})} />
        </View>
      </KeyboardAwareScrollView>
      <Foot>
        <FormError error={error} />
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

/** Neighbourhoods that others wrote already, so that each has one name. */
function Known({typed, onChoose}: {typed: string; onChoose: (name: string) => void}) {
  const {row} = useDir()
  // An empty list stands in until the names have loaded, so the form can be used meanwhile.
  const {data = []} = useNeighborhoods()
  const names = neighborhoodsLike(typed, data)
  // Without a match not even the row is drawn, which would otherwise leave a gap under the field.
  if (!names.length) return null
  return (
    <View style={[row, a.flex_wrap, a.gap_sm]}>
      {names.map(name => (
        <Chip key={name} label={name} onPress={() => onChoose(name)} />
      ))}
    </View>
  )
}
