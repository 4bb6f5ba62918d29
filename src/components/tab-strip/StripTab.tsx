import {useLingui} from '@lingui/react/macro'
import type {ComponentType} from 'react'
import {type LayoutChangeEvent, Pressable, StyleSheet, View} from 'react-native'
import {useHaptics} from '@/components/controls/useHaptics'
import type {SectionIconProps} from '@/components/icons/media'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'

interface Props {
  label?: string
  selected: boolean
  height: number
  /** On both sides of the label. */
  pad: number
  /** A longer label is cut. */
  maxWidth?: number
  icon?: ComponentType<SectionIconProps>
  /** So many things behind it wait. */
  count?: number
  /** It stands back behind the others. */
  faint?: boolean
  testID?: string
  onLayout: (event: LayoutChangeEvent) => void
  onPress: () => void
}

/** A tab of a strip whose line alone follows the pager. */
export function StripTab({
  label,
  selected,
  height,
  pad,
  maxWidth,
  icon: Icon,
  count = 0,
  faint = false,
  testID,
  onLayout,
  onPress,
}: Props) {
  const {atoms} = useTheme()
  const haptic = useHaptics()
  const {row} = useReading()
  const ink = selected ? atoms.text : faint ? atoms.text_contrast_low : atoms.text_contrast_medium
  return (
    <Pressable
      role="tab"
      testID={testID}
      aria-selected={selected}
      onLayout={onLayout}
      onPress={() => {
        haptic('Light')
        onPress()
      }}
      style={({pressed}) => [
        row,
        a.align_center,
        styles.tab,
        {height, maxWidth, paddingHorizontal: pad, opacity: pressed ? 0.6 : 1},
      ]}
    >
      {Icon && <Icon size={ICON} style={ink} />}
      <Text numberOfLines={1} style={[a.flex_shrink, a.text_md, a.font_semi_bold, ink]}>
        {label}
      </Text>
      {count > 0 && <Count count={count} />}
    </Pressable>
  )
}

const ICON = 16
const MOST = 99

function Count({count}: {count: number}) {
  const {i18n} = useLingui()
  const {palette} = useTheme()
  return (
    <View style={[styles.count, {backgroundColor: palette.negative_500}]}>
      <Text style={[a.text_2xs, a.font_bold, {color: palette.white}]}>
        {count > MOST ? `${i18n.number(MOST)}+` : i18n.number(count)}
      </Text>
    </View>
  )
}

const styles = StyleSheet.create({
  tab: {gap: 5},
  count: {
    minWidth: 18,
    paddingHorizontal: 5,
    paddingVertical: 1,
    borderRadius: 9,
    alignItems: 'center',
  },
})
