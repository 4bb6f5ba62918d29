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

/** How many still come then. Nobody waits for it: whatever it is about is done all the same. */
async function countBooked(
  filters: Omit<Parameters<typeof listAllBookings>[0], 'role'>,
  resourceId?: string,
) {
  const isSame = whileSignedIn()
  const found = await listAllBookings({role: 'seller', ...filters}).catch(() => [])
  const isTheirs = (resources: unknown) =>
    !resourceId ||
    (Array.isArray(resources) && resources.some(one => isRecord(one) && one.id === resourceId))
  return isSame()
    ? found.filter(one => isOpenForBuyer(one.status) && isTheirs(one.resources)).length
    : 0
}

const warn = (text: MessageDescriptor) => Toast.show(i18n._(text), {type: 'warning'})

/** Who has booked days that were just taken off still comes: whoever took them off learns of it. */
export async function tellBookedThen(
  {startsAt: from, endsAt: to}: ExceptionInput,
  {sellerDid, resourceId}: Whose = {},
) {
  const mine = sellerDid ? true : undefined
  const count = await countBooked({sellerDid, mine, from, to}, resourceId)
  if (!count) return
  warn(
    msg`${plural(count, {one: '# booking is on these days', other: '# bookings are on these days'})}`,
  )
}

/** Who still comes to the user in somebody else's shop. Whoever leaves it is told no more after that. */
export const countBookedWithMe = (sellerDid: string) =>
  countBooked({sellerDid, mine: true, from: new Date().toISOString()})

/** Who has booked somebody who was just taken off the team still comes. */
export async function tellBookedWith({sellerDid, resourceId}: Required<Whose>) {
  const from = new Date().toISOString()
  const count = await countBooked({sellerDid, from}, resourceId)
  if (!count) return
  warn(
    msg`${plural(count, {one: '# booking with them is still to come', other: '# bookings with them are still to come'})}`,
  )
}
