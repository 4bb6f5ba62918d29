/*
 * Watches a view frame by frame until some of it lies within the window, then calls `onVisible`
 * once and stops watching. The measuring runs on the UI thread, the answer on React's.
 */
import {type ComponentProps, useEffect, useState} from 'react'
import {useWindowDimensions, View} from 'react-native'
import {measure, useAnimatedRef, useFrameCallback, useSharedValue} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'

interface Props extends ComponentProps<typeof View> {
  /** Runs once, when some of the view has come into the window. */
  onVisible: () => void
}

/** For what begins once it is seen; lists have `onItemSeen`. */
export function VisibilityView({onVisible, ...rest}: Props) {
  const box = useAnimatedRef<View>()
  const {width, height} = useWindowDimensions()
  const [isWaiting, setWaiting] = useState(true)
  const isSeen = useSharedValue(false)
  const tell = () => {
    setWaiting(false)
    onVisible()
  }
  const watch = useFrameCallback(() => {
    // The frame callback stops only after React has rendered again; until then `isSeen` keeps
    // further frames from telling twice.
    const place = isSeen.get() ? null : measure(box)
    if (!place?.width || !place.height) return
    const {pageX: x, pageY: y} = place
    // Touching an edge is not enough: in a window 800 high, a view at y 800 is still out, and one
    // at 799 is in.
    if (x >= width || y >= height || x + place.width <= 0 || y + place.height <= 0) return
    isSeen.set(true)
    scheduleOnRN(tell)
  }, false)
  useEffect(() => watch.setActive(isWaiting), [isWaiting, watch])
  return <View {...rest} ref={box} collapsable={false} />
}
