/*
 * Draws a second row of tabs that slides out from behind the header while the business tab is in
 * front, the page's own row has passed the top and isRiding is false. React decides whether it is
 * wanted. A timed shared value carries that to the UI thread, where it meets the header's height
 * and mode.
 */
import {useEffect} from 'react'
import {StyleSheet} from 'react-native'
import Animated, {useAnimatedStyle, useSharedValue, withTiming} from 'react-native-reanimated'
import {BAR_H} from '@/components/home/handover'
import {holdFast} from '@/state/assistant/ask/greeting/motion'
import {useRiding} from '@/state/home/explore/ask'
import {useExploreTab, useTabsPassed} from '@/state/home/explore/tab'
import {BUSINESS} from '@/state/home/explore/tabs'
import {useMinimalShellMode, useShellLayout} from '@/state/shell/bar-metrics/shell-layout'
import {ExploreTabBar} from './ExploreTabBar'

const SLIDE_MS = 240
const FAST_MS = 110

/** The row of the business tab, under the header, once its own has scrolled away. */
export function CalledBackBar() {
  const isPassed = useTabsPassed()
  const isRiding = useRiding()
  const isWanted = useExploreTab() === BUSINESS && isPassed && !isRiding
  const {headerHeight} = useShellLayout()
  const {headerMode} = useMinimalShellMode()
  const shown = useSharedValue(0)
  useEffect(() => {
    // Read once as a slide begins: a later change of holdFast doesn't alter its pace.
    const duration = holdFast.get() ? FAST_MS : SLIDE_MS
    shown.set(withTiming(isWanted ? 1 : 0, {duration}))
  }, [shown, isWanted])
  const slid = useAnimatedStyle(() => {
    const mode = headerMode.get()
    // With mode 0, shown going from 0 to 1 brings this from BAR_H to 0: the bar moves from behind
    // the header's foot to right below it. With mode 1 and shown 1 it is BAR_H away again, and
    // clear.
    const away = BAR_H * (mode + 1 - shown.get())
    return {
      opacity: shown.get() * (1 - mode),
      transform: [{translateY: headerHeight.get() - away}],
    }
  })
  // Comes after the hooks, which must run on each render. Leaving the tab takes the row away at
  // once, without a slide.
  if (useExploreTab() !== BUSINESS) return null
  return (
    <Animated.View
      aria-hidden={!isWanted}
      style={[styles.bar, {pointerEvents: isWanted ? 'auto' : 'none'}, slid]}
    >
      <ExploreTabBar />
    </Animated.View>
  )
}

const styles = StyleSheet.create({
  bar: {position: 'absolute', top: 0, left: 0, right: 0, zIndex: 1},
})
