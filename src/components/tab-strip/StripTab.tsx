import {type LayoutChangeEvent, Pressable} from 'react-native'
import {useHaptics} from '@/components/controls/useHaptics'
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
  testID,
  onLayout,
  onPress,
}: Props) {
  const {atoms} = useTheme()
  const haptic = useHaptics()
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
      style={[a.justify_center, {height, maxWidth, paddingHorizontal: pad}]}
    >
      <Text
        numberOfLines={1}
        style={[a.text_md, a.font_semi_bold, selected ? atoms.text : atoms.text_contrast_medium]}
      >
        {label}
      </Text>
    </Pressable>
  )
}
