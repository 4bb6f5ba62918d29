import {useEffect, useEffectEvent} from 'react'
import {date, flag, id, list, row} from '@/atproto/lexicon/read'
import {createOnceEach} from '@/base/once'
import {createStore} from '@/base/store'
import {DAY} from '@/base/time'
import {prepareBookingPayment} from '@/lib/bookings/api/bookings'
import {
  type BookingExtras,
  readBookingExtras,
  registerBookingExtras,
} from '@/lib/bookings/api/holds'
import type {Booking} from '@/lib/bookings/api/record'
import {
  bookOnHold,
  findMade,
  type HeldBooking,
  isRefusal,
  isUnheard,
  readHeldBooking,
} from '@/lib/bookings/made'
import {SUPPORT_EMAIL} from '@/lib/links/hosts'
import {logger} from '@/logger'
import {
  BOOKINGS_SCOPE,
  beginsPaying,
  releaseHold,
  takeLostHold,
} from '@/state/bookings/queries/bookings'
import {FREE_TIMES} from '@/state/bookings/queries/services/keys'
import {emitUnheard, hearOfPayment} from '@/state/money/cards/news'
import {queryClient} from '@/state/queries/client'
import {quoteKeys} from '@/state/quotes/queries/quotes'
import {currentAccount, GUEST, ownerNow} from '@/state/session/current-account'
import {refresh} from '@/state/trade/queries/hooks'
import {account, useStorage} from '@/storage'
import {forgetTypedBooking} from './typed'

/**
 * Times that are paid for and not booked yet. They are kept on the phone with all that the buyer entered,
 * so that nobody pays or books twice, also after the app was closed.
 */
export interface PaidHold extends HeldBooking {
  quoteRequestId?: string
  extras?: BookingExtras
  /** The card sheet was open for it, and nobody knows yet whether it was paid. The backend does. */
  isUnsure?: boolean
  /** Nothing is due for it now: nobody knows yet whether it was booked. */
  isFree?: boolean
  /** The backend books nothing on it any more. */
  isRefused?: boolean
  /** When its buyer last went to write for the money. Nothing stands in the way of a new booking then. */
  askedBackAt?: string
}

const readPaidHold = row<PaidHold>({
  ...readHeldBooking.fields,
  quoteRequestId: id,
  extras: readBookingExtras,
  isUnsure: flag,
  isFree: flag,
  isRefused: flag,
  askedBackAt: date,
})

/** What was paid for: a quote, else the service itself. */
interface PaidFor {
  serviceId?: string
  quoteRequestId?: string
}

const pathOf = (did: string) => [did, 'paidHolds']
const holdsOf = (owner: string) => account.get(pathOf(owner), list(readPaidHold)) ?? []

function change(owner: string, next: (holds: PaidHold[]) => PaidHold[]) {
  const holds = next(holdsOf(owner))
  account.set(pathOf(owner), holds.length ? holds : undefined)
}

const isFor = (hold: PaidHold, {serviceId, quoteRequestId}: PaidFor) =>
  quoteRequestId
    ? hold.quoteRequestId === quoteRequestId
    : !hold.quoteRequestId && hold.serviceId === serviceId

const without = (holds: PaidHold[], id: string) => holds.filter(({holdId}) => holdId !== id)

function keep(owner: string, hold: PaidHold) {
  change(owner, holds => {
    const before = holds.find(({holdId}) => holdId === hold.holdId)
    return [...without(holds, hold.holdId), {...before, ...hold}]
  })
}

/** Adds what a page knows of a hold whose payment went through and whose booking failed. */
export function keepPaidHold(hold: PaidHold) {
  keep(ownerNow(), hold)
  beginsPaying()
}

/** Whoever pays them is still at it: no page shows them as open, and nobody else books them. */
const paying = createStore<readonly string[]>([])
const settled = (holds: PaidHold[], busy = paying.get()) =>
  holds.filter(({holdId}) => !busy.includes(holdId))

/**
 * Notes a hold before its card sheet opens: the phone may end the app while people pay. Whatever comes of
 * it, `end` is called last.
 */
export function beginPaying(hold: PaidHold) {
  const owner = ownerNow()
  const {holdId} = hold
  paying.set(busy => [...busy, holdId])
  keep(owner, {...hold, isUnsure: true})
  beginsPaying()
  return {
    paid: () => keep(owner, {...hold, isUnsure: undefined}),
    unpaid: () => change(owner, holds => without(holds, holdId)),
    end() {
      paying.set(busy => busy.filter(id => id !== holdId))
      if (isKeptHold(holdId)) emitUnheard()
    },
  }
}

/**
 * Books a time for which nothing is due now. Nothing comes back when its answer was lost: the time is kept
 * like a paid one then, and the next try is made on it, as a second hold would be a second booking.
 */
export async function bookFreeHold(hold: PaidHold): Promise<Booking | undefined> {
  const {extras: _, quoteRequestId: __, ...held} = hold
  const booking = beginPaying({...hold, isFree: true})
  try {
    const made = await bookOnHold(held)
    booking.unpaid()
    return made
  } catch (error) {
    if (!isRefusal(error)) return undefined
    booking.unpaid()
    throw error
  } finally {
    booking.end()
  }
}

export const paidHoldOf = (what: PaidFor): PaidHold | undefined =>
  settled(holdsOf(ownerNow())).find(hold => !hold.askedBackAt && isFor(hold, what))

export const noteAskedBack = (id: string) =>
  change(ownerNow(), holds =>
    holds.map(hold =>
      hold.holdId === id ? {...hold, askedBackAt: new Date().toISOString()} : hold,
    ),
  )

/** Whether a mail was sent, and answered, nobody knows here: so long people can write once more. */
const ASKED_BACK_MS = 42 * DAY

/** Nobody has to tell of it any more. */
const isSettled = ({isRefused, askedBackAt = ''}: PaidHold) =>
  isRefused && (!SUPPORT_EMAIL || Date.now() - Date.parse(askedBackAt) > ASKED_BACK_MS)

/** The one that is still open goes before those whose money was asked for. */
const openFirst = (holds: PaidHold[]) =>
  holds.toSorted((one, other) => Number(!!one.askedBackAt) - Number(!!other.askedBackAt))

/**
 * The paid time of a service or a quote, for the page that books it: while there is one, no payment may
 * begin. One that was refused is in nobody's way once its buyer has asked for the money, and stays for some weeks.
 */
export function usePaidHold({serviceId, quoteRequestId}: PaidFor): PaidHold | undefined {
  const owner = currentAccount.useValue(current => current?.did) ?? GUEST
  const [holds = []] = useStorage(account, pathOf(owner), list(readPaidHold))
  useEffect(
    () => () =>
      change(owner, all =>
        all.filter(hold => !isSettled(hold) || !isFor(hold, {serviceId, quoteRequestId})),
      ),
    [owner, serviceId, quoteRequestId],
  )
  return openFirst(settled(holds, paying.useValue())).find(hold =>
    isFor(hold, {serviceId, quoteRequestId}),
  )
}

/** The paid times of all quotes, by their requests, for the page that lists them. */
export function usePaidQuotes(): ReadonlyMap<string, PaidHold> {
  const owner = currentAccount.useValue(current => current?.did) ?? GUEST
  const [holds = []] = useStorage(account, pathOf(owner), list(readPaidHold))
  useEffect(
    () => () => change(owner, all => all.filter(hold => !isSettled(hold) || !hold.quoteRequestId)),
    [owner],
  )
  return new Map(
    openFirst(settled(holds, paying.useValue()))
      .toReversed()
      .flatMap(hold => (hold.quoteRequestId ? [[hold.quoteRequestId, hold]] : [])),
  )
}

/** A hold whose payment may still arrive, or has. */
export const isKeptHold = (id: string) => holdsOf(ownerNow()).some(({holdId}) => holdId === id)

type Booked = (hold: PaidHold, booking: Booking) => void
/** The pages that show a paid time as open. */
const pages = new Set<{shows: (hold: PaidHold) => boolean; tell: Booked}>()

/** For a page that shows a paid time as open: it may be booked meanwhile, when the network is back. */
export function useBookedMeanwhile({serviceId, quoteRequestId}: PaidFor, onBooked: Booked) {
  const tell = useEffectEvent(onBooked)
  useEffect(() => {
    const page = {
      shows: (hold: PaidHold) => isFor(hold, {serviceId, quoteRequestId}),
      tell: (...booked: Parameters<Booked>) => tell(...booked),
    }
    pages.add(page)
    return () => void pages.delete(page)
  }, [serviceId, quoteRequestId])
}

export type Finished =
  | {booking: Booking}
  /**
   * `isUnpaid`: it turned out that no money was taken. The hold is given back. `isAsking`: its buyer's bank may
   * still say yes.
   */
  | {isRefused: boolean; error?: unknown; isUnpaid?: boolean; isAsking?: boolean}

const once = createOnceEach<Finished>()

/** Books what is paid for. Whoever asks meanwhile gets the same answer. */
export const finishPaidHold = (hold: PaidHold): Promise<Finished> =>
  once(hold.holdId, () => finish(hold))

async function finish(given: PaidHold): Promise<Finished> {
  const owner = ownerNow()
  const kept = holdsOf(owner).find(({holdId}) => holdId === given.holdId)
  const hold = {...kept, ...given}
  const {extras, quoteRequestId: _, isRefused, isUnsure, isFree, ...held} = hold
  if (isRefused) return {isRefused, error: undefined}
  const forget = () => change(owner, holds => without(holds, hold.holdId))
  const booked = (booking: Booking) => {
    forget()
    void refresh(queryClient, [...BOOKINGS_SCOPE, quoteKeys.all])
    return {booking}
  }
  const unpaid = async (): Promise<Finished> => {
    // The backend may have booked it by itself, and know the hold no more.
    const made = await findMade(held)
    if (made) return booked(made)
    forget()
    void giveBack(hold.holdId)
    return {isRefused: true, isUnpaid: true}
  }
  if (extras) registerBookingExtras(hold.holdId, extras)
  try {
    if (!isFree) {
      const {is, error} = await hearOfHold(hold.holdId, !isUnsure)
      if (isUnsure && (is === 'unpaid' || is === 'gone')) return await unpaid()
      if (is === 'heard' || is === 'coming') keep(owner, {...hold, isUnsure: undefined})
      // Of what is paid only the booking itself tells whether the backend has heard.
      const isPaid = !isUnsure || is === 'heard' || is === 'coming'
      if (!isPaid || (error && is !== 'gone')) {
        return {isRefused: false, error, isAsking: is === 'asking'}
      }
    }
    return booked(await bookOnHold(held))
  } catch (error) {
    const isGone = isRefusal(error) && (isFree || !isUnheard(error))
    logger.error('A paid booking failed again', {safeMessage: String(error)})
    if (isGone && isFree) {
      forget()
      return {isRefused: true, error, isUnpaid: true}
    }
    if (isGone) keep(owner, {...hold, isUnsure: undefined, isRefused: true})
    return {isRefused: isGone, error: isUnheard(error) ? undefined : error}
  }
}

/** What became of the payment of a hold. */
export const hearOfHold = (holdId: string, isTaken?: boolean) =>
  hearOfPayment(() => prepareBookingPayment(holdId), isTaken)

export const giveBack = (holdId: string) =>
  releaseHold(holdId).then(
    () => refresh(queryClient, [FREE_TIMES]),
    error => logger.warn('A hold was not given back', {safeMessage: String(error)}),
  )

interface Unseen {
  onBooked?: (booking: Booking) => void
  /** It is paid for, and can't be booked any more. */
  onRefused?: (hold: PaidHold) => void
}

/** Asks about all of them. Resolves to whether some are still open. What no page shows is told. */
export async function finishPaidHolds({onBooked, onRefused}: Unseen = {}): Promise<boolean> {
  const finish = async (hold: PaidHold) => {
    const finished = await finishPaidHold(hold)
    const open = [...pages].filter(({shows}) => shows(hold))
    if (!('booking' in finished)) {
      const isLost = finished.isRefused && !finished.isUnpaid && !hold.isRefused
      if (isLost && !open.length) onRefused?.(hold)
      return !finished.isRefused
    }
    for (const {tell} of open) tell(hold, finished.booking)
    if (!open.length) onBooked?.(finished.booking)
    // The app may have ended over its form.
    if (!hold.quoteRequestId) forgetTypedBooking(hold.serviceId)
    return false
  }
  const lost = takeLostHold()
  if (lost) void giveBack(lost)
  return (await Promise.all(settled(holdsOf(ownerNow())).map(finish))).includes(true)
}
