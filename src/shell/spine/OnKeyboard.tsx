import type {ReactNode} from 'react'
import Animated, {useAnimatedStyle} from 'react-native-reanimated'
import {atoms as a} from '@/components/theme'
import {useEnableKeyboardController} from '@/platform/keyboard/controller'
import {useReanimatedKeyboardAnimation} from '@/platform/keyboard/views'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {useMinimalShellMode} from '@/state/shell/bar-metrics/shell-layout'
import {barBottom} from './place'

/** Between the bar and the keyboard. */
const GAP = 8

interface Props {
  /** The keyboard is the bar's own. */
  isTyping: boolean
  children: ReactNode
}

/**
 * The bar rises with the keyboard. By itself, since whatever opens with a field of its own would draw the
 * whole bar anew otherwise.
 */
export function OnKeyboard({isTyping, children}: Props) {
  useEnableKeyboardController(isTyping)
  const rest = barBottom(useSafeAreaInsets().bottom)
  const {height} = useReanimatedKeyboardAnimation()
  const {footerMode} = useMinimalShellMode()
  const lift = useAnimatedStyle(() => {
    // Where a screen has the whole phone, its keyboard must not bring the bar back.
    const keyboard = isTyping || footerMode.get() < 0.5 ? Math.abs(height.get()) : 0
    return {transform: [{translateY: keyboard > 0 ? Math.min(0, rest - keyboard - GAP) : 0}]}
  })
  return (
    <Animated.View pointerEvents="box-none" style={[a.absolute, a.inset_0, lift]}>
      {children}
    </Animated.View>
  )
}
