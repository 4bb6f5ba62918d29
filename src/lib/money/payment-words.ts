/*
 * Builds the texts that a buyer sees around paying and booking: notices with a title, a body and
 * buttons, and single lines that explain an error. Message constants hold descriptors and not
 * finished strings, so they are translated only when used, in the language of that moment. The
 * functions for errors first ask whether the phone is offline, then go by the error's own text,
 * and end with a general sentence if there is none.
 */
import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {MirvakApiError} from '@/lib/api/mirvak/client'
import {isTimeTaken} from '@/lib/bookings/api/bookings'
import {isNetworkError} from '@/lib/errors/kinds'
import type {Presentment} from '@/lib/trade/api/types'

type Translate = (message: MessageDescriptor) => string

/** A question or a message that lies above everything, as `showNotice` takes it. */
interface Notice {
  title: string
  body: string | string[]
  actions: {key: string; label: string; tone?: 'strong'; hint?: string}[]
}

/** The answer of who agrees to be charged in another currency. */
export const CURRENCY_CONTINUE = 'continue'

const ok = (translate: Translate, tone?: 'strong') => ({key: 'ok', label: translate(msg`OK`), tone})

/** `kind` is "booking", "basket", or anything else for one product. */
export function currencyNotice(
  translate: Translate,
  {displayCurrency, chargeCurrency, chargeAmount}: Presentment,
  kind: string,
): Notice {
  // The amount is in whole units, not cents, and is written with two decimals: 7 becomes "USD
  // 7.00".
  const amount = `${chargeCurrency} ${chargeAmount.toFixed(2)}`
  // Any other `kind` finds nothing here, and `??` below puts in the sentence for one product.
  const body = {
    booking: msg`The price of this booking is in ${displayCurrency}. Your card will be charged ${amount}.`,
    basket: msg`The prices in your basket are in ${displayCurrency}. Your card will be charged ${amount}.`,
  }[kind]
  return {
    title: translate(msg`You pay in ${chargeCurrency}`),
    body: translate(
      body ?? msg`The price is in ${displayCurrency}. Your card will be charged ${amount}.`,
    ),
    actions: [
      {
        key: CURRENCY_CONTINUE,
        label: translate(msg`Continue`),
        tone: 'strong',
        hint: translate(msg`Continues to your card`),
      },
      {key: 'cancel', label: translate(msg`Cancel`), hint: translate(msg`Nothing is paid`)},
    ],
  }
}

/**
 * `body` is passed on as it is given, so it has to be translated already, as the line from
 * `paymentTroubleWords` is.
 */
export const paymentFailedNotice = (translate: Translate, body: string): Notice => ({
  title: translate(msg`The payment failed`),
  body,
  actions: [ok(translate)],
})

export const notBookedNotice = (translate: Translate, body: string): Notice => ({
  title: translate(msg`Not booked`),
  body,
  actions: [ok(translate)],
})

export const PAYMENT_UNSURE = msg`We can’t tell yet whether your payment went through. You won’t pay twice.`

/** No answer came back: the booking may be there or not. */
export const NOT_HEARD = msg`We can’t tell yet whether this is booked. Try again when you are online: it won’t be booked twice.`

/** How it stands with a time that may be paid or booked, in the one sentence that its page shows. */
export function paidTimeWords({
  isRefused,
  isFree,
  isUnsure,
}: {
  isRefused?: boolean
  isFree?: boolean
  isUnsure?: boolean
}): MessageDescriptor {
  // The order decides when more than one flag is set: a refused time comes before everything, and
  // a free one before an unsure payment, as it has no payment to doubt. With no flag set, the
  // money is there and the booking isn't.
  if (isRefused) {
    return msg`Your payment has arrived, but the time could no longer be booked. Please write to us: you get your money back.`
  }
  if (isFree) return NOT_HEARD
  if (isUnsure) return PAYMENT_UNSURE
  return msg`Your payment has arrived. Only the booking is missing, and it costs nothing more.`
}

export const notHeardNotice = (translate: Translate): Notice => ({
  title: translate(msg`No answer yet`),
  body: translate(NOT_HEARD),
  actions: [ok(translate)],
})

export const paymentReceivedNotice = (translate: Translate): Notice => ({
  title: translate(msg`Your payment has arrived`),
  body: [
    translate(msg`You won’t be charged again.`),
    translate(msg`What you paid for will appear among your purchases as soon as you are online.`),
  ],
  actions: [ok(translate)],
})

/** For whoever presses again after an answer was lost, and for whoever wants a second one. */
export const orderedAlreadyNotice = (translate: Translate): Notice => ({
  title: translate(msg`This has already been ordered`),
  body: translate(
    msg`Your earlier order went through, so nothing more was ordered now. If you want another one, order again.`,
  ),
  actions: [ok(translate, 'strong')],
})

/**
 * Any status other than exactly `confirmed` reads as still to be confirmed, so an unknown one
 * promises nothing.
 */
export const payInPersonNotice = (translate: Translate, {status}: {status: string}): Notice => ({
  title: translate(msg`You pay in person`),
  body: translate(
    status === 'confirmed'
      ? msg`Your booking is confirmed. No card is needed: you pay when you are there.`
      : msg`Your booking still has to be confirmed. No card is needed: you pay when you are there.`,
  ),
  actions: [ok(translate, 'strong')],
})

/**
 * A blank message and a thrown object that is no Error both give an empty string, which lets the
 * callers' `||` move on to their fallback.
 */
const textOf = (error: unknown): string =>
  (error instanceof Error ? error.message : typeof error === 'string' ? error : '').trim()

/**
 * An API error with status 0 counts as offline, except for an aborted account switch, whose own
 * message is shown instead. The text of an API error isn't looked at here, so "Network request
 * failed" with status 500 is not offline.
 */
const isOffline = (error: unknown): boolean =>
  error instanceof MirvakApiError
    ? error.status === 0 && error.code !== 'ACCOUNT_SWITCH_ABORT'
    : isNetworkError(error)

const OFFLINE = msg`You seem to be offline. Please try again when you are back.`

/** Why a payment failed, in one line. */
export const paymentTroubleWords = (
  translate: Translate,
  error: unknown,
  fallback: string,
): string => (isOffline(error) ? translate(OFFLINE) : textOf(error) || fallback)

/** What the backend says, and what that means for a buyer. */
const KNOWN: [phrase: string, words: MessageDescriptor][] = [
  ['book their own service', msg`This is your own service: others can book it.`],
  ['hold has expired', msg`The time was kept for you, but not this long. Please choose it again.`],
  ['hold not found', msg`The time is no longer kept for you. Please choose it again.`],
  ['already being processed', msg`This booking is already being made.`],
]

/** Why a booking failed, in one line. */
export function bookingTroubleWords(translate: Translate, error: unknown): string {
  if (isOffline(error)) return translate(OFFLINE)
  const text = textOf(error)
  // The phrases in `KNOWN` have to be in lower case, as the text is lowered before the search:
  // "Sorry: HOLD HAS EXPIRED (x)" finds `hold has expired`.
  const known = KNOWN.find(([phrase]) => text.toLowerCase().includes(phrase))
  // A known phrase says more than a taken time, so `isTimeTaken` counts only where none fits.
  if (!known && isTimeTaken(error)) return translate(msg`That time is taken. Choose another one.`)
  return known ? translate(known[1]) : text || translate(msg`That could not be booked.`)
}
