import {createSlot} from '@/base/slot'
import type {ActionPlace, ActionSlots, ActionVerb} from '@/lib/actions/action'
import type {Spot} from '@/lib/places/open-in-maps'

/** Begins a sentence from anywhere, with what is known of it already. */
export const beginAction = createSlot<[verb: ActionVerb, slots: ActionSlots], void>(
  'begin action',
  undefined,
  'sentence actions',
)

/** A ride, to a place that everybody has one of: which that is, is looked up. */
export const beginRide = (to?: 'home' | 'work') =>
  beginAction('ride', to ? {where: {value: {name: '', kind: to}, weak: false}} : {})

/** A ride to a place. Where an address is on the map is looked up. */
export function beginRideTo({label: name = '', lat, lng}: Spot) {
  const isPoint = typeof lat === 'number' && typeof lng === 'number'
  const value: ActionPlace = isPoint ? {name, lat, lng, specific: true} : {name, said: name}
  return beginAction('ride', {where: {value, weak: false}})
}
