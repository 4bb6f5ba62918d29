import type {ComponentProps} from 'react'
import {View, type ViewProps} from 'react-native'
import Animated, {useAnimatedProps} from 'react-native-reanimated'
import {atoms as a, useBreakpoints} from '@/components/theme'
import {useEnableKeyboardControllerScreen} from '@/platform/keyboard/controller'
import {KeyboardAwareScrollView} from '@/platform/keyboard/views'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {usePlayersRoom} from '@/state/shell/bar-metrics/offsets'
import {useShellLayout} from '@/state/shell/bar-metrics/shell-layout'
import {BELOW_FIELD, COLUMN} from './constants'

/** The frame of every full screen. It keeps clear of the status bar. */
export function Screen({noInsetTop, style, ...rest}: ViewProps & {noInsetTop?: boolean}) {
  const {top} = useSafeAreaInsets()
  return <View {...rest} style={[a.util_screen_outer, {paddingTop: noInsetTop ? 0 : top}, style]} />
}

/** The bar and the players float over the end of a screen. */
const useEnd = () => ({paddingBottom: 100 + usePlayersRoom()})

/** A screen's content, where it is no list. */
export function Content({
  style,
  contentContainerStyle,
  ...rest
}: ComponentProps<typeof Animated.ScrollView>) {
  const {footerHeight} = useShellLayout()
  const end = useEnd()
  const indicator = useAnimatedProps(() => ({
    scrollIndicatorInsets: {top: 0, right: 1, bottom: footerHeight.get()},
  }))
  return (
    <Animated.ScrollView
      keyboardShouldPersistTaps="handled"
      animatedProps={indicator}
      {...rest}
      style={[a.w_full, style]}
      contentContainerStyle={[end, contentContainerStyle]}
    />
  )
}

/** The same for screens with fields: the one that is being written in stays above the keyboard. */
export function KeyboardAwareContent({
  style,
  contentContainerStyle,
  ...rest
}: ComponentProps<typeof KeyboardAwareScrollView>) {
  useEnableKeyboardControllerScreen(true)
  const end = useEnd()
  return (
    <KeyboardAwareScrollView
      keyboardShouldPersistTaps="handled"
      bottomOffset={BELOW_FIELD}
      {...rest}
      style={[a.w_full, style]}
      contentContainerStyle={[end, contentContainerStyle]}
    />
  )
}

/** A column that doesn't grow beyond what reads well. */
export function Center({style, ...rest}: ViewProps) {
  const {gtMobile} = useBreakpoints()
  return <View {...rest} style={[a.w_full, a.mx_auto, gtMobile && COLUMN, style]} />
}
