import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {DraggableScrollView} from '@/components/sideways/DraggableScrollView'
import {RowChevron} from '@/components/studio-kit/RowChevron'
import {Text} from '@/components/Text/Text'
import {atoms as a, type StatusRole, useStatusColors, useTheme} from '@/components/theme'
import {GUTTER, RADIUS} from './metrics'

/** One of the user's own orders or bookings that is still open. */
export interface YourThingsItem {
  key: string
  title: string
  line: string
  /** An order on its way, one that is paid in cash, or a booking to come. */
  tone: 'moving' | 'cash' | 'soon'
  onPress: () => void
}

const ROLES: Record<YourThingsItem['tone'], StatusRole> = {
  moving: 'success',
  soon: 'info',
  cash: 'warning',
}

export const YourThings = ({items}: {items: readonly YourThingsItem[]}) =>
  items.length > 0 && (
    <DraggableScrollView contentContainerStyle={styles.row}>
      {items.map(item => (
        <Card key={item.key} item={item} />
      ))}
    </DraggableScrollView>
  )

function Card({item: {title, line, tone, onPress}}: {item: YourThingsItem}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {row} = useReading()
  const colors = useStatusColors()
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={`${title}. ${line}`}
      accessibilityHint={t`Opens it`}
      onPress={onPress}
      style={({pressed}) => [
        row,
        styles.card,
        atoms.bg_contrast_25,
        atoms.border_contrast_low,
        pressed && {opacity: 0.85},
      ]}
    >
      <View style={[styles.dot, {backgroundColor: colors[ROLES[tone]]}]} />
      <View style={[a.flex_1, a.gap_2xs]}>
        <Text emoji numberOfLines={1} style={[a.text_sm, a.font_semi_bold, a.leading_tight]}>
          {title}
        </Text>
        <Text
          numberOfLines={2}
          style={[a.text_xs, a.leading_tight, a.tabular, atoms.text_contrast_medium]}
        >
          {line}
        </Text>
      </View>
      <RowChevron />
    </Pressable>
  )
}

const styles = StyleSheet.create({
  row: {paddingHorizontal: GUTTER, gap: 8},
  card: {
    width: 236,
    minHeight: 64,
    paddingVertical: 10,
    borderRadius: RADIUS,
    borderWidth: StyleSheet.hairlineWidth,
    paddingHorizontal: 14,
    gap: 10,
    alignItems: 'center',
  },
  dot: {width: 9, height: 9, borderRadius: 5},
})
