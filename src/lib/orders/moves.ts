import {DAY} from '@/base/time'
import type {Sale} from './sale'

/** What a seller can do with a sale. */
export type SaleAction = 'confirm' | 'paid' | 'refused' | 'no_show'

type Moves = {[status: string]: SaleAction[] | undefined}

const ORDER_MOVES: Moves = {
  pending: ['confirm', 'refused'],
  paid: ['confirm', 'refused'],
  confirmed: ['paid', 'refused'],
  shipped: ['paid'],
}

const FOOD_MOVES: Moves = {
  received: ['confirm', 'refused'],
  paid: ['confirm', 'refused'],
  out_for_delivery: ['paid'],
}

/** A booking's start has come. */
export const hasBegun = ({at}: Sale, now: Date) => now.getTime() >= Date.parse(at)

const EARLY_MS = 15 * 60_000

/**
 * A booking that is still to come, or whose last night or day is: what ends it now takes that from its buyer. Whoever
 * stands at the counter a little early is served.
 */
export const isAhead = ({kind, at, unitCount}: Sale, now: Date) =>
  kind === 'booking' && Date.parse(at) + ((unitCount ?? 1) - 1) * DAY - now.getTime() > EARLY_MS

/** The moves that the backend takes for the sale at this moment. */
export function serverMoves(sale: Sale, now: Date): SaleAction[] {
  const {kind, state, status, food, pay, cardPaid} = sale
  if (kind === 'booking') {
    if (state === 'to_confirm') return ['confirm', 'refused']
    if (state !== 'open') return []
    return hasBegun(sale, now) ? ['paid', 'no_show'] : ['paid', 'refused']
  }
  if (pay === 'card' && !cardPaid) return []
  if (!food && status === 'confirmed' && state === 'to_confirm') return ['confirm', 'refused']
  const moves = food ? FOOD_MOVES : ORDER_MOVES
  return (Object.hasOwn(moves, status) && moves[status]) || []
}
