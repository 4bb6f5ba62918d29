/*
 * Lets somebody say which field each column of a sheet holds, with sample texts to go by. The
 * mapping belongs to the caller: each choice hands up a new object with one entry replaced.
 * Samples are taken from the rows, and the choices come from IMPORT_FIELDS with translated labels.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {useNamed} from '@/components/kit/named'
import {useReading} from '@/components/kit/reading'
import * as Select from '@/components/Select'
import {Surface} from '@/components/studio-kit/Surface'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {type ColumnMapping, fieldLabel, IMPORT_FIELDS} from '@/lib/distribution/import/mapping'
import type {Sheet} from '@/lib/distribution/import/sheet'

interface Props {
  /**
   * Column names serve as React keys and as keys of the mapping, so they have to be unique. Two
   * alike would share one choice.
   */
  sheet: Sheet
  mapping: ColumnMapping
  disabled: boolean
  /**
   * Gets the complete mapping, not just the changed column, and the old object is left as it was.
   */
  onChange: (mapping: ColumnMapping) => void
}

/** Which column is what, each with the first texts in it. */
export const ColumnMapper = ({sheet, mapping, disabled, onChange}: Props) => (
  <Surface>
    {sheet.columns.map(column => (
      <Column
        key={column}
        name={column}
        examples={examplesOf(sheet, column)}
        field={mapping[column]}
        disabled={disabled}
        onChange={field => onChange({...mapping, [column]: field})}
      />
    ))}
  </Surface>
)

/**
 * Looks at the first 100 rows at most, which bounds the work for a long sheet. Empty or missing
 * cells turn into an empty array, which flatMap drops, and the Set keeps the first of equal texts.
 * "Rabat", nothing, "Rabat", "Fès" gives "Rabat" and "Fès". A column first filled in row 101
 * counts as empty.
 */
function examplesOf({rows}: Sheet, column: string) {
  const first = rows.slice(0, 100).flatMap(({cells}) => cells[column] || [])
  return [...new Set(first)].slice(0, 2)
}

interface ColumnProps {
  name: string
  examples: string[]
  field: string
  disabled: boolean
  onChange: (field: string) => void
}

function Column({name, examples, field, disabled, onChange}: ColumnProps) {
  const {t, i18n} = useLingui()
  const named = useNamed()
  const {text_contrast_medium} = useTheme().atoms
  const reading = useReading()
  // Built while rendering, so the labels follow the current language. The key stays the value that
  // is reported.
  const fields = IMPORT_FIELDS.map(({key}) => ({value: key, label: i18n._(fieldLabel(key))}))
  // The label of the trigger is made from the column's name and its current field, because the
  // field alone wouldn't tell one drop-down from the next. A column without a field has its value
  // in a paler style.
  return (
    <View style={[reading.row, a.align_center, a.gap_md, a.px_md, a.py_md]}>
      <View style={[a.flex_1, a.gap_2xs]}>
        <Text numberOfLines={2} style={[a.text_md, a.font_semi_bold, a.leading_snug]}>
          {name}
        </Text>
        <Text numberOfLines={1} style={[a.text_sm, text_contrast_medium, reading.typed]}>
          {examples.length ? reading.inLine(...examples) : t`Empty`}
        </Text>
      </View>
      <Select.Root value={field} onValueChange={onChange} disabled={disabled}>
        <View style={[reading.row, FIELD]}>
          <Select.Trigger label={named(name, i18n._(fieldLabel(field)))}>
            <Select.ValueText style={field ? a.font_semi_bold : text_contrast_medium} />
            <Select.Icon />
          </Select.Trigger>
        </View>
        <Select.Content
          label={name}
          items={fields}
          renderItem={({value, label}) => (
            <Select.Item value={value} label={label}>
              <Select.ItemIndicator />
              <Select.ItemText>{label}</Select.ItemText>
            </Select.Item>
          )}
        />
      </Select.Root>
    </View>
  )
}

/**
 * A fixed width keeps the drop-downs aligned from row to row, and the column's texts take the
 * rest.
 */
const FIELD = {width: 172}
