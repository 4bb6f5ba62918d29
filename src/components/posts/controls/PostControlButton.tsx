import {type ComponentProps, useContext} from 'react'
import {
  Pressable,
  type StyleProp,
  StyleSheet,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native'
import type {GlyphComponent} from '@/components/icons/brand'
import type {IconComponent, IconProps} from '@/components/icons/template'
import {useRow} from '@/components/kit/row'
import {useFormatPostStatCount} from '@/components/posts/CountWheel/format'
import {Text, type Props as TextProps} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {PostControlContext, usePostControlTextStyle} from './text-style'

export {PostControlContext} from './text-style'

/** How far the touch area reaches past a control. */
export const DEFAULT_HITSLOP = {top: 5, bottom: 10, left: 10, right: 10}
/** The same for one that is wide by itself and has a neighbour. */
export const NARROW_HITSLOP = {top: 5, bottom: 10}
export const POST_CONTROL_GLYPH_SIZE = 24
export const POST_CONTROL_GLYPH_SIZE_BIG = 28

interface Props extends Omit<ComponentProps<typeof Pressable>, 'style'> {
  big?: boolean
  active?: boolean
  /** The colour of the control while it is on. */
  activeColor?: string
  /** How many have done it, for a screen reader: the label hides what is drawn. */
  count?: number
  style?: StyleProp<ViewStyle>
}

/** One action under a post. What is in it draws itself in its size and colour. */
export function PostControlButton({
  big = false,
  active = false,
  activeColor,
  count = 0,
  style,
  children,
  ...rest
}: Props) {
  const {atoms} = useTheme()
  const row = useRow()
  const format = useFormatPostStatCount()
  const color = active && activeColor ? {color: activeColor} : atoms.text_contrast_medium
  const control = {big, active, color}
  return (
    <Pressable
      role="button"
      hitSlop={DEFAULT_HITSLOP}
      accessibilityValue={count > 0 ? {text: format(count)} : undefined}
      {...rest}
      style={({pressed}) => [row, styles.row, style, pressed && styles.pressed]}
    >
      {state => (
        <PostControlContext.Provider value={control}>
          {typeof children === 'function' ? children(state) : children}
        </PostControlContext.Provider>
      )}
    </Pressable>
  )
}

export function PostControlButtonIcon({
  icon: Icon,
  style,
  ...rest
}: Omit<IconProps, 'style'> & {icon: IconComponent; style?: StyleProp<TextStyle>}) {
  const {big, color} = useContext(PostControlContext)
  return <Icon width={big ? 24 : 20} {...rest} style={[color, a.pointer_events_none, style]} />
}

/**
 * A brand glyph in the room that an icon of the kit takes. For controls with a brand glyph; the app's own
 * take `PostControlButtonIcon`.
 */
export function PostControlGlyph({glyph: Glyph, color}: {glyph: GlyphComponent; color?: string}) {
  const {big, color: around} = useContext(PostControlContext)
  const size = big ? POST_CONTROL_GLYPH_SIZE_BIG : POST_CONTROL_GLYPH_SIZE
  return (
    <View
      style={[a.align_center, a.justify_center, a.pointer_events_none, {width: size, height: size}]}
    >
      <Glyph size={size} color={color ?? (around?.color as string)} />
    </View>
  )
}

export function PostControlButtonText({style, ...rest}: TextProps) {
  return <Text {...rest} style={[usePostControlTextStyle(), style]} />
}

const styles = StyleSheet.create({
  row: {alignItems: 'center', gap: 5, minHeight: 28},
  pressed: {opacity: 0.5},
})
