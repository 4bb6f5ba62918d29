/*
 * Folds a step's events into the record of seat 0, one after the other, and gives back the result
 * without storing it. Events that don't concern that seat return the same record object; only the
 * end of a hand counts whoever played.
 */
import {type Players, type Seat, sideOf} from '@/lib/ronda/seats'
import type {RondaEvent, RondaRules} from '@/lib/ronda/types'
import type {RondaRecord} from '../record'

const ME: Seat = 0
/**
 * Indexed by `darba`; a plain capture, level 0, brings nothing by itself.
 */
const DARBA_XP = [0, 2, 6, 12]

/** What the person at this phone did, added to what they have done before. A partner's calls are theirs. */
export const tally = (
  record: RondaRecord,
  events: readonly RondaEvent[],
  {players}: Pick<RondaRules, 'players'>,
): RondaRecord => events.reduce((now, event) => withEvent(now, event, players), record)

function withEvent(now: RondaRecord, event: RondaEvent, players: Players): RondaRecord {
  if (event.type === 'handOver') return {...now, hands: now.hands + 1, xp: now.xp + 3}
  if (event.type === 'calls') {
    const {calls, awards} = event.result
    const mine = calls.filter(({seat}) => seat === ME).map(({kind}) => kind)
    // Awards are by side but calls are by seat, so both must hold: a partner's winning call leaves
    // `mine` empty, and an own call that was beaten finds 0 for its side.
    if (!mine.length || !(awards[sideOf(ME, players)] > 0)) return now
    const hasTringa = mine.includes('tringa')
    return {
      ...now,
      rondas: now.rondas + Number(mine.includes('ronda')),
      tringas: now.tringas + Number(hasTringa),
      xp: now.xp + (hasTringa ? 6 : 2),
    }
  }
  if (event.type !== 'play' || event.play.seat !== ME || !event.play.capture) return now
  const {darba, missa} = event.play.capture
  return {
    ...now,
    darbas: now.darbas + Number(darba === 1),
    bkhamsas: now.bkhamsas + Number(darba === 2),
    bachras: now.bachras + Number(darba === 3),
    missas: now.missas + Number(missa),
    xp: now.xp + DARBA_XP[darba] + (missa ? 2 : 0),
  }
}
