/*
 * Lays `hoverStyle` over `style` while a pointer is on the pressable. A `style` that is a function
 * is passed on as it is, without the hover look.
 */
import type {ComponentProps} from 'react'
import {Pressable, type StyleProp, type ViewStyle} from 'react-native'
import {addStyle} from '@/components/legacy-theme/styles'
import {useInteractionState} from './useInteractionState'

export interface Props extends ComponentProps<typeof Pressable> {
  hoverStyle?: StyleProp<ViewStyle>
}

export function PressableWithHover({style, hoverStyle, ...rest}: Props) {
  const {state: hovered, onIn, onOut} = useInteractionState()
  const shown = typeof style !== 'function' && hovered ? addStyle(style, hoverStyle) : style
  // These come after the spread and so replace a caller's own hover handlers.
  return <Pressable {...rest} style={shown} onHoverIn={onIn} onHoverOut={onOut} />
}
