import type {MariassEvent} from './types'

/** The pace and the rules around every Mariass table, here and online. */

/** Milliseconds that a table needs to show what happened. */
export const PACE = {
  dealFirst: 1390,
  dealSecond: 954,
  contract: 1100,
  allPassed: 1300,
  sweep: 1100,
  emjiShout: 2200,
  sleepShout: 1800,
}
/** The least that a match needs to count for the ranking. */
export const RANKED = {humans: 2, target: 101}
/** Things that players throw at each other. */
export const THROWS = ['rose', 'tea', 'fire', 'donkey', 'crown', 'heart'] as const

/** How long the table stays busy with what happened in one step. */
export const busyFor = (events: readonly MariassEvent[], pace = PACE) =>
  Math.max(0, ...events.map(event => timeOf(event, pace)))

function timeOf(event: MariassEvent, pace: typeof PACE): number {
  switch (event.type) {
    case 'deal':
      return event.part === 1 ? pace.dealFirst : pace.dealSecond
    case 'contract':
      return pace.contract
    case 'allPassed':
      return pace.allPassed
    case 'trick':
      return pace.sweep
    case 'emji':
      return pace.emjiShout
    case 'sleep':
      return pace.sleepShout
    default:
      return 0
  }
}

/** For whoever runs a table; the app gets the points. So is `matchPoints`. */
export const isRanked = (humans: number, target: number) =>
  humans >= RANKED.humans && target >= RANKED.target

/** One player's match, as the ranking counts it. */
interface MatchSummary {
  won: boolean
  /** In match points. */
  margin: number
  capots: number
  /** Correct claims of a wrong card. */
  emjiRight: number
  /** Contracts of the other side that took no trick. */
  teisGiven: number
}

export function matchPoints({won, margin, capots, emjiRight, teisGiven}: MatchSummary): number {
  if (!won) return 2
  return 10 + Math.min(10, Math.floor(margin / 20)) + 3 * capots + 2 * emjiRight + 5 * teisGiven
}
