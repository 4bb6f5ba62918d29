import {type ReactNode, useContext} from 'react'
import {
  type LayoutChangeEvent,
  type StyleProp,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native'
import {SheetBodyContext} from '@/components/BottomSheet/context'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useIsTextLarge, useTheme} from '@/components/theme'

interface Props {
  /** What stands before the title, and after it, in reading order. */
  renderLeft?: () => ReactNode
  renderRight?: () => ReactNode
  children?: ReactNode
  style?: StyleProp<ViewStyle>
  onLayout?: (event: LayoutChangeEvent) => void
}

export function Header({renderLeft, renderRight, children, style, onLayout}: Props) {
  const {atoms} = useTheme()
  const {ground} = useContext(SheetBodyContext)
  const [left, right] = useReading().leftFirst(renderLeft, renderRight)
  // Large letters need the whole width for the title.
  const isBelow = useIsTextLarge() && !!(left || right)
  return (
    <View
      onLayout={onLayout}
      style={[
        a.sticky,
        a.top_0,
        a.relative,
        a.w_full,
        isBelow ? a.flex_col : a.flex_row,
        a.align_center,
        a.justify_center,
        a.py_sm,
        a.border_b,
        atoms.border_contrast_medium,
        atoms.bg,
        ground !== undefined && {backgroundColor: ground},
        {
          minHeight: 50,
          borderTopLeftRadius: a.rounded_md.borderRadius,
          borderTopRightRadius: a.rounded_md.borderRadius,
        },
        style,
      ]}
    >
      {isBelow ? (
        <View style={[a.w_full, a.flex_row, a.justify_between, {paddingHorizontal: 6}]}>
          <View>{left?.()}</View>
          <View>{right?.()}</View>
        </View>
      ) : (
        left && <View style={[a.absolute, {left: 6}]}>{left()}</View>
      )}
      {children}
      {!isBelow && right && <View style={[a.absolute, {right: 6}]}>{right()}</View>}
    </View>
  )
}

interface FloatingProps {
  /** The list below begins under it. */
  onHeight: (height: number) => void
  style?: StyleProp<ViewStyle>
  children: ReactNode
}

/** A head over the top of its list, which scrolls away under it. */
export const FloatingHeader = ({onHeight, style, children}: FloatingProps) => (
  <Header
    onLayout={({nativeEvent}) => onHeight(nativeEvent.layout.height)}
    style={[
      a.absolute,
      a.top_0,
      a.left_0,
      a.right_0,
      a.z_10,
      a.pt_3xl,
      a.pb_md,
      {borderBottomWidth: 0},
      style,
    ]}
  >
    {children}
  </Header>
)

export function HeaderText({
  children,
  style,
}: {
  children?: ReactNode
  style?: StyleProp<TextStyle>
}) {
  return (
    <Text
      accessibilityRole="header"
      style={[a.text_lg, a.text_center, a.font_semi_bold, a.leading_tight, style]}
    >
      {children}
    </Text>
  )
}
