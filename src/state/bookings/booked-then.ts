import {i18n} from '@lingui/core'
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

/** Who has booked days that were just taken off still comes: whoever took them off learns of it. */
export async function tellBookedThen(
  {startsAt, endsAt}: ExceptionInput,
  {sellerDid, resourceId}: Whose = {},
) {
  const isSame = whileSignedIn()
  const mine = sellerDid ? true : undefined
  // Nobody waits for it, and the days are off all the same.
  const found = await listAllBookings({
    role: 'seller',
    sellerDid,
    mine,
    from: startsAt,
    to: endsAt,
  }).catch(() => [])
  const isTheirs = (resources: unknown) =>
    !resourceId ||
    (Array.isArray(resources) && resources.some(one => isRecord(one) && one.id === resourceId))
  const count = found.filter(one => isOpenForBuyer(one.status) && isTheirs(one.resources)).length
  if (!count || !isSame()) return
  Toast.show(
    i18n._(
      msg`${plural(count, {one: '# booking is on these days', other: '# bookings are on these days'})}`,
    ),
    {type: 'warning'},
  )
}
