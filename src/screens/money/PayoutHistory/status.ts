/*
 * Turns the status of a payout into a translated label and a tone for display.
 */
import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import type {Tone} from '@/components/studio-kit/tones'

/**
 * Holds message descriptors, not finished text, because it is built once on loading; statusOf
 * translates at each call, so a change of language is followed.
 */
const STATUSES: {[status: string]: {label: MessageDescriptor; tone: Tone} | undefined} = {
  pending: {label: msg`Asked for`, tone: 'warning'},
  processing: {label: msg`On its way`, tone: 'accent'},
  completed: {label: msg({message: 'Paid', context: 'A payout'}), tone: 'positive'},
  failed: {label: msg({message: 'Failed', context: 'A payout'}), tone: 'negative'},
}

/** How a payout stands. One that is not known here shows as it comes. */
export function statusOf(
  status: string,
  translate: (message: MessageDescriptor) => string,
): {label: string; tone: Tone} {
  // A plain lookup would also find inherited names such as "constructor"; hasOwn lets only the
  // statuses above through.
  const known = Object.hasOwn(STATUSES, status) ? STATUSES[status] : undefined
  return known ? {...known, label: translate(known.label)} : {label: status, tone: 'warning'}
}
