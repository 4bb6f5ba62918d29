/*
 * Lays out one pressable row: a picture, up to three single lines of text and something at the far
 * end. The same row serves for choosing and for leading elsewhere, and whether `selected` is given
 * decides which feedback a press gets.
 */
import type {ReactNode} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {useDutyInk} from './ink'

interface Props {
  picture: ReactNode
  title: string
  detail?: string
  /** Under the detail. */
  note?: string
  /** At the far end. */
  end: ReactNode
  /**
   * Read out for the row as a whole, so it has to carry what the title, detail and end show.
   */
  label: string
  hint: string
  /** Only for a row that can be chosen; others lead somewhere. */
  selected?: boolean
  disabled?: boolean
  testID?: string
  onPress: () => void
}

/** One thing that waits for the seller. */
export function DutyRow({
  picture,
  title,
  detail,
  note,
  end,
  label,
  hint,
  selected,
  disabled,
  testID,
  onPress,
}: Props) {
  const {row} = useReading()
  const {strong, quiet, chosen} = useDutyInk()
  // False still means a row that can be chosen; only undefined makes it one that leads somewhere.
  const canBeChosen = selected !== undefined
  const second = [styles.detail, {color: quiet}]
  // A row that can be chosen takes the chosen background while pressed or selected, so the press
  // already looks like its result. Others fade to 0.6.
  return (
    <Pressable
      role="button"
      testID={testID}
      accessibilityLabel={label}
      accessibilityHint={hint}
      aria-selected={selected}
      disabled={disabled}
      onPress={onPress}
      style={({pressed}) => [
        row,
        a.align_center,
        a.gap_md,
        a.curve_continuous,
        styles.row,
        canBeChosen && (selected || pressed) && {backgroundColor: chosen},
        !canBeChosen && pressed && {opacity: 0.6},
      ]}
    >
      {picture}
      <View style={a.flex_1}>
        <Text emoji numberOfLines={1} style={[styles.title, {color: strong}]}>
          {title}
        </Text>
        {!!detail && (
          <Text emoji numberOfLines={1} style={second}>
            {detail}
          </Text>
        )}
        {!!note && (
          <Text numberOfLines={1} style={second}>
            {note}
          </Text>
        )}
      </View>
      {end}
    </Pressable>
  )
}

const styles = StyleSheet.create({
  row: {
    minHeight: 48,
    paddingVertical: 6,
    paddingHorizontal: 8,
    marginHorizontal: 8,
    borderRadius: 10,
  },
  title: {fontSize: 14, fontWeight: '500', lineHeight: 19},
  detail: {fontSize: 11, lineHeight: 15},
})
