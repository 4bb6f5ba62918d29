import type {I18n, MessageDescriptor} from '@lingui/core'
import {msg, plural} from '@lingui/core/macro'
import {money} from '@/components/trade/money'
import type {ServiceArchetype} from '@/lib/bookings/api/archetype'
import type {Service} from '@/lib/bookings/api/services/record'
import {displayDuration} from '@/lib/bookings/durations'

export interface Fact {
  key: 'time' | 'where' | 'who' | 'pay'
  text: string
  note?: string
}

interface Asked {
  service: Service | undefined
  archetype: ServiceArchetype | undefined
  /** A bed for the night. */
  isStay?: boolean
  /** The seller names a price for each job. */
  isByQuote?: boolean
  /** Where one goes for it, or how far its seller comes. */
  place?: string
}

/** What somebody wants to know before they book. */
export function factsOf(
  {service, archetype, isStay = false, isByQuote = false, place}: Asked,
  i18n: I18n,
): Fact[] {
  if (!service || !archetype) return []
  const say = (words: MessageDescriptor) => i18n._(words)
  const {durationMinutes = 0} = service
  const {confirmationMode, serviceMode, capacity, bookingUnit} = archetype
  const isByDay = bookingUnit === 'day'
  const facts: (Fact | false)[] = [
    !isStay &&
      (isByDay || durationMinutes > 0) && {
        key: 'time',
        text: isByDay ? say(msg`By the day`) : displayDuration(i18n, durationMinutes),
        note:
          confirmationMode === 'manual' ? say(msg`The seller confirms each booking`) : undefined,
      },
    {key: 'where', text: say(placeWords(serviceMode, isStay)), note: place},
    capacity > 1 && {
      key: 'who',
      text: say(
        isStay
          ? msg`${plural(capacity, {one: 'Up to # guest', other: 'Up to # guests'})}`
          : msg`${plural(capacity, {one: 'Up to # person', other: 'Up to # people'})}`,
      ),
    },
    isByQuote
      ? {key: 'pay', text: say(msg`The seller tells you the price first`)}
      : {
          key: 'pay',
          text: say(payWords(service, isStay)),
          note: termsOf(service).map(say).join(' · '),
        },
  ]
  return facts.filter(fact => fact !== false)
}

function placeWords(mode: ServiceArchetype['serviceMode'], isStay: boolean): MessageDescriptor {
  if (mode === 'remote') return msg`Online`
  if (mode === 'phone') return msg`By phone`
  if (mode === 'at_customer') return msg`At your place`
  return isStay ? msg`You stay at their place` : msg`You go to the seller`
}

function payWords(service: Service, isStay: boolean): MessageDescriptor {
  const {price, paymentMode, depositType, depositValue, currency} = service
  if (price === 0) return msg`Free`
  switch (paymentMode) {
    case 'full':
      return msg`You pay when you book`
    case 'deposit': {
      const deposit =
        depositType === 'percent' ? `${depositValue ?? 0}%` : money(depositValue ?? 0, currency)
      return msg`A deposit of ${deposit} when you book`
    }
    case 'card_hold':
      return msg`Your card is held, not charged`
    default:
      return isStay ? msg`You pay when you arrive` : msg`You pay on the day`
  }
}

type Terms = Pick<
  Service,
  'cancellationWindowHours' | 'nonRefundableDeposit' | 'noShowFeeCents' | 'currency' | 'paymentMode'
>

/** What cancelling costs, and not coming. */
export function termsOf(service: Terms): MessageDescriptor[] {
  const {cancellationWindowHours: hours = 0, noShowFeeCents = 0, paymentMode = 'deposit'} = service
  // The word stays with a service that is paid otherwise by now.
  const nonRefundableDeposit = service.nonRefundableDeposit && paymentMode === 'deposit'
  const fee = money(noShowFeeCents / 100, service.currency)
  const cancelling =
    hours <= 0
      ? msg`No free cancellation`
      : nonRefundableDeposit
        ? msg`${plural(hours, {
            one: 'Free cancellation up to an hour before, but the deposit is kept',
            other: 'Free cancellation up to # hours before, but the deposit is kept',
          })}`
        : msg`${plural(hours, {
            one: 'Free cancellation up to an hour before',
            other: 'Free cancellation up to # hours before',
          })}`
  return [cancelling, ...(noShowFeeCents > 0 ? [msg`${fee} if you don’t come`] : [])]
}
