import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {useNavigation} from '@react-navigation/native'
import {useQueryClient} from '@tanstack/react-query'
import {useOnce} from '@/base/useOnce'
import type {ServiceArchetype} from '@/lib/bookings/api/archetype'
import {type AvailabilitySlot, hasRoomFor, isFreeAt} from '@/lib/bookings/api/availability'
import {isTooFar} from '@/lib/bookings/api/bookings'
import {clearBookingExtras, registerBookingExtras} from '@/lib/bookings/api/holds'
import type {Booking} from '@/lib/bookings/api/record'
import type {Resource} from '@/lib/bookings/api/resources/resources'
import type {Service} from '@/lib/bookings/api/services/record'
import {buildExtras, type Draft} from '@/lib/bookings/booking-draft'
import {costsTheSame} from '@/lib/bookings/cost'
import {isRefusal} from '@/lib/bookings/made'
import {coveredDays} from '@/lib/bookings/month'
import {madeWords} from '@/lib/bookings/words'
import {dateFromKey, shiftKey} from '@/lib/days'
import {bookingTroubleWords} from '@/lib/money/payment-words'
import {toE164} from '@/lib/strings/phone-number'
import {type PaidHold, useBookedMeanwhile, usePaidHold} from '@/state/bookings/paid-holds'
import {useCreateHoldMutation, useDeleteHoldMutation} from '@/state/bookings/queries/bookings'
import {FREE_TIMES} from '@/state/bookings/queries/services/keys'
import {fetchService, keepBookedService} from '@/state/bookings/queries/services/services'
import {forgetTypedBooking} from '@/state/bookings/typed'
import {useBookingPaymentSheet} from '@/state/orders/checkout/card-payment'
import {navigate} from '@/state/shell/navigation/ref'
import {useTellFailure} from '@/state/shell/tell-failure'
import * as Toast from '@/state/shell/toasts'
import {refresh} from '@/state/trade/queries/hooks'

interface Options {
  service: Service
  /** Of the place where it happens. */
  timeZone: string
  archetype: ServiceArchetype
  draft: Draft
  /** Takes back what can't be had any more. */
  change: (change: Partial<Draft>) => void
  onBooked: (booking: Booking) => void
}

/** Keeps a time for the buyer, has it paid, and books it: one at a time, and never twice. */
export function useBooking({service, timeZone, archetype, draft, change, onBooked}: Options) {
  const {t, i18n} = useLingui()
  const translate = i18n._.bind(i18n)
  const navigation = useNavigation()
  const queryClient = useQueryClient()
  const {isBusy, once} = useOnce({of: `booking ${service.id}`})
  const {mutateAsync: createHold} = useCreateHoldMutation()
  const {mutate: deleteHold} = useDeleteHoldMutation()
  const paidHold = usePaidHold({serviceId: service.id})
  const {id: serviceId, title} = service
  const {isHere, isInSight, fail} = useTellFailure(words => Toast.show(words, {type: 'warning'}), {
    title,
    open: () => navigate('BookService', {serviceId}),
  })
  const booked = (booking: Booking) => {
    keepBookedService(queryClient, service)
    if (isHere()) onBooked(booking)
    else Toast.show(translate(madeWords({...booking, serviceTitle: title})), {type: 'success'})
    forgetTypedBooking(service.id)
  }
  useBookedMeanwhile({serviceId: service.id}, (_, booking) => booked(booking))
  const {checkoutBooking, finishBooking} = useBookingPaymentSheet({onSuccess: booked})

  const warn = (words: string) => fail(null, words)
  const leftWords = t`You left before it was booked. Nothing has been booked.`
  /** Somebody else was faster: the rest of what was entered stays. */
  const choose = (words: string) => {
    warn(words)
    change({slot: undefined, from: undefined, to: undefined})
    void refresh(queryClient, [FREE_TIMES])
  }

  const finish = async (hold: PaidHold) => {
    const outcome = await finishBooking(hold)
    if ('booking' in outcome) return
    if (outcome.isUnpaid) {
      return hold.isFree
        ? choose(bookingTroubleWords(translate, outcome.error))
        : warn(t`No money was taken. You can book again.`)
    }
    // The page says how it stands.
    if (outcome.error && !outcome.isRefused) warn(bookingTroubleWords(translate, outcome.error))
  }

  const holdAndCheckout = async (startsAt: string, endsAt: string, resourceIds: string[]) => {
    const extras = buildExtras(draft, archetype)
    const {partySize, address, bookingUnit, dateFrom, dateTo} = extras
    let holdId: string | undefined
    const giveBack = (id: string) => {
      clearBookingExtras(id)
      deleteHold(id)
    }
    try {
      if (!costsTheSame(service, await fetchService(queryClient, service.id))) {
        return warn(t`The seller has changed the offer. Nothing has been booked yet.`)
      }
      const hold = await createHold({
        serviceId: service.id,
        startsAt,
        endsAt,
        resourceIds,
        customerName: draft.name.trim(),
        customerEmail: draft.email.trim(),
        customerPhone: toE164(draft.phone) ?? undefined,
        partySize,
        bookingUnit,
        dateFrom,
        dateTo,
        address,
      })
      holdId = hold.id
      // The payment must not begin over another page.
      if (!isHere() || !navigation.isFocused()) {
        giveBack(holdId)
        return warn(leftWords)
      }
      registerBookingExtras(holdId, extras)
      const {success, error} = await checkoutBooking({
        holdId,
        serviceId: service.id,
        startsAt,
        endsAt,
        resourceIds,
        serviceName: service.title,
        customerNote: extras.note ?? undefined,
        timezone: timeZone,
      })
      // What may be paid or booked stays among the paid times.
      if (!success && error !== 'finalize_failed') giveBack(holdId)
      if (error === 'cancelled' && !isInSight()) warn(leftWords)
    } catch (error) {
      fail(error, bookingTroubleWords(translate, error))
      if (holdId) return giveBack(holdId)
      // Without an answer the time may be held already, for this buyer: the next try gets that hold.
      if (!isRefusal(error) || isTooFar(error)) return
      change({slot: undefined, from: undefined, to: undefined})
      void refresh(queryClient, [FREE_TIMES])
    }
  }

  /** Looks the chosen time up once more: it may have gone since it was shown. */
  const onConfirmBooking = (slots: AvailabilitySlot[] | undefined, resources: Resource[]) =>
    once(async () => {
      const {slot: picked, people, resourceId} = draft
      const slot = slots?.find(({startsAt}) => startsAt === picked)
      if (!slot)
        return choose(t`That time has been taken in the meantime. Please choose another one.`)
      const {capacityRemaining: left = 0, availableResourceIds: free = []} = slot
      if (!hasRoomFor(slot, people)) {
        return choose(
          t`${plural(left, {
            one: 'Only one place is left at that time.',
            other: 'Only # places are left at that time.',
          })}`,
        )
      }
      if (resourceId && !isFreeAt(slot, resourceId)) {
        const name = resources.find(({id}) => id === resourceId)?.name
        return choose(
          name ? t`${name} isn’t free at that time.` : t`This choice isn’t free at that time.`,
        )
      }
      const chosen = resourceId ? [resourceId] : free.slice(0, 1)
      await holdAndCheckout(slot.startsAt, slot.endsAt, chosen)
    })

  const onConfirmStay = (isFull: (day: string) => boolean) =>
    once(async () => {
      const {from, to, resourceId} = draft
      const {bookingUnit: unit} = archetype
      if (!from || !to || unit === 'slot') return warn(t`Please choose the dates.`)
      if (coveredDays(unit, from, to).some(isFull)) {
        change({from: undefined, to: undefined})
        return warn(t`Some of these dates have been taken in the meantime.`)
      }
      const end = unit === 'night' ? to : shiftKey(to, 1)
      await holdAndCheckout(
        dateFromKey(from).toISOString(),
        dateFromKey(end).toISOString(),
        resourceId ? [resourceId] : [],
      )
    })

  return {
    isBusy,
    /** What was paid for already: it is booked without another payment. */
    paidHold,
    onFinish: () => paidHold && once(() => finish(paidHold)),
    onConfirmBooking,
    onConfirmStay,
  }
}
