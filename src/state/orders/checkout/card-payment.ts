import {msg} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {useQueryClient} from '@tanstack/react-query'
import {createOnceEach} from '@/base/once'
import {useIsHere} from '@/base/useIsHere'
import {backendDate} from '@/lib/api/mirvak/clock'
import {type BookingPaymentSetup, prepareBookingPayment} from '@/lib/bookings/api/bookings'
import {bookingExtrasOf} from '@/lib/bookings/api/holds'
import type {Booking} from '@/lib/bookings/api/record'
import {isCancelledError} from '@/lib/errors/kinds'
import {textOf} from '@/lib/errors/texts'
import {
  bookingTroubleWords,
  CURRENCY_CONTINUE,
  currencyNotice,
  notBookedNotice,
  notHeardNotice,
  PAYMENT_UNSURE,
  payInPersonNotice,
  paymentFailedNotice,
  paymentReceivedNotice,
  paymentTroubleWords,
} from '@/lib/money/payment-words'
import type {
  BasketPurchase as OrderedBasket,
  ProductPurchase as OrderedProduct,
} from '@/lib/orders/api/basket'
import type {CheckoutSession, PlacedOrder, Presentment} from '@/lib/trade/api/types'
import {
  beginPaying,
  bookFreeHold,
  type Finished,
  finishPaidHold,
  giveBack,
  hearOfHold,
  isKeptHold,
  keepPaidHold,
  type PaidHold,
} from '@/state/bookings/paid-holds'
import {invalidateBookingsScope} from '@/state/bookings/queries/bookings'
import {whileSignedIn} from '@/state/cache/toggle'
import {
  type CardFailure,
  type CardSecrets,
  NOT_CONFIGURED,
  runCardSheet,
  useSafeStripe,
} from '@/state/money/cards/sheet'
import {basketOrdered} from '@/state/orders/queries/basket'
import {useIsInSight} from '@/state/shell/in-sight'
import {showNotice} from '@/state/shell/notices'
import {refresh} from '@/state/trade/queries/hooks'
import type {OrderPayment} from './card-orders'
import {PAID_CHANGES} from './paid-changes'
import {basketPayments, productPayments} from './payments'

/** What the three ways of paying by card say and ask. */
function useCardWords() {
  const {t, i18n} = useLingui()
  const isHere = useIsHere(useIsInSight())
  const translate = i18n._.bind(i18n)
  return {
    translate,
    /** The sheet speaks the phone's language; what comes from the app itself has words here. */
    sheetWords: ({code, message}: CardFailure, noCards = NO_CARDS) =>
      code === NOT_CONFIGURED
        ? translate(noCards)
        : paymentTroubleWords(translate, message, t`The payment did not go through.`),
    unsureWords: translate(PAYMENT_UNSURE),
    /** Like the card sheet, it asks nobody who has left. */
    agrees: async (presentment: Presentment, kind: string) =>
      isHere() &&
      (await showNotice(currencyNotice(translate, presentment, kind))) === CURRENCY_CONTINUE,
  }
}

const NO_CARDS = msg`Card payments aren't available right now. You can pay with cash on delivery instead.`
const NO_CARDS_TO_BOOK = msg`Cards can’t be charged on this phone right now. Ask the seller for another way to pay.`

function useCardSheet(isInFront?: boolean) {
  const stripe = useSafeStripe(isInFront)
  return (secrets: CardSecrets, mode?: 'payment' | 'setup') => runCardSheet(stripe, secrets, mode)
}

/** Shows the sheet for an order, and words what went wrong. */
function useOrderPayment(kind: 'basket' | 'product') {
  const {t} = useLingui()
  const showSheet = useCardSheet()
  const queryClient = useQueryClient()
  const {translate, sheetWords, unsureWords, agrees} = useCardWords()
  return {
    steps: {
      agrees: async ({presentment}: CheckoutSession) => agrees(presentment!, kind),
      show: showSheet,
      tellPaid: () => showNotice(paymentReceivedNotice(translate)),
    },
    wordsOf({refusal, sheet, isUnsure}: OrderPayment & {is: 'failed'}) {
      if (isUnsure) return unsureWords
      return sheet ? sheetWords(sheet) : textOf(refusal, t`The payment could not be started.`)
    },
    afterwards: () => void refresh(queryClient, PAID_CHANGES),
  }
}

type ProductPurchase = Omit<OrderedProduct, 'paymentMethod' | 'requestKey'>

interface Outcome {
  /** Without it, a notice says that the money has arrived. */
  onSuccess?: (session: CheckoutSession) => void
  /** Without it, a notice tells. `refusal` is the error of the order itself. */
  onError?: (message: string, refusal?: unknown) => void
}

/** The card checkout of one product. It tells of the outcome through its options. */
export function usePaymentSheet({onSuccess, onError}: Outcome = {}) {
  const {translate} = useCardWords()
  const {steps, wordsOf, afterwards} = useOrderPayment('product')
  return {
    /** `seen` is the price that the page shows. */
    async checkout(purchase: ProductPurchase, seen: string): Promise<OrderPayment['is']> {
      const payment = await productPayments.pay({...purchase, paymentMethod: 'stripe'}, seen, steps)
      if (payment.is === 'paid') {
        afterwards()
        if (onSuccess) onSuccess(payment.session)
        else void showNotice(paymentReceivedNotice(translate))
      }
      if (payment.is === 'failed') {
        const words = wordsOf(payment)
        if (onError) onError(words, payment.refusal)
        else void showNotice(paymentFailedNotice(translate, words))
      }
      return payment.is
    },
  }
}

type BasketPurchase = Omit<OrderedBasket, 'paymentMethod' | 'requestKey'>

interface BasketPayment {
  success: boolean
  /** "cancelled" when the buyer closed the card sheet, else words for the buyer. */
  error?: string
  /** Why the order itself was refused, as for one that is paid in cash. */
  refusal?: unknown
  orderIds?: string[]
  orderId?: string
  /** What each order came to, where the backend tells. */
  orders?: PlacedOrder[]
}

/** The card checkout of a basket. */
export function useBulkPaymentSheet() {
  const {steps, wordsOf, afterwards} = useOrderPayment('basket')
  const outcomeOf = (payment: OrderPayment): BasketPayment => {
    if (payment.is === 'cancelled') return {success: false, error: 'cancelled'}
    if (payment.is === 'failed') {
      return {success: false, error: wordsOf(payment), refusal: payment.refusal}
    }
    basketOrdered()
    afterwards()
    const {orderIds, orders, orderId} = payment.session
    return {success: true, orderIds: orderIds ?? orders?.map(({id}) => id), orderId, orders}
  }
  return {
    /** What came of a payment that nobody saw end: by now it can have emptied the basket. */
    async settle(purchase: BasketPurchase): Promise<BasketPayment | undefined> {
      const payment = await basketPayments.settleSame({...purchase, paymentMethod: 'stripe'})
      return payment && outcomeOf(payment)
    },
    /** `seen` is what the page says of the basket: how many of each, and what it costs. */
    bulkCheckout: async (purchase: BasketPurchase, seen: string): Promise<BasketPayment> =>
      outcomeOf(await basketPayments.pay({...purchase, paymentMethod: 'stripe'}, seen, steps)),
  }
}

interface BookingPurchase {
  /** The time that is kept meanwhile. */
  holdId: string
  serviceName: string
  serviceId: string
  startsAt?: string
  endsAt?: string
  resourceIds?: string[]
  customerNote?: string
  timezone?: string
  /** The quote that is accepted with it. */
  quoteRequestId?: string
}

interface BookingPayment {
  success: boolean
  booking?: Booking
  /**
   * "cancelled" when the buyer closed the card sheet, "finalize_failed" when they paid and the booking was
   * not made, or when nobody knows whether it was, else words for the buyer.
   */
  error?: string
}

interface SheetOptions {
  onSuccess?: (booking: Booking) => void
  /** Of a page with tabs: whether its own is chosen. */
  isInFront?: boolean
}

const onceEachHold = createOnceEach<BookingPayment>()
const TRIES_AGAIN_MS = 1000

/** Books a time that is held. What needs no card now is booked at once. */
export function useBookingPaymentSheet({onSuccess, isInFront}: SheetOptions = {}) {
  const {t} = useLingui()
  const queryClient = useQueryClient()
  const showSheet = useCardSheet(isInFront)
  const {translate, sheetWords, agrees} = useCardWords()

  const notBooked = (error: string): BookingPayment => {
    void showNotice(notBookedNotice(translate, error))
    return {success: false, error}
  }
  const booked = (booking: Booking): BookingPayment => {
    invalidateBookingsScope(queryClient)
    void refresh(queryClient, PAID_CHANGES)
    onSuccess?.(booking)
    return {success: true, booking}
  }

  const bookWithoutCard = async (hold: PaidHold, {configuredMode}: BookingPaymentSetup) => {
    const isCurrent = whileSignedIn()
    const booking = await bookFreeHold(hold)
    if (!booking) {
      if (isCurrent()) void showNotice(notHeardNotice(translate))
      return NOT_FINISHED
    }
    // Whoever was told to have a card at hand hears that none is needed.
    if (configuredMode !== 'on_arrival') void showNotice(payInPersonNotice(translate, booking))
    return booked(booking)
  }

  const bookPaid = async (hold: PaidHold): Promise<BookingPayment> => {
    const isCurrent = whileSignedIn()
    let finished = await finishPaidHold(hold)
    if (!('booking' in finished) && !finished.isRefused && finished.error) {
      await new Promise(resolve => setTimeout(resolve, TRIES_AGAIN_MS))
      if (!isCurrent()) return NOT_FINISHED
      finished = await finishPaidHold(hold)
    }
    return 'booking' in finished ? booked(finished.booking) : NOT_FINISHED
  }

  const payAndBook = async (
    hold: PaidHold,
    setup: BookingPaymentSetup,
  ): Promise<BookingPayment> => {
    const {clientSecret, presentment} = setup
    if (!clientSecret) return notBooked(t`The payment could not be started.`)
    if (presentment && !(await agrees(presentment, 'booking'))) return CANCELLED
    const paying = beginPaying(hold)
    try {
      return await payHeld(hold, setup, paying)
    } finally {
      paying.end()
    }
  }

  const payHeld = async (
    hold: PaidHold,
    {clientSecret = '', ephemeralKey, customerId, setupIntentId}: BookingPaymentSetup,
    paying: ReturnType<typeof beginPaying>,
  ): Promise<BookingPayment> => {
    const isCurrent = whileSignedIn()
    const secrets = {clientSecret, ephemeralKey, customerId}
    const outcome = await showSheet(secrets, setupIntentId ? 'setup' : 'payment')
    // Whoever has left finds it among their paid times when they are back: nobody else can ask about it.
    if (!isCurrent()) return NOT_FINISHED
    // The money can have moved although the sheet says no. The phone also closes it when the buyer comes
    // back from approving the payment in the bank's own app.
    const is = outcome.is === 'paid' ? 'coming' : (await hearOfHold(hold.holdId)).is
    if (is === 'heard' || is === 'coming') {
      paying.paid()
      return bookPaid(hold)
    }
    // The page says how it stands.
    if (is === 'asking' || is === 'unsure') return NOT_FINISHED
    paying.unpaid()
    if (outcome.is !== 'failed') return CANCELLED
    const error = sheetWords(outcome, NO_CARDS_TO_BOOK)
    if (!outcome.hasBegun) return notBooked(error)
    void showNotice(paymentFailedNotice(translate, error))
    return {success: false, error}
  }

  const checkoutHold = (hold: PaidHold): Promise<BookingPayment> =>
    onceEachHold(hold.holdId, async () => {
      try {
        const setup = await prepareBookingPayment(hold.holdId)
        if (setup.paid) {
          keepPaidHold(hold)
          return await bookPaid(hold)
        }
        if (setup.noPayment) return await bookWithoutCard(hold, setup)
        return await payAndBook(hold, setup)
      } catch (error) {
        if (isCancelledError(error)) return CANCELLED
        return notBooked(bookingTroubleWords(translate, error))
      }
    })

  return {
    checkoutBooking: ({serviceName: _, ...purchase}: BookingPurchase): Promise<BookingPayment> => {
      const extras = bookingExtrasOf(purchase.holdId)
      return checkoutHold({...purchase, heldAt: backendDate(), extras})
    },
    /**
     * Books what is paid for. Where the buyer's bank never said yes, the same payment opens again for the time
     * that is still kept.
     */
    async finishBooking(hold: PaidHold): Promise<Finished> {
      const finished = await finishPaidHold(hold)
      if ('booking' in finished) onSuccess?.(finished.booking)
      if ('booking' in finished || !finished.isAsking) return finished
      const {booking} = await checkoutHold(hold)
      if (booking) return {booking}
      if (isKeptHold(hold.holdId)) return {isRefused: false}
      void giveBack(hold.holdId)
      return {isRefused: true, isUnpaid: true}
    },
  }
}

const CANCELLED: BookingPayment = {success: false, error: 'cancelled'}
const NOT_FINISHED: BookingPayment = {success: false, error: 'finalize_failed'}
