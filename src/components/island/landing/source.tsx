import {type ReactNode, useContext, useEffect, useRef} from 'react'
import type {HostInstance} from 'react-native'
import Animated, {
  type SharedValue,
  useAnimatedStyle,
  useDerivedValue,
} from 'react-native-reanimated'
import {
  keepSourceRect,
  type LandingRect,
  landingTarget,
  sourceRect,
  useIsLandingPictured,
  useLandingVersion,
} from '@/state/shell/islands/landing'
import {LandingContext, NO_GROW} from '../context'
import {fade, LANDING_REST_OUT, LANDING_SOURCE_OUT} from './fades'
import {measureView} from './target'

/** The island is open after so long. */
const AT_REST = 500

interface Props {
  landingKey: string
  /** What flies. */
  landing: ReactNode
  children?: ReactNode
}

/** The piece of an island that a screen grows out of. */
export function LandingSource({landingKey, landing, children}: Props) {
  const host = useContext(LandingContext)
  const view = useRef<HostInstance>(null)
  useLandingVersion()
  const canLand = landingTarget(landingKey) !== undefined
  const style = useFade(canLand ? host?.exitGrow : undefined, LANDING_SOURCE_OUT)

  const measure = () => {
    if (!host) return
    const hand = (source?: LandingRect) => {
      if (source) host.setLanding({key: landingKey, node: landing, source, measure})
    }
    if (host.exitGrow.get() > 0.001) return hand(sourceRect(landingKey))
    measureView(view.current, rect => {
      if (rect) keepSourceRect(landingKey, rect)
      hand(rect)
    })
  }
  const later = useRef<ReturnType<typeof setTimeout>>(undefined)
  useEffect(() => () => clearTimeout(later.current), [])
  const onLayout = () => {
    measure()
    clearTimeout(later.current)
    later.current = setTimeout(measure, AT_REST)
  }
  return (
    <Animated.View ref={view as never} collapsable={false} onLayout={onLayout} style={style}>
      {children}
    </Animated.View>
  )
}

/** For what makes room for a page's picture: whether the flight lands with one. */
export function useLandingPictured(landingKey?: string): SharedValue<boolean> {
  const isPictured = useIsLandingPictured(landingKey)
  return useDerivedValue(() => isPictured)
}

/** For the parts of an island that do not fly: they make room for those that do. */
export const useLandingFadeStyle = () =>
  useFade(useContext(LandingContext)?.exitGrow, LANDING_REST_OUT)

function useFade(exitGrow: SharedValue<number> = NO_GROW, range: readonly [number, number]) {
  return useAnimatedStyle(() => ({opacity: 1 - fade(exitGrow.get(), range)}))
}
