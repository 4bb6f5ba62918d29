import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'

export type ReturnReason =
  'defective' | 'wrong_item' | 'not_as_described' | 'changed_mind' | 'other'

/** In the order in which they are offered. */
export const RETURN_REASONS: Record<ReturnReason, MessageDescriptor> = {
  defective: msg`It is broken, or does not work`,
  wrong_item: msg`It is not what was ordered`,
  not_as_described: msg`It is not as described`,
  changed_mind: msg`It is no longer wanted`,
  other: msg`Something else`,
}

/** What is sent for a buyer who wrote nothing: English for all, since the seller may read another language. */
export const unsaidReason = (reason: ReturnReason) =>
  RETURN_REASONS[reason].message ?? 'Return requested'

/** A reason in the buyer's own words. */
export const isOwnReason = (text: string) =>
  !Object.values(RETURN_REASONS).some(({message}) => message === text)
