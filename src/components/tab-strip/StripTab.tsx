import {useLingui} from '@lingui/react/macro'
import type {ComponentType} from 'react'
import {type LayoutChangeEvent, Pressable, StyleSheet, View} from 'react-native'
import type {SectionIconProps} from '@/components/icons/media'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {useHaptics} from '@/state/preferences/useHaptics'

interface Props {
  label?: string
  selected: boolean
  height: number
  /** On both sides of the label. */
  pad: number
  /** A longer label is cut. */
  maxWidth?: number
  icon?: ComponentType<SectionIconProps>
  /** Something behind it waits for the user. */
  isWaiting?: boolean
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
  isWaiting = false,
  faint = false,
  testID,
  onLayout,
  onPress,
}: Props) {
  const {t} = useLingui()
  const {atoms, palette} = useTheme()
  const haptic = useHaptics()
  const {row} = useReading()
  const ink = selected ? atoms.text : faint ? atoms.text_contrast_low : atoms.text_contrast_medium
  return (
    <Pressable
      role="tab"
      testID={testID}
      aria-selected={selected}
      accessibilityLabel={isWaiting ? t`${label}, waiting for you` : undefined}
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
      {isWaiting && <View style={[styles.dot, {backgroundColor: palette.negative_500}]} />}
    </Pressable>
  )
}

const ICON = 16

const styles = StyleSheet.create({
  tab: {gap: 5},
  dot: {width: 7, height: 7, borderRadius: 4},
})
