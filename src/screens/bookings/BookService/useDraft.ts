import {useEffect, useEffectEvent, useRef, useState} from 'react'
import {Dimensions, type LayoutChangeEvent, type ScrollViewInstance} from 'react-native'
import type {BookingUnit} from '@/lib/bookings/api/record'
import {type Draft, EMPTY_DRAFT, type Errors, onDay, type Wrong} from '@/lib/bookings/booking-draft'
import {sanitizeDisplayName} from '@/lib/strings/display-names'
import {isPhoneAccountEmail, phoneOfAccount, phoneStart} from '@/lib/strings/phone-number'
import {typeBooking, useTypedBooking} from '@/state/bookings/typed'
import {useGeolocation} from '@/state/device/geolocation'
import {useCurrentAccountProfile} from '@/state/people/useCurrentAccountProfile'
import {useSession} from '@/state/session'

/** What the account tells of its owner. The e-mail of a phone account reaches nobody. */
function useAccountContact(): Pick<Draft, 'name' | 'email' | 'phone'> {
  const profile = useCurrentAccountProfile()
  const email = useSession().currentAccount?.email
  const {countryCode} = useGeolocation()
  return {
    name: sanitizeDisplayName(profile?.displayName ?? ''),
    email: isPhoneAccountEmail(email) ? '' : (email ?? ''),
    phone: phoneOfAccount(email) ?? phoneStart(countryCode),
  }
}

/**
 * What was entered so far, also when the page was left, or the app ended over it. A field that nobody has
 * touched holds what the account tells. Whoever comes for another day finds that day.
 */
export function useDraft(serviceId: string, unit: BookingUnit, day: string | undefined) {
  const entered: Partial<Draft> | undefined = useTypedBooking(serviceId)
  const change = (next: Partial<Draft>) => typeBooking(serviceId, next)
  const begin = useEffectEvent(() => {
    const asked = day && onDay(entered, unit, day)
    if (asked) change(asked)
  })
  useEffect(() => begin(), [day, serviceId])
  const draft: Draft = {...EMPTY_DRAFT, ...useAccountContact(), ...entered}
  return {draft, change}
}

/** Where each field is: the page scrolls to the first that is wrong. */
const PLACES: Record<Wrong, string> = {
  description: 'description',
  time: 'time',
  name: 'contact',
  email: 'contact',
  phone: 'contact',
  address: 'address',
}

const SHORT = 760

export function useErrors() {
  const [errors, setErrors] = useState<Errors>({})
  const page = useRef<ScrollViewInstance>(null)
  const places = useRef<Record<string, number>>({})
  const awaited = useRef<string>(undefined)
  const goTo = (place: string) =>
    page.current?.scrollTo({y: Math.max(0, (places.current[place] ?? 0) - 12), animated: true})
  const at = (place: string) => (event: LayoutChangeEvent) => {
    places.current[place] = event.nativeEvent.layout.y
    if (awaited.current !== place) return
    awaited.current = undefined
    goTo(place)
  }
  /** Goes to a part of the page that is only being added. */
  const awaitPart = (place: string) => {
    awaited.current = place
  }
  /** Whether nothing is wrong. */
  const tell = (found: Errors) => {
    setErrors(found)
    const wrong = Object.keys(found) as Wrong[]
    const tops = wrong.map(field => places.current[PLACES[field]] ?? 0)
    if (wrong.length)
      page.current?.scrollTo({y: Math.max(0, Math.min(...tops) - 12), animated: true})
    return !wrong.length
  }
  /** What is wrong with a field is forgotten as soon as somebody mends it. */
  const forget = (fields: string[]) =>
    setErrors(now =>
      fields.some(field => field in now)
        ? (Object.fromEntries(
            Object.entries(now).filter(([field]) => !fields.includes(field)),
          ) as Errors)
        : now,
    )
  /** On a short screen the times of a day would open below its edge. */
  const reveal = (place: string) => {
    if (Dimensions.get('window').height > SHORT) return
    goTo(place)
  }
  return {errors, tell, forget, reveal, awaitPart, page, at}
}
