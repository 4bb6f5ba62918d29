/*
 * Translates what happened in a run into a touch for the hand and a short notice for the eye. Both
 * translations look at one event alone and keep no state; undefined means that nothing is felt or
 * said. A falling tier passes in silence.
 */
import type {RunEvent} from '@/lib/drellin/run'

type CalloutKind = 'edge' | 'jackpot' | 'tier' | 'bank' | 'ride' | 'revive'

export interface Callout {
  id: number
  kind: CalloutKind
  /**
   * Its meaning goes with the kind: a tier, an amount, a multiplier or a pillar.
   */
  value: number
}

/** The strongest of a frame is felt. */
const RANKS = {light: 1, medium: 2, heavy: 3, success: 4, error: 5} as const
export type Felt = keyof typeof RANKS

/**
 * Reduces a frame's events to one: light (1) and error (5) give error. A tie keeps a.
 */
export const stronger = (a: Felt | undefined, b: Felt | undefined) =>
  !a || (b && RANKS[b] > RANKS[a]) ? b : a

/** How an event is felt. */
export function feltOf(event: RunEvent): Felt | undefined {
  switch (event.type) {
    case 'land':
      if (event.grade === 'edge') return 'heavy'
      return event.jackpot ? 'success' : 'light'
    case 'tier':
      return event.to > event.from ? 'medium' : undefined
    case 'checkpoint':
    case 'bank':
      return 'success'
    case 'ride':
    case 'revive':
      return 'medium'
    case 'miss':
      return 'error'
  }
}

/** What is said of it. */
export function calloutOf(event: RunEvent): Omit<Callout, 'id'> | undefined {
  switch (event.type) {
    case 'land':
      if (event.grade === 'edge') return {kind: 'edge', value: event.to}
      return event.jackpot ? {kind: 'jackpot', value: event.to} : undefined
    case 'tier':
      return event.to > event.from ? {kind: 'tier', value: event.to} : undefined
    case 'bank':
      return {kind: 'bank', value: event.amount}
    case 'ride':
      return {kind: 'ride', value: event.multiplier}
    case 'revive':
      return {kind: 'revive', value: event.pillar}
  }
}
