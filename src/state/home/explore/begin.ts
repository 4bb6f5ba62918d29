import {createSlot} from '@/base/slot'
import type {ActionPlace, ActionSlots, ActionVerb} from '@/lib/actions/action'
import {ymdLocal} from '@/lib/days'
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

/**
 * A ride to where somebody is expected at an hour, and whose time zone is known. Where an address is on the map is looked
 * up. Whoever goes there on a later day is asked when: it isn't now.
 */
export function beginRideTo({label: name = '', lat, lng}: Spot, startsAt: string, zone?: string) {
  const isPoint = typeof lat === 'number' && typeof lng === 'number'
  const place: ActionPlace = isPoint ? {name, lat, lng, specific: true} : {name, said: name}
  const isLater = ymdLocal(new Date(startsAt)) > ymdLocal(new Date())
  const where = {value: {...place, zone}, weak: false}
  return beginAction('ride', isLater ? {where, at: undefined} : {where})
}
