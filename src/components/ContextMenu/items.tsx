import {type ReactNode, useEffect, useId} from 'react'
import {Pressable, type StyleProp, type TextStyle, View, type ViewStyle} from 'react-native'
import Animated, {type SharedValue, useAnimatedStyle} from 'react-native-reanimated'
import type {IconComponent} from '@/components/icons/template'
import {useRow} from '@/components/kit/row'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {ItemProvider, useContextMenuContext, useContextMenuItemContext} from './context'
import type {Hoverable, Rect} from './hover'

interface ItemProps {
  label: string
  /** Runs once the menu is gone. */
  onPress?: () => void
  disabled?: boolean
  style?: StyleProp<ViewStyle>
  testID?: string
  children?: ReactNode
}

/** An action: pressed, or let go over by the finger that opened the menu. */
export function Item({label, onPress, disabled = false, style, testID, children}: ItemProps) {
  const {control, hovered, hoverables, presses} = useContextMenuContext()
  const {palette} = useTheme()
  const row = useRow()
  const id = useId()
  const press = () => control.close(onPress)
  useEffect(() => {
    const all = presses.current
    if (!disabled) all.set(id, press)
    return () => {
      all.delete(id)
    }
  })
  useEffect(() => () => place(hoverables, id), [id, hoverables])
  const lit = useAnimatedStyle(() => ({opacity: hovered.get() === id ? 1 : 0}))
  return (
    <Pressable
      accessibilityRole="menuitem"
      accessibilityLabel={label}
      disabled={disabled}
      testID={testID}
      onPress={press}
      onPressIn={() => hovered.set(id)}
      onPressOut={() => hovered.set(null)}
      onLayout={event => {
        const {x, y, width, height} = event.nativeEvent.layout
        if (!disabled) place(hoverables, id, {x, y, width, height})
      }}
      style={[row, a.align_center, a.gap_sm, a.px_lg, a.py_sm, {minHeight: 46, zIndex: 0}, style]}
    >
      <Animated.View
        style={[a.absolute, a.inset_0, {backgroundColor: palette.contrast_100, zIndex: -1}, lit]}
      />
      <ItemProvider value={{disabled}}>{children}</ItemProvider>
    </Pressable>
  )
}

/** Where an entry lies; nowhere once it is gone. Others tell theirs in the same moment, and none may be lost. */
const place = (hoverables: SharedValue<Record<string, Hoverable>>, id: string, rect?: Rect) =>
  hoverables.modify(all => {
    'worklet'
    const next: Record<string, Hoverable> = {...all}
    if (rect) next[id] = {id, rect}
    else delete next[id]
    return next as never
  })

interface WordsProps {
  children?: ReactNode
  style?: StyleProp<TextStyle>
}

export function ItemText({children, style}: WordsProps) {
  const {text_contrast_high, text_contrast_low} = useTheme().atoms
  const {disabled} = useContextMenuItemContext()
  return (
    <Text
      numberOfLines={2}
      ellipsizeMode="middle"
      style={[
        a.flex_1,
        a.text_md,
        a.font_semi_bold,
        text_contrast_high,
        {paddingTop: 3},
        style,
        disabled && text_contrast_low,
      ]}
    >
      {children}
    </Text>
  )
}

export function ItemIcon({icon: Icon}: {icon: IconComponent}) {
  const {text_contrast_low, text_contrast_medium} = useTheme().atoms
  const {disabled} = useContextMenuItemContext()
  return <Icon size="lg" fill={(disabled ? text_contrast_low : text_contrast_medium).color} />
}

export function LabelText({children}: {children?: ReactNode}) {
  const {text_contrast_medium} = useTheme().atoms
  return (
    <Text style={[a.font_semi_bold, text_contrast_medium, {marginBottom: -8}]}>{children}</Text>
  )
}

export function Divider() {
  const {border_contrast_low} = useTheme().atoms
  return <View style={[a.flex_1, border_contrast_low, {borderTopWidth: 3}]} />
}
