import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {NOT_HEARD, PAYMENT_UNSURE} from '@/lib/money/payment-words'
import type {PaidHold} from '@/state/bookings/paid-holds'

export interface StayAsk {
  /** The first night. */
  from: string
  /** The day of leaving. */
  to: string
  guests: number
  /** For the host. */
  note?: string
}

/** A stay that is paid for and not booked yet. */
export interface PaidStay {
  stayId: string
  holdId: string
  ask: StayAsk
  note?: string
  tz?: string
  /** The booking may still be made; false once the backend has refused it. */
  open: boolean
}

export function paidStayOf(hold: PaidHold): PaidStay {
  const {serviceId: stayId, holdId, customerNote, timezone: tz, isRefused, extras = {}} = hold
  const {dateFrom: from = '', dateTo: to = '', partySize: guests = 1} = {...extras, ...hold}
  const note = customerNote ?? undefined
  return {stayId, holdId, ask: {from, to, guests, note}, note, tz, open: !isRefused}
}

/** What is known of the money, for as long as the booking is missing. */
export function paidWords(
  translate: (message: MessageDescriptor) => string,
  {isRefused, isUnsure, isFree}: PaidHold,
  isUnderWay = false,
): string {
  if (isRefused) {
    return translate(
      msg`Your payment arrived, but the host can’t take you for these nights any more. Please write to us: you get your money back.`,
    )
  }
  if (isFree) return translate(NOT_HEARD)
  if (isUnsure) return translate(PAYMENT_UNSURE)
  return translate(
    isUnderWay
      ? msg`Your payment arrived. The booking is being finished…`
      : msg`Your payment arrived, but the booking isn’t finished yet. You won’t pay again.`,
  )
}
