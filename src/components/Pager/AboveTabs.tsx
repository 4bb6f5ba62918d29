import type {ReactNode} from 'react'
import {StyleSheet} from 'react-native'
import Animated, {type SharedValue, useAnimatedStyle} from 'react-native-reanimated'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'

/** For a round button over the page's corner, with the free ground around it. */
export const BUTTON_ROOM = 88

interface Props {
  scrollY: SharedValue<number>
  headerHeight: number
  pageHeight: number
  children: ReactNode
}

/** What floats over the pages comes once the tabs are out of its way: it covers none of them. */
export function AboveTabs({scrollY, headerHeight, pageHeight, children}: Props) {
  const room = pageHeight - useBottomBarOffset(BUTTON_ROOM)
  const place = useAnimatedStyle(() => ({
    display: headerHeight - scrollY.get() <= room ? 'flex' : 'none',
  }))
  if (!headerHeight) return null
  return (
    <Animated.View pointerEvents="box-none" style={[StyleSheet.absoluteFill, place]}>
      {children}
    </Animated.View>
  )
}
