import type {MessageDescriptor} from '@lingui/core'
import {useLingui} from '@lingui/react/macro'
import {useQueryClient} from '@tanstack/react-query'
import {useEffect, useRef, useState} from 'react'
import {pause} from '@/base/pause'
import {asOne, useIsOnItsWay} from '@/base/useOnce'
import {clearBookingExtras, registerBookingExtras} from '@/lib/bookings/api/holds'
import type {Booking} from '@/lib/bookings/api/record'
import {costsTheSame} from '@/lib/bookings/cost'
import {isRefusal} from '@/lib/bookings/made'
import {bookingTroubleWords, NOT_HEARD} from '@/lib/money/payment-words'
import {type Stay, stayFromService} from '@/lib/stays/stay'
import {
  bookFreeHold,
  finishPaidHold,
  keepPaidHold,
  type PaidHold,
  paidHoldOf,
  useBookedMeanwhile,
  usePaidHold,
} from '@/state/bookings/paid-holds'
import {
  invalidateBookingsScope,
  useCreateHoldMutation,
  useDeleteHoldMutation,
} from '@/state/bookings/queries/bookings'
import {FREE_TIMES} from '@/state/bookings/queries/services/keys'
import {fetchService, keepBookedService} from '@/state/bookings/queries/services/services'
import {whileSignedIn} from '@/state/cache/toggle'
import {useBookingPaymentSheet} from '@/state/orders/checkout/card-payment'
import {useSession} from '@/state/session'
import {navigate} from '@/state/shell/navigation/ref'
import {useTellFailure} from '@/state/shell/tell-failure'
import * as Toast from '@/state/shell/toasts'
import {nightsOf} from '@/state/stays/nights'
import {type PaidStay, paidStayOf, paidWords, type StayAsk} from '@/state/stays/paid-stay'
import {STAY_SEARCHES} from '@/state/stays/queries/keys'
import {refresh} from '@/state/trade/queries/hooks'
import {useExplainOwnStay} from './useExplainOwnStay'

interface Options {
  /** The stay that the page shows: what was paid for it earlier is known from the start. */
  stay?: Stay
  /** Somebody looks at the page. No card is asked for over another one. */
  isInFront?: boolean
  /** A paid stay was booked without the page, as the network came back. */
  onBooked?: (booking: Booking, paid: PaidStay) => void
}

const TRIES = 2
const PAUSE_MS = 3000

interface Trying {
  tries?: number
  /** Before each try, and longer each time. */
  pauseMs?: number
  book?: typeof finishPaidHold
}

/** Books what is paid for, as soon as the backend can. */
async function tryToBook(paid: PaidHold, options: Trying = {}) {
  const {tries = 1, pauseMs = 0, book = finishPaidHold} = options
  const isCurrent = whileSignedIn()
  for (let number = 1; number <= tries; number++) {
    if (pauseMs) await pause(pauseMs * number)
    if (!isCurrent()) break
    const finished = await book(paid)
    if ('booking' in finished) return {booking: finished.booking}
    if (finished.isRefused || number === tries) return {isUnpaid: finished.isUnpaid}
  }
  return {}
}

/** A row of a search doesn't tell for certain what cancelling costs, or not coming: nobody has read it there. */
const costOf = ({termsKnown, cancelHours, nonRefundable, noShowFeeCents, ...stay}: Stay) => ({
  ...stay,
  ...(termsKnown && {
    cancellationWindowHours: cancelHours,
    nonRefundableDeposit: nonRefundable,
    noShowFeeCents,
  }),
})

/** Holds the nights of a stay, has them paid where that is due, and books them. */
export function useBookStay({stay: shown, isInFront = true, onBooked}: Options = {}) {
  const {t, i18n} = useLingui()
  const say = (message: MessageDescriptor) => i18n._(message)
  const queryClient = useQueryClient()
  const {hasSession, currentAccount} = useSession()
  const {mutateAsync: createHold} = useCreateHoldMutation()
  const {mutateAsync: deleteHold} = useDeleteHoldMutation()
  const {checkoutBooking, finishBooking} = useBookingPaymentSheet({isInFront})
  const explainOwn = useExplainOwnStay()
  const [trouble, setTrouble] = useState<string>()
  const [asked, setAsked] = useState<string>()
  const serviceId = shown?.id ?? asked
  const busy = useIsOnItsWay(`booking ${serviceId}`)
  const kept = usePaidHold({serviceId})
  const hold = kept?.askedBackAt ? undefined : kept
  const isSeen = useRef(isInFront)
  useEffect(() => {
    isSeen.current = isInFront
    return () => {
      isSeen.current = false
    }
  }, [isInFront])
  useBookedMeanwhile({serviceId}, (booked, booking) => {
    if (!busy) onBooked?.(booking, paidStayOf(booked))
  })
  const {isHere, isInSight, fail} = useTellFailure(
    words => {
      setTrouble(words)
      // The page stands, behind another tab of it.
      if (!isSeen.current) Toast.show(words, {type: 'warning'})
    },
    shown && {
      title: shown.title,
      open: () => navigate('BookService', {serviceId: shown.id}),
    },
  )
  const leftWords = t`You left before it was booked. Nothing has been booked.`

  /** One at a time, whatever is pressed meanwhile. */
  async function run(id: string, act: () => Promise<Booking | undefined>) {
    const booking = await asOne(`booking ${id}`, act)
    if (booking) void queryClient.invalidateQueries({queryKey: STAY_SEARCHES})
    return booking
  }

  async function bookPaid(paid: PaidHold, options?: Trying) {
    if (paid.isRefused) {
      // There stands how to get the money back.
      navigate('BookService', {serviceId: paid.serviceId})
      return undefined
    }
    setTrouble(paidWords(say, paid, true))
    const {booking, isUnpaid} = await tryToBook(paid, options)
    // What is still paid for says the rest by itself.
    setTrouble(undefined)
    if (isUnpaid) fail(null, t`Nothing was paid, and nothing was booked.`)
    return booking
  }

  async function holdAndBook(stay: Stay, ask: StayAsk) {
    setTrouble(undefined)
    const {customerNote, timezone, terms, hold: wanted, booking: bookingOf} = nightsOf(stay, ask)
    const isCurrent = whileSignedIn()
    let held: string | undefined
    const release = (): undefined => {
      if (held) void deleteHold(held).catch(() => {})
      held = undefined
    }
    try {
      const service = await fetchService(queryClient, stay.id)
      if (!costsTheSame(costOf(stay), costOf(stayFromService(service, service)))) {
        fail(null, t`The seller has changed the offer. Nothing has been booked yet.`)
        return undefined
      }
      keepBookedService(queryClient, service)
      const {id: holdId} = await createHold(wanted)
      held = holdId
      const input = bookingOf(holdId)
      if (stay.paymentMode === 'on_arrival') {
        const booking = await bookFreeHold({...input, extras: terms})
        // Without an answer the hold stays, and the page says so while it stands.
        if (booking) invalidateBookingsScope(queryClient)
        else if (!isHere()) fail(null, say(NOT_HEARD))
        return booking
      }
      if (!isSeen.current) {
        fail(null, leftWords)
        return release()
      }
      const extras = {...terms, note: customerNote}
      registerBookingExtras(holdId, extras)
      const {success, booking, error} = await checkoutBooking({
        holdId,
        serviceName: stay.title,
        serviceId: stay.id,
        timezone,
        ...(customerNote && {customerNote}),
      })
      if (success && booking) return booking
      // Whatever was paid is among the paid times of whoever has left.
      if (!isCurrent()) return undefined
      if (error === 'finalize_failed') {
        held = undefined
        keepPaidHold({...input, extras})
        const paid = paidHoldOf({serviceId: stay.id}) ?? {...input, extras}
        return await bookPaid(paid, {tries: TRIES, pauseMs: PAUSE_MS})
      }
      clearBookingExtras(holdId)
      // A notice has told the rest already, wherever its buyer is.
      if (error !== 'cancelled') setTrouble(error || t`The payment did not go through.`)
      else if (!isInSight() || !isSeen.current) fail(null, leftWords)
      return release()
    } catch (error) {
      fail(error, bookingTroubleWords(say, error))
      // Others may have been faster: what still shows as free is looked up again. Without an answer the nights may be held
      // already, for this buyer: the next try gets that hold.
      if (isRefusal(error)) void refresh(queryClient, [FREE_TIMES, STAY_SEARCHES])
      return release()
    }
  }

  const isOwn = ({sellerDid}: Stay) => hasSession && currentAccount?.did === sellerDid
  const finish = (paid: PaidHold) =>
    run(paid.serviceId, () => bookPaid(paid, {book: finishBooking}))

  return {
    busy,
    trouble: trouble ?? (hold && paidWords(say, hold)),
    paid: hold && paidStayOf(hold),
    isOwn,
    explainOwn,
    clearTrouble: () => setTrouble(undefined),
    /** Resolves to nothing when nothing was booked; `trouble` then tells why. */
    async book(stay: Stay, ask: StayAsk): Promise<Booking | undefined> {
      if (busy) return undefined
      if (!hasSession) {
        setTrouble(t`Sign in to book.`)
        return undefined
      }
      if (isOwn(stay)) {
        setTrouble(undefined)
        void explainOwn(stay)
        return undefined
      }
      setAsked(stay.id)
      const paid = paidHoldOf({serviceId: stay.id})
      if (paid) return finish(paid)
      if (!(ask.from && ask.to && ask.from < ask.to)) {
        setTrouble(t`Choose the first night and the day you leave.`)
        return undefined
      }
      return run(stay.id, () => holdAndBook(stay, ask))
    },
    /** Tries once more to book what is paid for. */
    confirmPaid: async () => (hold ? finish(hold) : undefined),
  }
}
