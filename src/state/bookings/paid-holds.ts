import {useEffect} from 'react'
import {type BookingExtras, registerBookingExtras} from '@/lib/api/mirvak/bookings/holds'
import type {Booking} from '@/lib/api/mirvak/bookings/record'
import {bookOnHold, type HeldBooking, isRefusal} from '@/lib/bookings/made'
import {logger} from '@/logger'
import {BOOKINGS_SCOPE} from '@/state/queries/bookings/bookings'
import {quoteKeys} from '@/state/queries/bookings/quotes'
import {queryClient} from '@/state/queries/client'
import {refresh} from '@/state/queries/commerce/hooks'
import {currentAccount} from '@/state/session/current-account'
import {account, useStorage} from '@/storage'

/**
 * Times that are paid for and not booked yet. They are kept on the phone with all that the buyer entered,
 * so that nobody pays twice, also after the app was closed.
 */
export interface PaidHold extends HeldBooking {
  quoteRequestId?: string
  extras?: BookingExtras
  /** The backend books nothing on it any more. */
  isRefused?: boolean
}

/** What was paid for: a quote, else the service itself. */
export interface PaidFor {
  serviceId?: string
  quoteRequestId?: string
}

const pathOf = (did: string) => [did, 'paidHolds']
const did = () => currentAccount.get()?.did ?? 'pwi'
const holdsOf = (owner: string) => account.get<PaidHold[]>(pathOf(owner)) ?? []

function change(owner: string, next: (holds: PaidHold[]) => PaidHold[]) {
  const holds = next(holdsOf(owner))
  account.set(pathOf(owner), holds.length ? holds : undefined)
}

const isFor = (hold: PaidHold, {serviceId, quoteRequestId}: PaidFor) =>
  quoteRequestId
    ? hold.quoteRequestId === quoteRequestId
    : !hold.quoteRequestId && hold.serviceId === serviceId

/** Call it as soon as a payment went through and its booking failed. */
export function keepPaidHold(hold: PaidHold) {
  change(did(), holds => [...holds.filter(({holdId}) => holdId !== hold.holdId), hold])
}

export const paidHoldOf = (what: PaidFor): PaidHold | undefined =>
  holdsOf(did()).find(hold => isFor(hold, what))

/**
 * The paid time of a service or a quote, for the page that books it: while there is one, no payment may
 * begin. One that was refused stays until that page is left.
 */
export function usePaidHold({serviceId, quoteRequestId}: PaidFor): PaidHold | undefined {
  const owner = currentAccount.useValue(current => current?.did) ?? 'pwi'
  const [holds = []] = useStorage<PaidHold[]>(account, pathOf(owner))
  useEffect(
    () => () =>
      change(owner, all =>
        all.filter(hold => !hold.isRefused || !isFor(hold, {serviceId, quoteRequestId})),
      ),
    [owner, serviceId, quoteRequestId],
  )
  return holds.find(hold => isFor(hold, {serviceId, quoteRequestId}))
}

export type Finished = {booking: Booking} | {isRefused: boolean; error: unknown}

const running = new Map<string, Promise<Finished>>()

/** Books what is paid for. Whoever asks meanwhile gets the same answer. */
export function finishPaidHold(hold: PaidHold): Promise<Finished> {
  const before = running.get(hold.holdId)
  if (before) return before
  const finished = finish(hold).finally(() => running.delete(hold.holdId))
  running.set(hold.holdId, finished)
  return finished
}

async function finish(hold: PaidHold): Promise<Finished> {
  const owner = did()
  const {extras, quoteRequestId: _, isRefused, ...held} = hold
  if (isRefused) return {isRefused, error: undefined}
  if (extras) registerBookingExtras(hold.holdId, extras)
  const others = (holds: PaidHold[]) => holds.filter(({holdId}) => holdId !== hold.holdId)
  try {
    const booking = await bookOnHold(held)
    change(owner, others)
    void refresh(queryClient, [...BOOKINGS_SCOPE, quoteKeys.all])
    return {booking}
  } catch (error) {
    const isGone = isRefusal(error)
    logger.error('A paid booking failed again', {safeMessage: String(error)})
    if (isGone) change(owner, holds => [...others(holds), {...hold, isRefused: true}])
    return {isRefused: isGone, error}
  }
}

/** When the app starts, and when the network is back. */
export async function finishPaidHolds(): Promise<void> {
  await Promise.all(holdsOf(did()).map(finishPaidHold))
}
