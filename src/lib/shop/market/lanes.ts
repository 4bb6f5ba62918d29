import {isDigital} from '@/lib/orders/goods'
import type {MarketThing, ThingKind} from './things'

export const LANES = ['all', 'goods', 'food', 'stays', 'services', 'digital', 'deals'] as const
export type Lane = (typeof LANES)[number]
type Daypart = 'morning' | 'noon' | 'afternoon' | 'evening' | 'night'

/** The part of the day that an hour from 0 to 23 is in. */
export function daypartOf(hour: number): Daypart {
  if (hour < 5 || hour >= 23) return 'night'
  if (hour < 11) return 'morning'
  if (hour < 15) return 'noon'
  return hour < 18 ? 'afternoon' : 'evening'
}

const ORDER: Record<Daypart, Lane[]> = {
  morning: ['food', 'goods', 'services', 'stays', 'digital', 'deals'],
  noon: ['food', 'goods', 'services', 'deals', 'stays', 'digital'],
  afternoon: ['goods', 'services', 'deals', 'food', 'stays', 'digital'],
  evening: ['food', 'services', 'stays', 'goods', 'deals', 'digital'],
  night: ['stays', 'food', 'digital', 'goods', 'services', 'deals'],
}

/** What people look for at that hour comes first. */
export const laneOrder = (hour: number): Lane[] => ['all', ...ORDER[daypartOf(hour)]]

export function kindOrder(hour: number): ThingKind[] {
  switch (daypartOf(hour)) {
    case 'night':
      return ['stay', 'kitchen', 'product', 'service']
    case 'afternoon':
      return ['product', 'service', 'kitchen', 'stay']
    default:
      return ['kitchen', 'product', 'service', 'stay']
  }
}

export function isInLane(thing: MarketThing, lane: Lane): boolean {
  switch (lane) {
    case 'all':
      return true
    case 'goods':
      return thing.kind === 'product' && !isDigital(thing.product)
    case 'digital':
      return thing.kind === 'product' && isDigital(thing.product)
    case 'food':
      return thing.kind === 'kitchen'
    case 'stays':
      return thing.kind === 'stay'
    case 'services':
      return thing.kind === 'service'
    case 'deals':
      return thing.ribbon?.kind === 'off'
  }
}

/** Those that have something to show, "all" among them. */
export const lanesWith = (things: readonly MarketThing[], lanes: readonly Lane[]) =>
  lanes.filter(lane => lane === 'all' || things.some(thing => isInLane(thing, lane)))
