import {Easing, makeMutable, withTiming} from 'react-native-reanimated'

/** So far the finger must go against the last direction before the header follows it. */
export const REVEAL_AFTER = 14
const AT_TOP = 2

/** 1 once the user scrolls back up part-way down the page. */
export const headerReveal = makeMutable(0)
const revealFrom = makeMutable(0)
const revealTo = makeMutable(0)

const MOVE = Easing.out(Easing.cubic)

/** What a scroll step makes of the reveal: where it counts from, and where it goes. */
export function revealStep(
  state: {from: number; to: number},
  y: number,
  before: number | null,
): {from: number; to: number; duration?: number} {
  'worklet'
  const {from, to} = state
  if (before === null) return {from: y, to}
  if (y <= AT_TOP) return {from: y, to: 0, duration: to === 0 ? undefined : 160}
  const dir = y < before ? 1 : 0
  if (dir === to) return {from: y, to}
  if (Math.abs(y - from) < REVEAL_AFTER) return {from, to}
  return {from: y, to: dir, duration: dir === 1 ? 220 : 200}
}

/** The explore page calls it with every scroll event. */
export function followRevealScroll(y: number, before: number | null) {
  'worklet'
  const {from, to, duration} = revealStep({from: revealFrom.get(), to: revealTo.get()}, y, before)
  revealFrom.set(from)
  revealTo.set(to)
  if (duration) headerReveal.set(withTiming(to, {duration, easing: MOVE}))
}
