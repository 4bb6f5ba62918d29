/*
 * Works out a player's badges from the plays by game and from a total and a streak that the caller
 * has counted. They come back in a fixed order, earned or not, and `on` tells which are earned.
 */
import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import type {GamerStats} from '@/lib/games/levels'

export interface Badge {
  id: string
  icon: string
  name: string
  /** What earns it. */
  sub: string
  on: boolean
}

type Translate = (text: MessageDescriptor) => string

export function badgesOf(
  {plays}: Pick<GamerStats, 'plays'>,
  total: number,
  streak: number,
  translate: Translate,
): Badge[] {
  // Counts games, not plays: {sig: 5, ronda: 1, mariass: 0} gives 2, one short of the explorer's
  // 3.
  const games = Object.values(plays).filter(count => (count ?? 0) > 0).length
  const badge = (
    id: string,
    icon: string,
    on: boolean,
    name: MessageDescriptor,
    sub: MessageDescriptor,
  ): Badge => ({id, icon, on, name: translate(name), sub: translate(sub)})
  return [
    badge('first', '🎮', total >= 1, msg`First match`, msg`Play once`),
    badge('regular', '⭐', total >= 10, msg`Regular`, msg`Play 10 times`),
    badge('veteran', '🏆', total >= 50, msg`Old hand`, msg`Play 50 times`),
    badge('explorer', '🧭', games >= 3, msg`Explorer`, msg`Play 3 games`),
    badge('fire', '🔥', streak >= 3, msg`On fire`, msg`3 days in a row`),
    badge('week', '💎', streak >= 7, msg`Full week`, msg`7 days in a row`),
  ]
}
