/*
 * Draws a small form inside a row from a list of field descriptions and hands the trimmed texts to
 * the caller. What is typed lives in a store under the field keys, either the one the surrounding
 * row provides or one the form makes for itself, and a change there draws the form again. Checking
 * the texts, sending them and closing the row are left to the caller, which reports back through
 * isLoading.
 */
import {useLingui} from '@lingui/react/macro'
import {createContext, useContext, useState, useSyncExternalStore} from 'react'
import {View} from 'react-native'
import {createStore, type Store} from '@/base/store'
import {Still} from '@/components/forms/Still'
import {useReading} from '@/components/kit/reading'
import {Field} from '@/components/studio-kit/Field'
import {Pill} from '@/components/studio-kit/pills'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {StepAction, StepActions} from '../duties/Step'

export interface FormField {
  /**
   * Has to be unique within a form, as it names the drawn child, the stored text and the entry
   * given to onSubmit.
   */
  key: string
  label: string
  type: 'text' | 'select' | 'number'
  placeholder?: string
  /** In letters. */
  maxLength?: number
  /** Of a select. */
  options?: readonly string[]
  /** Names of the options that do not name themselves. */
  optionLabels?: Readonly<Record<string, string | undefined>>
  /** Of a number: what can be picked without typing. */
  quickValues?: readonly number[]
  /** Tells what a typed text will do. */
  note?: (typed: string) => string | undefined
}

/**
 * Texts by field key, for number fields too. A missing key and undefined both mean unanswered.
 */
export type FormValues = Readonly<Record<string, string | undefined>>

/** Keeps what is typed in a row that unfolds, also while the row is out of sight and not drawn. */
export const TypedInRow = createContext<Store<FormValues> | undefined>(undefined)
TypedInRow.displayName = 'TypedInRow'

interface Props {
  fields: readonly FormField[]
  submitLabel: string
  /** Gets texts without blanks around them. */
  onSubmit: (values: FormValues) => void
  onCancel: () => void
  isLoading: boolean
}

/** A little work that is done in a row. */
export function InlineForm({fields, submitLabel, onSubmit, onCancel, isLoading}: Props) {
  const {t} = useLingui()
  const [own] = useState(() => createStore<FormValues>({}))
  // A row's store outlives this form, so a form that mounts again starts with what was typed
  // before.
  const typed = useContext(TypedInRow) ?? own
  // Snapshots are compared by identity, so a change has to put a new object into the store;
  // altering the old one would draw nothing.
  const values = useSyncExternalStore(typed.subscribe, typed.get, typed.get)
  const submit = () => {
    if (isLoading) return
    // Takes the described fields alone, whatever else a shared store holds. ' LX 12 ' becomes 'LX
    // 12', while blanks, an empty text and a missing one become undefined.
    onSubmit(Object.fromEntries(fields.map(({key}) => [key, values[key]?.trim() || undefined])))
  }
  return (
    <View style={a.gap_md}>
      <Still isOn={isLoading} style={a.gap_md}>
        {fields.map(field => (
          <FormFieldView
            key={field.key}
            field={field}
            value={values[field.key]}
            onChange={value => typed.set(now => ({...now, [field.key]: value}))}
          />
        ))}
      </Still>
      <StepActions>
        <StepAction testID="formCancel" isQuiet label={t`Cancel`} onPress={onCancel} />
        <StepAction testID="formSubmit" label={submitLabel} isBusy={isLoading} onPress={submit} />
      </StepActions>
    </View>
  )
}

interface FieldProps {
  field: FormField
  value: string | undefined
  onChange: (value: string | undefined) => void
}

function FormFieldView({field, value, onChange}: FieldProps) {
  const {i18n} = useLingui()
  const {row} = useReading()
  const {key, label, type, placeholder, options = [], optionLabels = {}, quickValues = []} = field
  const pills = [row, a.flex_wrap, a.gap_sm]
  // The stored value is the option itself, not its translated label. Tapping the chosen option
  // again passes undefined and so takes the choice back.
  if (type === 'select') {
    return (
      <View role="group" aria-label={label} style={a.gap_sm}>
        <Text style={[a.text_sm, a.font_medium]}>{label}</Text>
        <View style={pills}>
          {options.map(option => (
            <Pill
              key={option}
              label={optionLabels[option] ?? option}
              selected={option === value}
              onPress={() => onChange(option === value ? undefined : option)}
            />
          ))}
        </View>
      </View>
    )
  }
  // The number pad is just a keyboard hint: signs, letters or digits of other scripts can still
  // arrive, so the caller has to parse the text. A quick value of 25 is stored as '25', and its
  // pill is also selected when 25 is typed by hand.
  const isNumber = type === 'number'
  return (
    <View style={a.gap_sm}>
      <Field
        testID={`form-${key}`}
        label={label}
        placeholder={placeholder ?? null}
        autoCorrect={false}
        autoCapitalize={isNumber ? 'none' : 'characters'}
        keyboardType={isNumber ? 'number-pad' : 'default'}
        maxLength={field.maxLength}
        helper={field.note?.(value ?? '')}
        value={value ?? ''}
        onChangeText={onChange}
      />
      {quickValues.length > 0 && (
        <View style={pills}>
          {quickValues.map(quick => (
            <Pill
              key={quick}
              label={i18n.number(quick)}
              selected={value === String(quick)}
              onPress={() => onChange(String(quick))}
            />
          ))}
        </View>
      )}
    </View>
  )
}
