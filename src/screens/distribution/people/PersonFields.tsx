/*
 * Draws the fields that describe a person and reports each change as a partial form, keeping no
 * values itself. One helper gives all fields their shared behaviour and links each to the next,
 * from identity card through names, phone and commune to the neighbourhood. The last one submits
 * the form. Below it stand known neighbourhoods that resemble what was typed, and tapping one
 * replaces the text.
 */
import {useLingui} from '@lingui/react/macro'
import {type ReactNode, useRef} from 'react'
import {type TextInputInstance, View} from 'react-native'
import {Field} from '@/components/studio-kit/Field'
import {atoms as a} from '@/components/theme'
import {neighborhoodsLike, type PersonForm} from '@/lib/distribution/person-form'
import {Chip} from '@/screens/distribution/kit/Chip'
import {useDir} from '@/screens/distribution/kit/dir'
import {useNeighborhoods} from '@/state/distribution/queries/queries'

/** Nothing of what is typed here may come up as a suggestion somewhere else. */
const PRIVATE = {
  autoComplete: 'off',
  importantForAutofill: 'no',
  autoCorrect: false,
  spellCheck: false,
  maxLength: 100,
} as const

/** The keyboards of phones learn nothing from a field of this kind. */
const UNLEARNT = {keyboardType: 'visible-password', autoCapitalize: 'characters'} as const
const WORDS = {autoCapitalize: 'words'} as const

interface Props {
  form: PersonForm
  onChange: (change: Partial<PersonForm>) => void
  isOff: boolean
  /** After the last field. */
  onSubmit: () => void
}

/** Who somebody is. The keyboard leads from one field to the next. */
export function PersonFields({form, onChange, isOff, onSubmit}: Props) {
  const {t} = useLingui()
  // The inputs by field name, kept in a ref because they serve to move the focus and are not
  // drawn.
  const inputs = useRef<{[Name in keyof PersonForm]?: TextInputInstance | null}>({})
  // `next` decides how the return key acts. `field('cin', 'firstName')` moves on to the first
  // name, and 'submit' keeps the keyboard open on the way; `field('neighborhood')` has no next, so
  // it closes the keyboard and calls `onSubmit`.
  const field = (name: keyof PersonForm, next?: keyof PersonForm) => ({
    ...PRIVATE,
    testID: `person-${name}`,
    value: form[name],
    editable: !isOff,
    // React calls this with null when the input goes away, so the `?.` before `focus` is needed.
    inputRef: (input: TextInputInstance | null) => {
      inputs.current[name] = input
    },
    returnKeyType: next ? ('next' as const) : ('done' as const),
    submitBehavior: next ? ('submit' as const) : ('blurAndSubmit' as const),
    onSubmitEditing: () => (next ? inputs.current[next]?.focus() : onSubmit()),
    onChangeText: (text: string) => onChange({[name]: text}),
  })
  // `field` is spread last in each element, so its props win over the ones before it. The keys of
  // `UNLEARNT` and `WORDS` do not occur in it and therefore survive.
  return (
    <>
      <Field label={t`Identity card`} {...UNLEARNT} {...field('cin', 'firstName')} />
      <Pair>
        <Field label={t`First name`} {...WORDS} {...field('firstName', 'lastName')} />
        <Field label={t`Last name`} {...WORDS} {...field('lastName', 'phone')} />
      </Pair>
      <Field label={t`Phone`} keyboardType="phone-pad" {...field('phone', 'commune')} />
      <View style={a.gap_sm}>
        <Pair>
          <Field
            label={t({message: 'Commune', context: 'Where somebody lives'})}
            {...WORDS}
            {...field('commune', 'neighborhood')}
          />
          <Field label={t`Neighbourhood`} {...WORDS} {...field('neighborhood')} />
        </Pair>
        <Known typed={form.neighborhood} onChoose={neighborhood => onChange({neighborhood})} />
      </View>
    </>
  )
}

/**
 * The tuple type makes a third child, or a single one, a type error, since anything beyond two
 * would not be drawn.
 */
function Pair({children: [first, second]}: {children: [ReactNode, ReactNode]}) {
  const {row} = useDir()
  return (
    <View style={[row, a.gap_md]}>
      <View style={a.flex_1}>{first}</View>
      <View style={a.flex_1}>{second}</View>
    </View>
  )
}

/** Neighbourhoods that others wrote already, so that each has one name. */
function Known({typed, onChoose}: {typed: string; onChoose: (name: string) => void}) {
  const {row} = useDir()
  // Until the names have come, or if they cannot be loaded, the list counts as empty; the form
  // does not wait for it.
  const {data = []} = useNeighborhoods()
  const names = neighborhoodsLike(typed, data)
  // Null and not an empty row, because the gap of the surrounding view would leave a blank strip
  // under the fields.
  if (!names.length) return null
  return (
    <View style={[row, a.flex_wrap, a.gap_sm]}>
      {names.map(name => (
        <Chip key={name} label={name} onPress={() => onChoose(name)} />
      ))}
    </View>
  )
}
