/*
 * Turns the events of a match step into changes for the screen: a shout called over the table, or
 * a finished trick sweeping off. The announcer goes through the events in order and hands each
 * finding to its callback as a partial change, so the other field stays untouched. Shouts and
 * sweeps share one key counter. A timer takes a sweep away again, while a shout stays until a
 * later one replaces it.
 */
import {MS} from '@/lib/games/look/table'
import type {Seat} from '../seats'
import type {MariassEvent} from '../types'
import type {MariassView} from '../view'
import type {Shout, ShoutKind, Sweep} from './shout'

/** How long a trick is seen to leave. */
export const SWEPT_MS = MS.sweepWait + MS.sweep + 40

/** What is shown over the table beside its cards. */
export interface Announced {
  shout: Shout | null
  sweep: Sweep | null
}

/**
 * Gives undefined for an event that calls for no shout, such as a hand that ends without a broken
 * claim, capot or teis.
 */
function shoutOf(event: MariassEvent): {seat: Seat | null; kind: ShoutKind} | undefined {
  switch (event.type) {
    case 'contract': {
      const {bidder, doubled} = event.contract
      return {seat: bidder, kind: doubled ? 'double' : 'contract'}
    }
    case 'allPassed':
      return {seat: null, kind: 'allPassed'}
    case 'emji':
      return {seat: event.call.by, kind: event.call.correct ? 'emjiRight' : 'emjiWrong'}
    case 'sleep':
      return {seat: event.call.by, kind: event.call.valid ? 'sleep' : 'sleepFalse'}
    case 'handOver': {
      const {sleep, capot, teis, contract} = event.result
      if (sleep?.outcome === 'broken') return {seat: sleep.by, kind: 'sleepBroken'}
      if (capot) return {seat: contract.bidder, kind: 'capot'}
      if (teis) return {seat: contract.bidder, kind: 'teis'}
    }
  }
}

/** Announces what the steps of a match bring. Of several shouts in one step the last one stays. */
export class Announcer {
  private keys = 0
  private timer: ReturnType<typeof setTimeout> | undefined

  constructor(private readonly onChange: (change: Partial<Announced>) => void) {}

  pace(events: readonly MariassEvent[], {hand}: Pick<MariassView, 'hand'>) {
    for (const event of events) {
      // The event carries no cards, only the trick's index, so the view has to be one that already
      // holds the finished trick.
      if (event.type === 'trick') this.sweep(hand.tricks[event.index])
      const shout = shoutOf(event)
      if (shout) this.onChange({shout: {...shout, key: ++this.keys}})
    }
  }

  private sweep(trick: Pick<Sweep, 'plays' | 'winner'> | undefined) {
    if (!trick) return
    const {plays, winner} = trick
    // Otherwise the timer of the trick before would end this sweep too early.
    clearTimeout(this.timer)
    this.onChange({sweep: {plays, winner, key: ++this.keys}})
    this.timer = setTimeout(() => this.onChange({sweep: null}), SWEPT_MS)
  }

  stop() {
    clearTimeout(this.timer)
  }
}
