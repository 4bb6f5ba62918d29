import type {Service} from '@/lib/bookings/api/services/record'
import {depositOf} from './cancellation'

type Cost = Partial<
  Pick<Service, 'price' | 'currency' | 'paymentMode' | 'depositType' | 'depositValue'>
>

const depositCents = (cost: Cost) => depositOf(cost, (cost.price ?? 0) * 100)

/** A button names the price, or the part of it that is due at once: neither may be another one by now. */
export const costsTheSame = (seen: Cost, now: Cost): boolean =>
  now.price === seen.price &&
  now.currency === seen.currency &&
  // Not every record tells how it is paid.
  (!seen.paymentMode ||
    !now.paymentMode ||
    (now.paymentMode === seen.paymentMode && depositCents(now) === depositCents(seen)))
