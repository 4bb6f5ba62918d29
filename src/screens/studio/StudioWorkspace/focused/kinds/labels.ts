/*
 * Turns raw status strings into words, with one table for each sort of record. The tables hold
 * descriptors instead of finished texts, so the language is settled when statusIn translates.
 */
import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {upperFirst} from '@/lib/strings/text'

type Labels = Readonly<Record<string, MessageDescriptor | undefined>>

export const DISPUTE_STATUSES: Labels = {
  open: msg({message: 'Open', context: 'A dispute'}),
  pending: msg({message: 'Pending', context: 'A dispute'}),
  escalated: msg({message: 'Escalated', context: 'A dispute'}),
}

export const PLAN_STATUSES: Labels = {
  draft: msg({message: 'Draft', context: 'A planned post'}),
  scheduled: msg({message: 'Planned', context: 'A post'}),
  publishing: msg({message: 'Being posted', context: 'A planned post'}),
  published: msg({message: 'Posted', context: 'A planned post'}),
  failed: msg({message: 'Failed', context: 'A planned post'}),
  cancelled: msg({message: 'Cancelled', context: 'A planned post'}),
}

export const DOMAIN_STATUSES: Labels = {
  pending: msg({message: 'Waiting', context: 'A web address'}),
  dns_verified: msg({message: 'Checked', context: 'A web address'}),
  ssl_provisioning: msg({message: 'Almost ready', context: 'A web address'}),
  active: msg({message: 'Online', context: 'A web address'}),
  failed: msg({message: 'Failed', context: 'A web address'}),
}

/** What a status is called; one that is new here is shown as it came. */
export const statusIn = (
  labels: Labels,
  status = '',
  translate: (label: MessageDescriptor) => string,
) => {
  // Asking for own keys keeps a status such as 'constructor' from finding something the object
  // inherits.
  const label = Object.hasOwn(labels, status) && labels[status]
  // Without a label 'on_hold' first becomes 'on hold' and then gets its capital, untranslated. A
  // missing status has no label and ends as empty text.
  return label ? translate(label) : upperFirst(status.replaceAll('_', ' '))
}
