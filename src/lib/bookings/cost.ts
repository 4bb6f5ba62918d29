import type {Service} from '@/lib/bookings/api/services/record'
import {depositOf} from './cancellation'

const TERMS = ['cancellationWindowHours', 'nonRefundableDeposit', 'noShowFeeCents'] as const

type Cost = Partial<
  Pick<
    Service,
    'price' | 'currency' | 'paymentMode' | 'depositType' | 'depositValue' | (typeof TERMS)[number]
  >
>

const depositCents = (cost: Cost) => depositOf(cost, (cost.price ?? 0) * 100)

/**
 * A button names the price, or the part of it that is due at once, and the page what it costs to cancel or not to come:
 * none may be another one by now.
 */
export const costsTheSame = (seen: Cost, now: Cost): boolean =>
  now.price === seen.price &&
  now.currency === seen.currency &&
  // Not every record tells how it is paid.
  (!seen.paymentMode ||
    !now.paymentMode ||
    (now.paymentMode === seen.paymentMode && depositCents(now) === depositCents(seen))) &&
  TERMS.every(
    term => seen[term] === undefined || now[term] === undefined || now[term] === seen[term],
  )
