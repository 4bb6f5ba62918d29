import {i18n, type MessageDescriptor} from '@lingui/core'
import {msg, plural} from '@lingui/core/macro'
import {isRecord} from '@/base/values'
import {isClosedOff} from '@/lib/api/mirvak/missing'
import type {Booking} from '@/lib/bookings/api/record'
import type {ExceptionInput} from '@/lib/bookings/api/resources/hours'
import {isOpenForBuyer} from '@/lib/bookings/cancellation'
import {whileSignedIn} from '@/state/cache/toggle'
import * as Toast from '@/state/shell/toasts'
import {listAllBookings, useAllBookingsQuery} from './queries/window'

interface Whose {
  /** Of somebody else's shop. */
  sellerDid?: string
  /** Of one who serves there; without it, the whole shop's. */
  resourceId?: string
  /** Only those who come to the user, who may see no others. */
  mine?: boolean
}

/** How many of them still come, to one who serves there or to anybody. */
const countOpen = (bookings: Booking[] | undefined, resourceId?: string) =>
  bookings?.filter(
    ({status, resources}) =>
      isOpenForBuyer(status) &&
      (!resourceId ||
        (Array.isArray(resources) &&
          resources.some(one => isRecord(one) && one.id === resourceId))),
  ).length

/**
 * How many still come then; nothing where that can't be read. Whoever may not see the shop's bookings is told of none.
 * Nobody waits for it: whatever it is about is done all the same.
 */
async function countBooked(
  filters: Omit<Parameters<typeof listAllBookings>[0], 'role'>,
  resourceId?: string,
) {
  const isSame = whileSignedIn()
  const found = await listAllBookings({role: 'seller', ...filters}).catch(error =>
    isClosedOff(error) ? [] : undefined,
  )
  return isSame() ? countOpen(found, resourceId) : 0
}

function warn(count: number | undefined, text: (count: number) => MessageDescriptor) {
  if (count === 0) return
  const unknown = msg`Look in your calendar whether somebody has booked.`
  Toast.show(i18n._(count === undefined ? unknown : text(count)), {type: 'warning'})
}

/** Who has booked days that were just taken off still comes: whoever took them off learns of it. */
export async function tellBookedThen(
  {startsAt: from, endsAt: to}: ExceptionInput,
  {sellerDid, resourceId, mine}: Whose = {},
) {
  warn(
    await countBooked({sellerDid, mine, from, to}, resourceId),
    count =>
      msg`${plural(count, {one: '# booking is on these days', other: '# bookings are on these days'})}`,
  )
}

/** Who still comes to the user in somebody else's shop. Whoever leaves it is told no more after that. */
export const countBookedWithMe = (sellerDid: string) =>
  countBooked({sellerDid, mine: true, from: new Date().toISOString()})

export const bookedWithWords = (count: number) =>
  msg`${plural(count, {one: '# booking with them is still to come', other: '# bookings with them are still to come'})}`

/** Who has booked somebody who was just taken off the team still comes. */
export async function tellBookedWith({sellerDid, resourceId}: Required<Omit<Whose, 'mine'>>) {
  const from = new Date().toISOString()
  warn(await countBooked({sellerDid, from}, resourceId), bookedWithWords)
}

/** How many still come to somebody who has left the team by themselves; nothing where that isn't known. */
export function useBookedWith(sellerDid: string, resourceId: string | null | undefined) {
  const {data} = useAllBookingsQuery({
    role: 'seller',
    sellerDid,
    name: 'to come',
    between: () => ({from: new Date().toISOString()}),
    enabled: !!resourceId,
  })
  return resourceId ? countOpen(data, resourceId) : undefined
}
