/*
 * Draws one tab of the duties row, with its label, a count badge and a line below. The tab keeps
 * no state: the parent says which one is selected and reacts to the press. It mirrors itself
 * because the scrolling row around it is mirrored as a whole.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {useDutyInk} from './ink'

interface Props {
  label: string
  /** How many things wait behind it. */
  count: number
  /** There are at least so many. */
  isMore: boolean
  selected: boolean
  testID: string
  onPress: () => void
}

export function DutyTab({label, count, isMore, selected, testID, onPress}: Props) {
  const {t, i18n} = useLingui()
  const {row, mirror} = useReading()
  const {strong, quiet, badge} = useDutyInk()
  const color = selected ? strong : quiet
  // A count of 20 with isMore reads "20+", on the badge and in the spoken label alike.
  const shown = i18n.number(count) + (isMore ? '+' : '')
  // Lowered by the rules of the current language, as it stands inside the hint's sentence.
  const name = label.toLocaleLowerCase(i18n.locale)
  // At 0 there is no badge and the label is read alone. The line below is transparent when not
  // selected and still takes its height, so tabs do not jump when the choice changes.
  return (
    <Pressable
      role="tab"
      testID={testID}
      aria-selected={selected}
      accessibilityLabel={count > 0 ? t`${label}, ${shown} pending` : label}
      accessibilityHint={t`Switch to ${name}`}
      hitSlop={4}
      onPress={onPress}
      style={({pressed}) => [mirror, styles.tab, pressed && {opacity: 0.6}]}
    >
      <View style={[row, a.align_center, styles.words]}>
        <Text numberOfLines={1} style={[styles.label, {color}]}>
          {label}
        </Text>
        {count > 0 && (
          <View
            style={[
              a.align_center,
              a.justify_center,
              styles.badge,
              {backgroundColor: selected ? badge.chosen : badge.other},
            ]}
          >
            <Text style={[a.tabular, styles.count, {color}]}>{shown}</Text>
          </View>
        )}
      </View>
      <View style={[styles.line, {backgroundColor: selected ? strong : 'transparent'}]} />
    </Pressable>
  )
}

const styles = StyleSheet.create({
  tab: {paddingTop: 8},
  words: {gap: 5, paddingBottom: 8},
  label: {fontSize: 13, fontWeight: '500', lineHeight: 18},
  badge: {minWidth: 16, height: 16, borderRadius: 8, paddingHorizontal: 4},
  count: {fontSize: 10, fontWeight: '600', lineHeight: 16},
  line: {height: 2, borderRadius: 1},
})
