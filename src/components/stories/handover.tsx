import {createContext, type ReactNode, useContext, useEffect} from 'react'
import type {StyleProp, ViewStyle} from 'react-native'
import Animated, {
  type AnimatedStyle,
  useAnimatedReaction,
  useAnimatedStyle,
  withTiming,
} from 'react-native-reanimated'
import {exploreScrollY} from '@/state/home/explore/scroll'
import {
  type ClusterFace,
  setClusterFaces,
  useClusterFaces,
} from '@/state/stories/stories-flight/cluster'
import {FLIGHT_HANDOVER, flightK, tabAway, trayDetails} from '@/state/stories/stories-flight/flight'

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

const AsideContext = createContext<{
  faces?: AnimatedStyle<ViewStyle>
  rest?: AnimatedStyle<ViewStyle>
}>({})
AsideContext.displayName = 'FlightAsideContext'

/**
 * Styles for what stands in the tray. `faces` are not seen while the flight draws them; `rest` is what stays
 * behind, and fades as they leave.
 */
export const useFlightAside = () => useContext(AsideContext)

/** Stands around the tray, and takes what it shows aside while the flight has the faces. */
export function FlightAside({children}: {children: ReactNode}) {
  const flies = useClusterFaces().length > 0
  useAnimatedReaction(
    () => isHandedOver(exploreScrollY.get(), tabAway.get()),
    (over, before) => {
      if (before === null || over === before) return
      trayDetails.set(over ? 0 : withTiming(1, {duration: 220}))
    },
  )
  const faces = useAnimatedStyle(() => ({
    opacity: flies && isHandedOver(exploreScrollY.get(), tabAway.get()) ? 0 : 1,
  }))
  const rest = useAnimatedStyle(() => ({
    opacity: Math.max(0, 1 - 3 * flightK(exploreScrollY.get(), tabAway.get())),
  }))
  return <AsideContext value={{faces, rest}}>{children}</AsideContext>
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
