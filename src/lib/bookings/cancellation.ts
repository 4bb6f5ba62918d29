import {HOUR} from '@/base/time'
import {backendNow} from '@/lib/api/mirvak/clock'
import type {Booking, BookingStatus} from '@/lib/bookings/api/record'
import type {Service} from '@/lib/bookings/api/services/record'

/** What a service says about cancelling. */
export type Terms = Pick<Service, 'paymentMode' | 'nonRefundableDeposit' | 'noShowFeeCents'> &
  Partial<Pick<Service, 'cancellationWindowHours' | 'depositType' | 'depositValue'>> & {
    /** The seller chose another time: whom that doesn't suit cancels for free until it starts. */
    isMoved?: boolean
  }

/** A booking keeps what was agreed when it was made, whatever its service says today. */
export function agreedTerms(
  service: Terms | undefined,
  booking: Pick<Booking, 'startsAt' | 'cancellationDeadlineAt' | 'paymentMode' | 'depositCents'> &
    Partial<Pick<Booking, 'rescheduleRootId' | 'noShowFeeCents'>>,
): Terms {
  const {startsAt, cancellationDeadlineAt, paymentMode, depositCents, rescheduleRootId} = booking
  const {noShowFeeCents} = booking
  const window = Date.parse(startsAt) - Date.parse(cancellationDeadlineAt ?? '')
  return {
    ...service,
    ...(Number.isFinite(window) && {cancellationWindowHours: Math.max(0, window / HOUR)}),
    ...(paymentMode && {paymentMode}),
    ...(noShowFeeCents !== undefined && {noShowFeeCents}),
    // Booked without a card, at a shop that took none: nobody can charge them for not coming.
    ...(service?.paymentMode === 'card_hold' &&
      paymentMode === 'on_arrival' && {noShowFeeCents: 0}),
    ...(rescheduleRootId && {isMoved: true, nonRefundableDeposit: false}),
    ...(depositCents > 0 && {depositType: 'fixed', depositValue: depositCents / 100}),
  }
}

/** Until then cancelling is free. */
export const cancellationCutoff = (
  {cancellationWindowHours = 0, isMoved}: Pick<Terms, 'cancellationWindowHours' | 'isMoved'>,
  startsAt: string,
): Date => new Date(Date.parse(startsAt) - (isMoved ? 0 : cancellationWindowHours * HOUR))

/** What was charged so far. */
export const capturedCents = ({
  depositCapturedCents,
  balanceCapturedCents,
}: Pick<Booking, 'depositCapturedCents' | 'balanceCapturedCents'>): number =>
  depositCapturedCents + balanceCapturedCents

/** What stays with the seller, of a buyer who cancelled or didn’t come. */
export const keptCents = (
  booking: Pick<
    Booking,
    'status' | 'refundedCents' | 'depositCapturedCents' | 'balanceCapturedCents'
  >,
): number =>
  booking.status === 'cancelled_customer' || booking.status === 'no_show'
    ? Math.max(0, capturedCents(booking) - booking.refundedCents)
    : 0

/** What is paid when booking, in cents, where that is a part of the price. */
export function depositOf(
  {
    paymentMode,
    depositType,
    depositValue,
  }: Pick<Terms, 'depositType' | 'depositValue'> & {paymentMode?: string | null},
  totalCents: number,
): number {
  if (paymentMode !== 'deposit') return 0
  const share = depositType === 'percent' ? totalCents / 100 : 100
  return Math.round((depositValue ?? 0) * share)
}

interface CancellationOutcome {
  capturedCents: number
  /** Cancelling is still free. */
  withinWindow: boolean
  refundCents: number
  retainedCents: number
}

/**
 * What cancelling now would give. In time all comes back but a deposit that is kept; later the seller
 * keeps the deposit, or, where there is none, everything.
 */
export function cancellationOutcome(
  terms: Terms,
  {
    startsAt,
    totalCents,
    capturedCents: captured,
  }: {startsAt: string; totalCents: number; capturedCents: number},
  now = backendNow(),
): CancellationOutcome {
  const {cancellationWindowHours = 0, isMoved, nonRefundableDeposit, paymentMode} = terms
  const withinWindow =
    (isMoved || cancellationWindowHours > 0) && now <= cancellationCutoff(terms, startsAt).getTime()
  const deposit = depositOf(terms, totalCents)
  const kept = withinWindow
    ? nonRefundableDeposit
      ? deposit
      : 0
    : paymentMode === 'deposit'
      ? deposit
      : captured
  const retainedCents = Math.min(captured, kept)
  return {
    capturedCents: captured,
    withinWindow,
    refundCents: captured - retainedCents,
    retainedCents,
  }
}

const OPEN: readonly BookingStatus[] = ['pending_confirmation', 'confirmed', 'in_progress']

/** The booking still stands. */
export const isOpenForBuyer = (status: string): boolean =>
  (OPEN as readonly string[]).includes(status)
