/*
 * Measures a player's box on each frame while it plays and calls stop on the JS thread once
 * nothing of it is in view.
 */
import {useEffect} from 'react'
import {useWindowDimensions, type View} from 'react-native'
import {type AnimatedRef, measure, useFrameCallback} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {IS_NATIVE} from '@/env'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {isBoxInView} from './player-rules'

/** Calls back once a player's box is scrolled away while it plays. */
export function useStopsOutOfSight(box: AnimatedRef<View>, isPlaying: boolean, stop: () => void) {
  const {width, height} = useWindowDimensions()
  const {top, bottom} = useSafeAreaInsets()
  // On native the longer side counts as the height, so a window turned to 800 by 400 is still
  // taken as 800 high.
  const screen = {
    width,
    height: IS_NATIVE ? Math.max(width, height) : height,
    topInset: top,
    bottomInset: bottom,
  }
  const watch = useFrameCallback(() => {
    const place = measure(box)
    if (!place) return
    const {pageX: left, pageY: top} = place
    // This repeats each frame until isPlaying turns false, so stop must bear several calls.
    if (!isBoxInView({left, top, width: place.width, height: place.height}, screen)) {
      scheduleOnRN(stop)
    }
  }, false)
  useEffect(() => watch.setActive(isPlaying), [isPlaying, watch])
}
