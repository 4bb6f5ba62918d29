import {createSlot} from '@/base/slot'
import type {ActionSlots, ActionVerb} from './action'

/** Begins a sentence action on the explore page, with what is known of it already. */
export const beginAction = createSlot<[verb: ActionVerb, slots: ActionSlots], void>(
  'begin action',
  undefined,
  'sentence actions',
)
