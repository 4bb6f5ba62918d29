import {useLingui} from '@lingui/react/macro'
import {useNavigation} from '@react-navigation/native'
import {type QueryClient, useQueryClient} from '@tanstack/react-query'
import {useState} from 'react'
import {useIsHere} from '@/base/useIsHere'
import {useOnce} from '@/base/useOnce'
import {backendDate} from '@/lib/api/mirvak/clock'
import {isTimeTaken} from '@/lib/bookings/api/bookings'
import {clearBookingExtras, registerBookingExtras} from '@/lib/bookings/api/holds'
import type {Service} from '@/lib/bookings/api/services/record'
import {costsTheSame} from '@/lib/bookings/cost'
import {askPlaceZone} from '@/lib/bookings/place-zone'
import {cleanError} from '@/lib/errors/texts'
import {getQuoteRequest, type QuoteRequest} from '@/lib/quotes/api/quotes'
import {isTooLate, stayOf} from '@/lib/quotes/offer'
import {settleWithin} from '@/platform/settle'
import {keepPaidHold, type PaidHold, paidHoldOf} from '@/state/bookings/paid-holds'
import {useDeleteHoldMutation} from '@/state/bookings/queries/bookings'
import {QK} from '@/state/bookings/queries/services/keys'
import {fetchService, keepBookedService} from '@/state/bookings/queries/services/services'
import {whileSignedIn} from '@/state/cache/toggle'
import {useBookingPaymentSheet} from '@/state/orders/checkout/card-payment'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useAcceptQuoteMutation, useQuoteRequestsQuery} from '@/state/quotes/queries/quotes'
import {useIsInSight} from '@/state/shell/in-sight'
import type {ScreenNavigation} from '@/state/shell/navigation/params'
import * as Toast from '@/state/shell/toasts'

const dayIn = (request: QuoteRequest, name: 'date_from' | 'date_to') => {
  const day = request.details?.[name]
  return typeof day === 'string' && day ? day : undefined
}

/** What the buyer has seen, and says yes to. */
const termsOf = ({quote, proposedAt}: QuoteRequest) =>
  JSON.stringify([quote?.amountCents, quote?.currency, proposedAt])

export const offerOf = (request: QuoteRequest) => `${request.id} ${termsOf(request)}`

/** A time can be lost to somebody else, or have passed, while its price stands. */
export type LostTime = 'taken' | 'passed'

/** The service says how much of the price is due at once, and can say otherwise by now. */
async function isDueAsSeen(queryClient: QueryClient, {serviceId, quote}: QuoteRequest) {
  const seen = queryClient.getQueryData<Service>(QK.services.detail(serviceId))
  // One that is gone changes nothing of what was agreed.
  const now = await fetchService(queryClient, serviceId).catch(() => undefined)
  if (now) keepBookedService(queryClient, now)
  const price = (quote?.amountCents ?? 0) / 100
  return !seen || !now || costsTheSame({...seen, price}, {...now, price})
}

/** The buyer has been waiting already. */
const LOOKS_FOR_MS = 4000

/** Takes a seller's price: what needs no card is booked at once, for the rest the payment begins. */
export function useAccept() {
  const {t} = useLingui()
  const playHaptic = useHaptics()
  const queryClient = useQueryClient()
  const navigation = useNavigation<ScreenNavigation>()
  const isMounted = useIsHere()
  const isHere = () => isMounted() && navigation.isFocused()
  const isInSight = useIsHere(useIsInSight())
  const {isBusy, once} = useOnce()
  const accept = useAcceptQuoteMutation()
  const release = useDeleteHoldMutation()
  const {checkoutBooking, finishBooking} = useBookingPaymentSheet()
  const {refetch} = useQuoteRequestsQuery({role: 'customer'})
  const [lost, setLost] = useState<Readonly<Record<string, LostTime>>>({})

  /** The card leads on to another time. Whoever has left the page only hears of it. */
  const tellLost = (request: QuoteRequest, why: LostTime) => {
    setLost(before => ({...before, [offerOf(request)]: why}))
    if (isInSight()) return
    const words = {
      // No seller changes the days of a stay.
      taken: stayOf(request)
        ? t`These days are taken. Choose other ones.`
        : t`This time is taken. Ask the seller for another one.`,
      passed: t`This time has passed. Ask the seller for another one.`,
    }
    Toast.show(words[why], {type: 'warning'})
  }

  const tellBooked = (bookingId: string) => {
    Toast.show(t`It is booked`, {type: 'success'})
    if (isInSight()) navigation.navigate('MyBookingDetail', {bookingId})
  }

  /** What is paid for is never paid again. */
  const finish = async (hold: PaidHold) => {
    const finished = await finishBooking(hold)
    if ('booking' in finished) return tellBooked(finished.booking.id)
    if (finished.isUnpaid) return Toast.show(t`Nothing was paid. The price still stands.`)
    // The request says how it stands.
    if (finished.error) Toast.showError(finished.error, cleanError(finished.error))
  }

  const take = async (request: QuoteRequest) => {
    playHaptic('Light')
    const {id, serviceId, serviceTitle} = request
    const dateFrom = dayIn(request, 'date_from')
    const dateTo = dayIn(request, 'date_to')
    const isCurrent = whileSignedIn()
    let unused: string | undefined
    try {
      const paid = paidHoldOf({quoteRequestId: id})
      if (paid) return await finish(paid)
      const [now, timezone, isDue] = await Promise.all([
        getQuoteRequest(id),
        askPlaceZone(serviceId),
        isDueAsSeen(queryClient, request),
      ])
      // The seller may have named another price while the page was open.
      if (termsOf(now) !== termsOf(request) || !isDue) {
        return Toast.show(t`The seller has changed the offer. Nothing has been booked yet.`, {
          type: 'warning',
        })
      }
      if (isTooLate(request)) return tellLost(request, 'passed')
      const answer = await accept.mutateAsync({id, input: {timezone, dateFrom, dateTo}})
      if (answer.booking) return tellBooked(answer.booking.id)
      const {holdId, requiresPayment} = answer
      if (!requiresPayment || !holdId) {
        return Toast.show(t`You have accepted the price`, {type: 'success'})
      }
      unused = holdId
      // What was told for the price is told of the visit, too: where to come, for what.
      const {address, details, description: note} = now
      registerBookingExtras(holdId, {address, details, note})
      // Nobody pays on a page that they have left.
      if (!isHere()) return Toast.show(t`Nothing was paid. The price still stands.`)
      const {startsAt = null, endsAt = null} = answer
      const held = {
        holdId,
        serviceId,
        timezone,
        quoteRequestId: id,
        heldAt: backendDate(),
        ...(startsAt && {startsAt}),
        ...(endsAt && {endsAt}),
      }
      const result = await checkoutBooking({...held, serviceName: serviceTitle || t`Booking`})
      if (result.success && result.booking?.id) {
        unused = undefined
        tellBooked(result.booking.id)
      } else if (result.error === 'finalize_failed') {
        unused = undefined
        if (isCurrent()) keepPaidHold({...held, dateFrom, dateTo})
      } else if (result.error === 'cancelled') {
        Toast.show(t`Nothing was paid. The price still stands.`)
      }
    } catch (error) {
      // The answer may be lost, and the time booked: from then on it is taken by their own booking.
      const {bookingId} = (await settleWithin(LOOKS_FOR_MS, getQuoteRequest(id), null)) ?? {}
      if (bookingId) return tellBooked(bookingId)
      if (isTimeTaken(error)) return tellLost(request, 'taken')
      Toast.showError(error, cleanError(error) || t`That did not work. Please try again.`)
    } finally {
      if (unused) {
        clearBookingExtras(unused)
        release.mutate(unused)
      }
      void refetch()
    }
  }
  return {
    isPaying: isBusy,
    onAccept: (request: QuoteRequest) => once(() => take(request)),
    /** By `offerOf`: another time that the seller proposes is another offer. */
    lost,
    /** It may be free again. */
    forgetLost: () => setLost({}),
  }
}
