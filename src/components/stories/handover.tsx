import {type ReactNode, useEffect} from 'react'
import type {StyleProp, ViewStyle} from 'react-native'
import Animated, {useAnimatedReaction, useAnimatedStyle, withTiming} from 'react-native-reanimated'
import {exploreScrollY} from '@/state/shell/explore/scroll'
import {
  type ClusterFace,
  setClusterFaces,
  useClusterFaces,
} from '@/state/shell/stories-flight/cluster'
import {FLIGHT_HANDOVER, flightK, tabAway, trayDetails} from '@/state/shell/stories-flight/flight'

/** A view follows only the values that it names itself, so they are handed in. */
function isHandedOver(scrollY: number, away: number): boolean {
  'worklet'
  return flightK(scrollY, away) > FLIGHT_HANDOVER
}

/** Hands the tray's faces to the flight for as long as the tray is there. It draws nothing. */
export function FlightFaces({faces}: {faces: readonly ClusterFace[]}): ReactNode {
  useEffect(() => setClusterFaces(faces), [faces])
  useEffect(() => () => setClusterFaces([]), [])
  return null
}

/** The tray's own faces. They are not seen while the flight draws them. */
export function FlightAside({children}: {children: ReactNode}) {
  const flies = useClusterFaces().length > 0
  const aside = useAnimatedStyle(() => ({
    opacity: flies && isHandedOver(exploreScrollY.get(), tabAway.get()) ? 0 : 1,
  }))
  useAnimatedReaction(
    () => isHandedOver(exploreScrollY.get(), tabAway.get()),
    (over, before) => {
      if (before === null || over === before) return
      trayDetails.set(over ? 0 : withTiming(1, {duration: 220}))
    },
  )
  return <Animated.View style={aside}>{children}</Animated.View>
}

interface DetailProps {
  children: ReactNode
  style?: StyleProp<ViewStyle>
}

/** What sits on a face: it leaves before the face flies, and comes after it. */
export function Detail({children, style}: DetailProps) {
  const shown = useAnimatedStyle(() => ({opacity: trayDetails.get()}))
  return <Animated.View style={[style, shown]}>{children}</Animated.View>
}
