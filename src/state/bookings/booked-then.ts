import {i18n, type MessageDescriptor} from '@lingui/core'
import {msg, plural} from '@lingui/core/macro'
import {isRecord} from '@/base/values'
import type {ExceptionInput} from '@/lib/bookings/api/resources/hours'
import {isOpenForBuyer} from '@/lib/bookings/cancellation'
import {whileSignedIn} from '@/state/cache/toggle'
import * as Toast from '@/state/shell/toasts'
import {listAllBookings} from './queries/window'

interface Whose {
  /** Of somebody else's shop. */
  sellerDid?: string
  /** Of one who serves there; without it, the whole shop's. */
  resourceId?: string
}

/**
 * How many still come then; nothing where that can't be read. Nobody waits for it: whatever it is about is done all the
 * same.
 */
async function countBooked(
  filters: Omit<Parameters<typeof listAllBookings>[0], 'role'>,
  resourceId?: string,
) {
  const isSame = whileSignedIn()
  const found = await listAllBookings({role: 'seller', ...filters}).catch(() => undefined)
  const isTheirs = (resources: unknown) =>
    !resourceId ||
    (Array.isArray(resources) && resources.some(one => isRecord(one) && one.id === resourceId))
  if (!isSame()) return 0
  return found?.filter(one => isOpenForBuyer(one.status) && isTheirs(one.resources)).length
}

function warn(count: number | undefined, text: (count: number) => MessageDescriptor) {
  if (count === 0) return
  const unknown = msg`Look in your calendar whether somebody has booked.`
  Toast.show(i18n._(count === undefined ? unknown : text(count)), {type: 'warning'})
}

/** Who has booked days that were just taken off still comes: whoever took them off learns of it. */
export async function tellBookedThen(
  {startsAt: from, endsAt: to}: ExceptionInput,
  {sellerDid, resourceId}: Whose = {},
) {
  const mine = sellerDid ? true : undefined
  warn(
    await countBooked({sellerDid, mine, from, to}, resourceId),
    count =>
      msg`${plural(count, {one: '# booking is on these days', other: '# bookings are on these days'})}`,
  )
}

/** Who still comes to the user in somebody else's shop. Whoever leaves it is told no more after that. */
export const countBookedWithMe = (sellerDid: string) =>
  countBooked({sellerDid, mine: true, from: new Date().toISOString()})

/** Who has booked somebody who was just taken off the team still comes. */
export async function tellBookedWith({sellerDid, resourceId}: Required<Whose>) {
  const from = new Date().toISOString()
  warn(
    await countBooked({sellerDid, from}, resourceId),
    count =>
      msg`${plural(count, {one: '# booking with them is still to come', other: '# bookings with them are still to come'})}`,
  )
}
