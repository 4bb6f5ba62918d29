import {useEffect, useId} from 'react'
import {cancelAnimation, Easing, makeMutable, withRepeat, withTiming} from 'react-native-reanimated'
import {createStore} from '@/base/store'
import {STAR_PACE_S} from '@/components/star/star'

/** The clock of every loader: whole paces, and the phase within the current one. */
export const beats = makeMutable(0)

/** A whole number of paces, so that nobody sees the clock begin anew. */
const ROUND = 10_000
const AT_ONCE = 12

const turning = createStore<readonly string[]>([])

function start() {
  beats.set(0)
  const duration = ROUND * STAR_PACE_S * 1000
  beats.set(withRepeat(withTiming(ROUND, {duration, easing: Easing.linear}), -1, false))
}

function join(id: string) {
  turning.set([...turning.get(), id])
  if (turning.get().length === 1) start()
  return () => {
    turning.set(ids => ids.filter(other => other !== id))
    if (!turning.get().length) cancelAnimation(beats)
  }
}

/** Whether this loader may turn: the first twelve on the screen do, the others rest until one leaves. */
export function useTurningSlot(wants: boolean): boolean {
  const id = useId()
  useEffect(() => (wants ? join(id) : undefined), [id, wants])
  const mayTurn = turning.useValue(ids => {
    const place = ids.indexOf(id)
    return place < 0 ? ids.length < AT_ONCE : place < AT_ONCE
  })
  return wants && mayTurn
}
