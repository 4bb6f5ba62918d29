import type {MessageDescriptor} from '@lingui/core'
import {msg, plural} from '@lingui/core/macro'
import {backendNow} from '@/lib/api/mirvak/clock'
import type {Booking} from '@/lib/bookings/api/record'
import {writePrice} from '@/lib/currency/currency'
import {
  agreedTerms,
  cancellationCutoff,
  cancellationOutcome,
  capturedCents,
  type Terms,
} from './cancellation'
import {dayAndTime, formatBookingDay, formatBookingTime} from './when'

type Translate = (message: MessageDescriptor) => string

/** How a booking stands, for whoever made it. */
export function buyerBookingStatus(status: string, translate: Translate) {
  switch (status) {
    case 'pending_confirmation':
      return {label: translate(msg`Waiting for the seller`), tone: 'warning'} as const
    case 'confirmed':
      return {label: translate(msg`Confirmed`), tone: 'positive'} as const
    case 'in_progress':
      return {label: translate(msg`Under way`), tone: 'accent'} as const
    case 'completed':
      return {label: translate(msg`Completed`), tone: 'muted'} as const
    case 'cancelled_customer':
    case 'cancelled_seller':
      return {label: translate(msg`Cancelled`), tone: 'muted'} as const
    case 'no_show':
      return {label: translate(msg`Missed`), tone: 'negative'} as const
    case 'rescheduled':
      return {label: translate(msg`Moved`), tone: 'muted'} as const
    default:
      return {label: status, tone: 'muted'} as const
  }
}

/** For whoever has left the form by the time that it is booked. */
export const madeWords = ({
  status,
  serviceTitle,
}: Pick<Booking, 'status' | 'serviceTitle'>): MessageDescriptor => {
  const title = serviceTitle ?? ''
  return status === 'pending_confirmation'
    ? msg`The seller still has to confirm: ${title}`
    : msg`Booked: ${title}`
}

const hoursOf = ({cancellationWindowHours = 0}: Terms) => Math.round(cancellationWindowHours)

/** What was agreed about cancelling, by the clocks of the place, and about paying. */
export function policySentences(
  service: Terms | undefined,
  booking: Booking,
  currency: string | null | undefined,
  locale: string,
  translate: Translate,
  timeZone?: string,
): string {
  const terms = agreedTerms(service, booking)
  const {isMoved} = terms
  const hours = hoursOf(terms)
  const cutoffAt = cancellationCutoff(terms, booking.startsAt)
  const cutoff = cutoffAt.toISOString()
  const day = formatBookingDay(cutoff, locale, timeZone)
  const until = dayAndTime(day, formatBookingTime(cutoff, locale, timeZone), locale)
  const isLate = cutoffAt.getTime() <= backendNow()
  const cancelling =
    (!hours || isLate || isMoved) && !capturedCents(booking)
      ? msg`Cancelling costs nothing.`
      : isMoved && !isLate
        ? msg`The seller moved this booking, so you can cancel it for free until it starts.`
        : !hours
          ? msg`This booking can’t be cancelled for free.`
          : isLate
            ? msg`This booking can no longer be cancelled for free.`
            : msg`${plural(hours, {
                one: `You can cancel for free up to an hour before the start: until ${until}.`,
                other: `You can cancel for free up to # hours before the start: until ${until}.`,
              })}`
  // What has begun can't be cancelled any more.
  const isOpen = Date.parse(booking.startsAt) > backendNow()
  return [isOpen && cancelling, paying(terms, currency)]
    .flatMap(sentence => (sentence ? translate(sentence) : []))
    .join(' ')
}

function paying(
  {paymentMode, nonRefundableDeposit, noShowFeeCents = 0}: Terms,
  currency: string | null | undefined,
): MessageDescriptor | undefined {
  const fee = noShowFeeCents > 0 && currency ? writePrice(noShowFeeCents / 100, currency) : ''
  switch (paymentMode) {
    case 'full':
      return msg`The whole price is paid when booking.`
    case 'deposit':
      return nonRefundableDeposit
        ? msg`A deposit is paid when booking. It is not given back.`
        : msg`A deposit is paid when booking.`
    case 'card_hold':
      return fee ? msg`Your card is only charged if you don’t come: ${fee}.` : undefined
    case 'on_arrival':
      return fee ? msg`You pay on arrival. If you don’t come, it costs ${fee}.` : undefined
    default:
      return undefined
  }
}

/** What cancelling now would cost, or give back. */
export function cancelOutcomeSentence(
  service: Terms | undefined,
  booking: Booking,
  currency: string | null | undefined,
  translate: Translate,
): string {
  const terms = agreedTerms(service, booking)
  const {startsAt, totalCents, refundedCents} = booking
  const outcome = cancellationOutcome(terms, {
    startsAt,
    totalCents,
    // A part that went back before does not go back again.
    capturedCents: Math.max(0, capturedCents(booking) - refundedCents),
  })
  const price = (cents: number) =>
    currency ? writePrice(cents / 100, currency) : (cents / 100).toFixed(2)
  const kept = price(outcome.retainedCents)
  const refund = price(outcome.refundCents)
  if (!outcome.capturedCents) return translate(msg`Cancelling costs nothing.`)
  if (!outcome.withinWindow) return translate(lateSentence(hoursOf(terms), kept, outcome, refund))
  if (!outcome.retainedCents) return translate(msg`You get ${refund} back, which is all you paid.`)
  return translate(
    outcome.refundCents > 0
      ? msg`The seller keeps ${kept}, and you get ${refund} back.`
      : msg`The seller keeps ${kept}.`,
  )
}

function lateSentence(
  hours: number,
  kept: string,
  {refundCents}: {refundCents: number},
  refund: string,
): MessageDescriptor {
  if (hours === 0) {
    return refundCents > 0
      ? msg`Cancelling is not free. The seller keeps ${kept}, and you get ${refund} back.`
      : msg`Cancelling is not free. The seller keeps ${kept}.`
  }
  return refundCents > 0
    ? msg`${plural(hours, {
        one: `Free cancellation ended an hour before the start. The seller keeps ${kept}, and you get ${refund} back.`,
        other: `Free cancellation ended # hours before the start. The seller keeps ${kept}, and you get ${refund} back.`,
      })}`
    : msg`${plural(hours, {
        one: `Free cancellation ended an hour before the start. The seller keeps ${kept}.`,
        other: `Free cancellation ended # hours before the start. The seller keeps ${kept}.`,
      })}`
}
