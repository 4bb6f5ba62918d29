/*
 * A sheet that collects one value for each option and adds the result to the list of variants.
 * When no variant exists yet, it also asks for the name of the option, and that name labels the
 * value field as it is typed. Nothing is saved here: `addVariant` works out the new list, and the
 * caller gets it through `onAdd`.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import {FormError} from '@/components/forms/FormError'
import {SHEET, SheetEditor, SheetField} from '@/components/MirvakSheet'
import {atoms as a} from '@/components/theme'
import {LONGEST_OPTION_NAME, LONGEST_OPTION_VALUE} from '@/lib/shop/limits'
import {addVariant, type VariantRow} from '@/lib/shop/variants'

interface Props {
  /** The options that the other variants have. */
  names: string[]
  rows: VariantRow[]
  /**
   * Receives the whole new list, not just the added row.
   */
  onAdd: (rows: VariantRow[]) => void
}

/** Asks for a value of each option; the first variant also says what the option is. */
export function AddVariant({names, rows, onAdd}: Props) {
  const {t} = useLingui()
  const [newName, setNewName] = useState('')
  // Keyed by the place of the option and not by its name, so a value survives while the name of
  // the first option is still being typed.
  const [values, setValues] = useState<Record<string, string>>({})
  const [error, setError] = useState('')
  const isFirst = names.length === 0
  // Trimmed, so that " Size " with "S " becomes "Size" with "S" and stray spaces don't make a
  // second variant.
  const written = (isFirst ? [newName] : names).map((name, at) => ({
    optionName: name.trim(),
    value: (values[at] ?? '').trim(),
  }))
  const isWhole = written.every(({optionName, value}) => optionName && value)
  const add = () => {
    // A variant that is already there gives no list; the sheet then stays open with the error.
    const next = addVariant(rows, written)
    if (next) onAdd(next)
    else setError(t`This variant already exists.`)
  }
  return (
    <SheetEditor
      title={t`New variant`}
      dirty={isWhole}
      unsaved={!!newName.trim() || written.some(({value}) => value)}
      saving={false}
      saveLabel={t`Add`}
      onSave={add}
      testID="addVariant"
    >
      {isFirst && (
        <SheetField
          label={t`What buyers choose`}
          placeholder={t`Size, colour, …`}
          value={newName}
          onChangeText={setNewName}
          maxLength={LONGEST_OPTION_NAME}
          autoFocus
          testID="variantOption"
        />
      )}
      {(isFirst ? [newName.trim() || t`This one`] : names).map((name, at) => (
        <SheetField
          key={at}
          label={name}
          placeholder={isFirst ? t`Small, blue, …` : undefined}
          value={values[at] ?? ''}
          onChangeText={text => {
            // The message was about the earlier values, so it goes as soon as one changes.
            setError('')
            setValues(before => ({...before, [at]: text}))
          }}
          maxLength={LONGEST_OPTION_VALUE}
          autoFocus={!isFirst && at === 0}
          testID={`variantValue-${at}`}
        />
      ))}
      <View style={[a.pt_sm, {paddingHorizontal: SHEET.SIDE}]}>
        <FormError error={error} />
      </View>
    </SheetEditor>
  )
}
