import {createTyped} from '@/base/account-scope'
import {daysBetween, localDateKey} from '@/lib/days'
import type {DraftPhoto} from '@/lib/quotes/drafts'
import type {Coordinates} from '@/platform/location'
import {keepTyped} from '../kept-typed'

/** What somebody picked and wrote to book a service, as far as they came. The form knows the rest of it. */
interface TypedBooking {
  day?: string
  /** The start of the chosen time. */
  slot?: string
  from?: string
  to?: string
  photos?: DraftPhoto[]
  /** Where they were as they wrote it. */
  at?: Coordinates
}

const typed = createTyped<Readonly<Record<string, TypedBooking | undefined>>>(() => ({}))

const isOver = ({day, from}: TypedBooking) => {
  const begins = from ?? day
  return !!begins && daysBetween(localDateKey(new Date()), begins) < 0
}

const withoutTime = ({day: _, slot: __, from: ___, to: ____, ...entered}: TypedBooking) => entered

keepTyped('bookings', typed, {
  isWorthKeeping: ({day: _, ...entered}) => Object.values(entered).some(Boolean),
  // A photo has its own place until it is sent, which may be gone by then, and they may be elsewhere.
  pack: ({photos, at, ...entered}): TypedBooking => entered,
  unpack: (entered: TypedBooking) => (isOver(entered) ? withoutTime(entered) : entered),
})

export const useTypedBooking = (serviceId: string) => typed.useValue(all => all[serviceId])

export const typeBooking = (serviceId: string, part: TypedBooking) =>
  typed.set(all => ({...all, [serviceId]: {...all[serviceId], ...part}}))

/** For a service that is booked, or asked for. */
export const forgetTypedBooking = (serviceId: string) =>
  typed.set(({[serviceId]: _, ...others}) => others)
