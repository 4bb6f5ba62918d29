import {type Ref, useEffect, useImperativeHandle, useRef} from 'react'
import {Gesture} from 'react-native-gesture-handler'
import {
  cancelAnimation,
  Easing,
  useFrameCallback,
  useSharedValue,
  withDelay,
  withSequence,
  withTiming,
} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {useStable} from '@/base/useStable'
import {timeout} from '@/lib/async/wait'
import {PLACES, type Spot} from '@/lib/games/places'
import {useA11y} from '@/state/device/a11y'
import {beforeOf, SLOPE, START, stepOn, walkTime} from './ground'
import type {WorldHandle} from './runs'

/** A finger that is this far from where it began asks for full pace. */
const REACH = 56
const INTO_MS = 420
/** From here on the ground would only flicker by: haze lies over it on the way. */
const HAZE_FROM = 60

interface Options {
  ref: Ref<WorldHandle>
  isActive: boolean
  /** Where a place is, and whether one disappears inside it. */
  find: (id: string) => {at: Spot; radius: number; heading?: number; hides: boolean} | undefined
}

/** Who walks through the world: to a place, or wherever a finger leads. */
export function useWalker({ref, isActive, find}: Options) {
  const {reduceMotionEnabled} = useA11y()
  const x = useSharedValue(START.x)
  const z = useSharedValue(START.z)
  const way = useSharedValue<Spot>({x: 0, z: 0})
  const shown = useSharedValue(1)
  const haze = useSharedValue(0)
  const isLed = useSharedValue(false)
  /** A new walk or a finger ends the one before. */
  const walk = useRef(0)
  /** Whoever has been sent on meanwhile is not led out again. */
  const inside = useRef<string>(undefined)

  const frame = useFrameCallback(({timeSincePreviousFrame}) => {
    const now = {x: x.get(), z: z.get()}
    const to = way.get()
    let nearest = Number.POSITIVE_INFINITY
    for (const {at} of PLACES) nearest = Math.min(nearest, Math.hypot(at.x - now.x, at.z - now.z))
    const next = stepOn(now, to, Math.min(timeSincePreviousFrame ?? 0, 50) / 1000, nearest)
    x.set(next.x)
    z.set(next.z)
  }, false)

  const move = (isMoving: boolean) => frame.setActive(isMoving && isActive)
  useEffect(() => {
    if (!isActive) frame.setActive(false)
  }, [isActive, frame])

  function halt() {
    walk.current++
    inside.current = undefined
    cancelAnimation(x)
    cancelAnimation(z)
    haze.set(withTiming(0, {duration: 160}))
  }

  /** True once the walker is there; false when it went elsewhere. */
  async function walkTo(to: Spot, time?: number): Promise<boolean> {
    halt()
    move(false)
    const mine = walk.current
    const from = {x: x.get(), z: z.get()}
    const duration = reduceMotionEnabled ? 0 : (time ?? walkTime(from, to))
    const isFar = Math.hypot(to.x - from.x, to.z - from.z) > HAZE_FROM
    const timing = {
      duration,
      easing: isFar ? Easing.inOut(Easing.cubic) : Easing.inOut(Easing.quad),
    }
    x.set(withTiming(to.x, timing))
    z.set(withTiming(to.z, timing))
    if (isFar && duration) {
      const part = duration * 0.3
      const thin = withDelay(duration * 0.4, withTiming(0, {duration: part}))
      haze.set(withSequence(withTiming(1, {duration: part}), thin))
    }
    await timeout(duration)
    return mine === walk.current
  }

  /** Comes to a place, before its door. */
  function goTo(id: string) {
    const place = find(id)
    shown.set(withTiming(1, {duration: 160}))
    return place ? walkTo(beforeOf(place)) : Promise.resolve(true)
  }

  function steer(toX: number, toZ: number) {
    halt()
    way.set({x: toX, z: toZ})
    move(toX !== 0 || toZ !== 0)
  }

  useImperativeHandle(ref, () => ({
    steer,
    async enter(id) {
      const place = find(id)
      if (!place) return
      const {at, hides} = place
      const {x: doorX, z: doorZ} = beforeOf(place)
      // Between the door and the middle: nobody walks through the fire.
      const part = hides ? 0.3 : 0.75
      if (hides) shown.set(withDelay(INTO_MS / 2, withTiming(0, {duration: INTO_MS / 2})))
      const walked = walkTo(
        {x: at.x + (doorX - at.x) * part, z: at.z + (doorZ - at.z) * part},
        INTO_MS,
      )
      inside.current = id
      await walked
    },
    leave(id) {
      if (inside.current === id) void goTo(id)
    },
  }))

  const lead = useStable((begins: boolean) => {
    halt()
    move(begins)
  })
  const pan = Gesture.Pan()
    .minDistance(10)
    .onStart(() => {
      isLed.set(true)
      shown.set(withTiming(1, {duration: 160}))
      scheduleOnRN(lead, true)
    })
    .onUpdate(({translationX, translationY}) => {
      const pull = Math.max(REACH, Math.hypot(translationX, translationY))
      way.set({x: translationX / pull, z: translationY / pull / SLOPE})
    })
    // It also ends for a finger that only tapped.
    .onFinalize(() => {
      if (!isLed.get()) return
      isLed.set(false)
      way.set({x: 0, z: 0})
      scheduleOnRN(lead, false)
    })

  return {x, z, shown, haze, pan, goTo}
}
