/*
 * Draws one pressable tab: an optional icon, a label on a single line and a count. It keeps no
 * state of its own: the parent says whether it is selected, receives its measurements through
 * `onLayout` and acts on `onPress`. Selection shows in the ink that icon and label share, and in
 * `aria-selected`; no underline is drawn here.
 */
import {useLingui} from '@lingui/react/macro'
import type {ComponentType} from 'react'
import {type LayoutChangeEvent, Pressable, StyleSheet} from 'react-native'
import type {SectionIconProps} from '@/components/icons/media'
import {useReading} from '@/components/kit/reading'
import {ToldCount} from '@/components/studio-kit/Count'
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
  /** How many things behind it wait for the user. */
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
  const {t, i18n} = useLingui()
  const {atoms} = useTheme()
  const haptic = useHaptics()
  const {row} = useReading()
  // Formatted for the user's locale, and used only in the accessibility label, which is set when
  // something waits. With a count of 0 that label stays undefined.
  const shown = i18n.number(count)
  // Being selected outranks `faint`: a tab that is both is drawn in the full text colour.
  const ink = selected ? atoms.text : faint ? atoms.text_contrast_low : atoms.text_contrast_medium
  return (
    <Pressable
      role="tab"
      testID={testID}
      aria-selected={selected}
      accessibilityLabel={count > 0 ? t`${label}, ${shown} waiting` : undefined}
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
      <ToldCount count={count} />
    </Pressable>
  )
}

const ICON = 16

const styles = StyleSheet.create({tab: {gap: 5}})
