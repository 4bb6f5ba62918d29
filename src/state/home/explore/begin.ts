import {createSlot} from '@/base/slot'
import type {ActionSlots, ActionVerb} from '@/lib/actions/action'

/** Begins a sentence from anywhere, with what is known of it already. */
export const beginAction = createSlot<[verb: ActionVerb, slots: ActionSlots], void>(
  'begin action',
  undefined,
  'sentence actions',
)

/** A ride, to a place that everybody has one of: which that is, is looked up. */
export const beginRide = (to?: 'home' | 'work') =>
  beginAction('ride', to ? {where: {value: {name: '', kind: to}, weak: false}} : {})

/** A ride to an address. Where that is on the map is looked up. */
export const beginRideTo = (address: string) =>
  beginAction('ride', {where: {value: {name: address, said: address}, weak: false}})
