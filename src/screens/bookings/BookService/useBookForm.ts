import {msg} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {useIsFocused} from '@react-navigation/native'
import {useState} from 'react'
import {useNamed} from '@/components/kit/named'
import * as Toast from '@/components/Toast'
import {isByQuoteOnly, readServiceArchetype} from '@/lib/bookings/api/archetype'
import type {Resource} from '@/lib/bookings/api/resources/resources'
import type {Service} from '@/lib/bookings/api/services/record'
import {
  choiceOf,
  type Draft,
  type Errors,
  isPerson,
  validateContact,
  validateDetails,
} from '@/lib/bookings/booking-draft'
import {daysBetween, localDateKey} from '@/lib/days'
import {announce} from '@/platform/accessibility'
import {useIsPicking} from '@/platform/picking'
import {type BookingConfirmation, confirmationOf} from '@/state/bookings/confirmation'
import {useAvailabilityQuery} from '@/state/bookings/queries/services/availability'
import {usePlaceZone} from '@/state/bookings/queries/services/place-zone'
import {useResourcesForServiceQuery} from '@/state/bookings/queries/services/resources'
import {useBooking} from '@/state/bookings/useBooking'
import {useFreeDays} from '@/state/bookings/useFreeDays'
import {useQuoteAsk} from '@/state/bookings/useQuoteAsk'
import {useRequireAuth, useSession} from '@/state/session'
import {useDraft, useErrors} from './useDraft'

const NOBODY: Resource[] = []

/** What is entered to book a service, and the two ways to send it: as a booking, or to ask for a price. */
export function useBookForm(service: Service, date: string | undefined) {
  const {t} = useLingui()
  const named = useNamed()
  const {id: serviceId, sellerDid} = service
  const archetype = readServiceArchetype(service)
  const {bookingUnit: unit} = archetype
  const [isQuote, setQuote] = useState(() => isByQuoteOnly(service))
  const [confirmation, setConfirmation] = useState<BookingConfirmation>()

  const isAhead = !!date && daysBetween(localDateKey(new Date()), date) >= 0
  const {draft: typed, change: enter} = useDraft(serviceId, unit, isAhead ? date : undefined)
  const {data: found} = useResourcesForServiceQuery(serviceId)
  const resources = found ?? NOBODY
  const isOffered = choiceOf(service, resources).some(({id}) => id === typed.resourceId)
  // Since it was typed, the seller can have made room for fewer, and somebody can have left.
  const draft = {
    ...typed,
    people: Math.min(typed.people, archetype.capacity),
    resourceId: !found || isOffered ? typed.resourceId : undefined,
  }
  const {errors, tell, forget, reveal, awaitPart, page, at} = useErrors()
  const change = (next: Partial<Draft>) => {
    enter(next)
    const isTime = 'slot' in next || 'from' in next || 'day' in next
    forget([...Object.keys(next), ...(isTime ? ['time'] : [])])
  }

  const zone = usePlaceZone(service, {resourceId: draft.resourceId})
  const {timeZone} = zone
  const booking = useBooking({
    service,
    timeZone,
    archetype,
    draft,
    change,
    onBooked: made => setConfirmation(confirmationOf(made, service, draft, unit)),
  })
  // While a time is held, nothing may hold up the payment, also not a form that lies below another one.
  const isFocused = useIsFocused()
  const asksForTimes = isFocused && !booking.isBusy
  const times = useAvailabilityQuery({
    serviceId,
    date: draft.day,
    tz: timeZone,
    enabled: asksForTimes && unit === 'slot',
  })
  const days = useFreeDays({
    serviceId,
    resourceId: draft.resourceId,
    enabled: asksForTimes && unit !== 'slot',
  })
  const thing = t({message: 'What', context: 'The room or the thing that was booked'})
  const wanted = resources.find(({id}) => id === draft.resourceId)
  const quote = useQuoteAsk({
    service,
    wish: wanted && named(isPerson(wanted) ? t`With` : thing, wanted.name),
    timeZone,
    archetype,
    draft,
    setPhotos: photos => enter({photos}),
  })
  const isSending = booking.isBusy || quote.isAsking
  const isPicking = useIsPicking()
  const requireAuth = useRequireAuth()
  const did = useSession().currentAccount?.did

  const problems = (): Errors => ({
    ...validateContact(draft),
    ...validateDetails(draft, archetype),
  })
  const hasDates = !!draft.from && !!draft.to
  const validateBeforeBooking = () => {
    const hasTime = unit === 'slot' ? draft.slot : hasDates
    const time = unit === 'slot' ? msg`Choose a time.` : msg`Choose the dates.`
    return tell({...(!hasTime && {time}), ...problems()})
  }
  const book = () => {
    if (!validateBeforeBooking()) return
    const free = unit === 'slot' ? times : days
    if (!free.data) {
      void free.refetch({cancelRefetch: false})
      return Toast.show(t`The free times aren’t there yet. Please try again in a moment.`)
    }
    if (unit === 'slot') booking.onConfirmBooking(times.data, resources)
    else booking.onConfirmStay(days.isFull)
  }
  const ask = () => {
    if (did === sellerDid) {
      return Toast.show(t`This is your own service: others can ask you for a price.`)
    }
    const description = !draft.description.trim() && msg`Write what you need.`
    // Nobody can book a price for days that nobody has named.
    const time = unit !== 'slot' && !hasDates && msg`Choose the dates.`
    if (tell({...(description && {description}), ...(time && {time}), ...problems()})) {
      quote.onRequestQuote()
    }
  }
  return {
    service,
    archetype,
    draft,
    errors,
    change,
    reveal,
    page,
    at,
    resources,
    times,
    zone,
    days,
    asksForTimes,
    isQuote,
    /** What is asked first then stands far above the button. */
    setQuote(isAsked: boolean) {
      setQuote(isAsked)
      if (!isAsked) return
      awaitPart('description')
      announce(t`What do you need?`)
    },
    confirmation,
    paidHold: booking.paidHold,
    request: quote.request,
    isSending,
    isBusy: isSending || isPicking,
    send: () =>
      booking.paidHold && !booking.paidHold.askedBackAt
        ? booking.onFinish()
        : requireAuth(() => (isQuote ? ask() : book())),
  }
}

export type Form = ReturnType<typeof useBookForm>
