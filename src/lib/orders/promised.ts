import type {Dispute} from './api/disputes'

/** The orders whose latest dispute ended with a new one, which is still to be sent. What was withdrawn changes nothing. */
export function promisedAnew(disputes: readonly Dispute[] = []): ReadonlySet<string> {
  const latest = new Map<string, Dispute>()
  for (const dispute of disputes) {
    if (dispute.resolution === 'withdrawn') continue
    const before = latest.get(dispute.orderId)?.createdAt ?? ''
    if ((dispute.createdAt ?? '') >= before) latest.set(dispute.orderId, dispute)
  }
  return new Set(
    [...latest].flatMap(([orderId, {resolution}]) => (resolution === 'replacement' ? orderId : [])),
  )
}
