import {type ComponentProps, createContext, useContext} from 'react'
import {View, type ViewProps} from 'react-native'
import Animated, {useAnimatedProps} from 'react-native-reanimated'
import {atoms as a, useBreakpoints} from '@/components/theme'
import {IS_WEB} from '@/env'
import {useEnableKeyboardControllerScreen} from '@/platform/keyboard/controller'
import {KeyboardAwareScrollView} from '@/platform/keyboard/views'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {usePlayersRoom} from '@/state/shell/bar-metrics/offsets'
import {useShellLayout} from '@/state/shell/bar-metrics/shell-layout'
import {BELOW_FIELD, COLUMN, SCROLLBAR_OFFSET} from './constants'

/** Of use to pages that are wider than a phone. */
interface WideProps {
  ignoreTabletLayoutOffset?: boolean
}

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
  ignoreTabletLayoutOffset: _ignored,
  ...rest
}: ComponentProps<typeof Animated.ScrollView> & WideProps) {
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

/** Of the columns that lie in one another, only the outermost is moved beside the scrollbar. */
export const ScrollbarOffsetContext = createContext({isWithinOffsetView: false})
ScrollbarOffsetContext.displayName = 'ScrollbarOffsetContext'
const WITHIN = {isWithinOffsetView: true}
const BESIDE_SCROLLBAR = {transform: [{translateX: SCROLLBAR_OFFSET}]}

/** A column that doesn't grow beyond what reads well. */
export function Center({
  style,
  ignoreTabletLayoutOffset: _ignored,
  ...rest
}: ViewProps & WideProps) {
  const {gtMobile} = useBreakpoints()
  const {isWithinOffsetView} = useContext(ScrollbarOffsetContext)
  const aside = IS_WEB && !isWithinOffsetView && BESIDE_SCROLLBAR
  return (
    <ScrollbarOffsetContext value={WITHIN}>
      <View {...rest} style={[a.w_full, a.mx_auto, gtMobile && COLUMN, aside, style]} />
    </ScrollbarOffsetContext>
  )
}
