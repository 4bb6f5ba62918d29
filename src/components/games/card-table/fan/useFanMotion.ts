import {useEffect, useRef} from 'react'
import {
  Easing,
  useSharedValue,
  withDelay,
  withRepeat,
  withSequence,
  withSpring,
  withTiming,
} from 'react-native-reanimated'
import {SMALL_SPRING} from '@/components/kit/springs'
import {MS} from '@/lib/games/look/table'
import {useA11y} from '@/state/device/a11y'

export interface Slot {
  x: number
  y: number
  angle: number
}

const SPRING = {mass: 1, damping: 20, stiffness: 210}
const DEALT = {damping: 18, mass: 0.9, stiffness: 160}

interface Options {
  slot: Slot
  /** Where the deal comes from, while there is one, and this card's turn in it. */
  from?: {x: number; y: number}
  dealAt: number
  lifted: boolean
  dim: boolean
  hinted: boolean
  /** Each refusal is another number. */
  refused: number
}

/** How a card of the hand moves by itself: it is dealt, takes its place, rises, shakes and glows. */
export function useFanMotion({slot, from, dealAt, lifted, dim, hinted, refused}: Options) {
  const {reduceMotionEnabled: still} = useA11y()
  const isDealt = !!from && !still
  const x = useSharedValue(isDealt ? from.x : slot.x)
  const y = useSharedValue(isDealt ? from.y : slot.y)
  const rot = useSharedValue(isDealt ? 0 : slot.angle)
  const scale = useSharedValue(isDealt ? 0.5 : 1)
  const flip = useSharedValue(isDealt ? 0 : 1)
  const lift = useSharedValue(0)
  const shake = useSharedValue(0)
  const glow = useSharedValue(0)
  const veil = useSharedValue(dim ? 1 : 0)

  const {x: toX, y: toY, angle} = slot
  // Only as it comes into the hand a card is dealt. After that it slides.
  useEffect(() => {
    if (!isDealt) return
    const delay = dealAt * MS.dealStep
    scale.set(withDelay(delay, withSpring(1, DEALT)))
    flip.set(
      withDelay(
        delay + 0.55 * MS.dealCard,
        withTiming(1, {duration: 260, easing: Easing.out(Easing.cubic)}),
      ),
    )
    x.set(withDelay(delay, withSpring(toX, DEALT)))
    y.set(withDelay(delay, withSpring(toY, DEALT)))
    rot.set(withDelay(delay, withSpring(angle, DEALT)))
  }, [])
  const isPlaced = useRef(!isDealt)
  useEffect(() => {
    if (!isPlaced.current) {
      isPlaced.current = true
      return
    }
    const to = (value: number) =>
      still ? withTiming(value, {duration: 120}) : withSpring(value, SPRING)
    x.set(to(toX))
    y.set(to(toY))
    rot.set(to(angle))
  }, [toX, toY, angle])

  useEffect(() => {
    lift.set(
      still
        ? Number(lifted)
        : withSpring(lifted ? 1 : 0, {...SMALL_SPRING, damping: 16, stiffness: 260}),
    )
  }, [lifted, still, lift])
  useEffect(() => {
    veil.set(withTiming(dim ? 1 : 0, {duration: 160}))
  }, [dim, veil])
  useEffect(() => {
    if (!hinted) {
      glow.set(withTiming(0, {duration: 200}))
      return
    }
    const leg = {duration: 520}
    // Each round begins where the first one did.
    glow.set(0.35)
    glow.set(withRepeat(withSequence(withTiming(1, leg), withTiming(0.35, leg)), -1))
  }, [hinted, glow])
  useEffect(() => {
    if (!refused) return
    shake.set(
      withSequence(
        withTiming(-7, {duration: 50}),
        withTiming(7, {duration: 70}),
        withTiming(-4, {duration: 60}),
        withTiming(0, {duration: 60}),
      ),
    )
  }, [refused, shake])
  return {x, y, rot, scale, flip, lift, shake, glow, veil}
}

export type FanMotion = ReturnType<typeof useFanMotion>
