import {i18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {type QueryClient, useQueryClient} from '@tanstack/react-query'
import {useState} from 'react'
import {text} from '@/atproto/lexicon/read'
import {registerAccountReset} from '@/base/account-scope'
import {MINUTE} from '@/base/time'
import {MirvakApiError} from '@/lib/api/mirvak/client'
import {backendDate, backendNow} from '@/lib/api/mirvak/clock'
import {createKeyed} from '@/lib/api/mirvak/request'
import {retry} from '@/lib/async/retry'
import {
  type BookingFilters,
  type BookingInput,
  cancelBooking,
  chargeBookingBalance,
  completeBooking,
  confirmBooking,
  createBooking,
  createWalkInBooking,
  getBooking,
  getBookingActionCounts,
  listBookings,
  markNoShow,
  rescheduleBooking,
  type WalkInInput,
} from '@/lib/bookings/api/bookings'
import {createHold, deleteHold, type HoldInput} from '@/lib/bookings/api/holds'
import type {Booking} from '@/lib/bookings/api/record'
import {isOpenForBuyer} from '@/lib/bookings/cancellation'
import {isPaid} from '@/lib/bookings/due'
import {findMoved, findWalkIn} from '@/lib/bookings/made'
import {AbortError, kindOf} from '@/lib/errors/kinds'
import {FREE_TIMES, QK} from '@/state/bookings/queries/services/keys'
import {whileSignedIn} from '@/state/cache/toggle'
import {keepIntent, lostIntentOf} from '@/state/kept-intents'
import {STALE} from '@/state/queries'
import {ownerNow} from '@/state/session/current-account'
import {STAY_SEARCHES} from '@/state/stays/queries/keys'
import {refresh, useCommerceMutation, useCommerceQuery} from '@/state/trade/queries/hooks'
import {COMMERCE_QUERY_KEYS} from '@/state/trade/queries/keys'
import {correctLists, findListed} from '@/state/trade/queries/pages'
import {anew, surelyMade, useSureCreation, useSureMutation} from '@/state/trade/queries/sure'
import {account} from '@/storage'

const WHEN = {staleTime: STALE.SECONDS.FIFTEEN, isOwn: true}
/** So often an open page asks whether the other side has answered. */
export const AGAIN_MS = 30_000

interface Followed {
  enabled?: boolean
  refetchInterval?: number
  refetchOnWindowFocus?: boolean
}

export const useBookingsQuery = ({
  enabled,
  refetchInterval,
  refetchOnWindowFocus,
  ...filters
}: BookingFilters & Followed = {}) => {
  const {page = 1, limit = 20, sellerDid = null, mine = false} = filters
  return useCommerceQuery(
    [...QK.bookings.list(filters), page, limit, sellerDid, mine],
    () => listBookings(filters),
    {...WHEN, enabled, refetchInterval, refetchOnWindowFocus},
  )
}

const LISTS = ['bookings']

/** `isFollowed`: it is asked for again and again, as long as its seller may still answer. */
export function useBookingQuery(id = '', isFollowed = true) {
  const queryClient = useQueryClient()
  const ask = async () => correctLists(queryClient, LISTS, 'bookings', await getBooking(id))
  return useCommerceQuery<Booking>(QK.bookings.detail(id), ask, {
    ...WHEN,
    enabled: id,
    refetchOnWindowFocus: true,
    refetchInterval: booking =>
      isFollowed && !!booking && isOpenForBuyer(booking.status) && AGAIN_MS,
    known: () => findListed(queryClient, LISTS, 'bookings', id),
  })
}

/** How much waits for the seller, and what happened lately. */
export const useBookingActionCountsQuery = ({
  from,
  to,
  days,
  enabled,
}: {
  from?: string
  to?: string
  days?: number
  enabled?: boolean
} = {}) =>
  useCommerceQuery(
    ['bookings', 'action-counts', from ?? null, to ?? null, days ?? 7],
    () => getBookingActionCounts({from, to, days}),
    {...WHEN, enabled},
  )

/** A booking that is made, moved or cancelled also changes what is free, and what its seller is owed. */
export const BOOKINGS_SCOPE = [['bookings'], FREE_TIMES, [COMMERCE_QUERY_KEYS.money]]

/** For bookings that were made outside of the hooks here. Nobody waits for it. */
export function invalidateBookingsScope(queryClient: QueryClient) {
  void refresh(queryClient, BOOKINGS_SCOPE)
}

/**
 * For forms that only book; the app's own road is `lib/bookings/made.ts`, which finds a booking whose
 * answer was lost.
 */
export const useCreateBookingMutation = () =>
  useCommerceMutation((input: BookingInput) => createBooking(input), BOOKINGS_SCOPE)

export const useCreateWalkInBookingMutation = () =>
  useCommerceMutation((input: WalkInInput) => createWalkInBooking(input), BOOKINGS_SCOPE)

/** For the form that records one; without a seller, one's own. */
export function useSureCreateWalkInBookingMutation(sellerDid?: string) {
  const [openedAt] = useState(backendDate)
  return useSureCreation(
    'walk-in',
    useCreateWalkInBookingMutation(),
    (walkIn, sentAt) =>
      findWalkIn(walkIn, {since: sentAt ? new Date(sentAt).toISOString() : openedAt, sellerDid}),
    anew(async ({id}) => {
      if (isOpenForBuyer((await getBooking(id)).status)) await cancelBooking(id)
    }),
    BOOKINGS_SCOPE,
  )
}

const withDetail = (id: string) => [...BOOKINGS_SCOPE, QK.bookings.detail(id)]

export const useConfirmBookingMutation = () =>
  useCommerceMutation((id: string) => confirmBooking(id), withDetail)

export const useSureConfirmBookingMutation = () =>
  useSureMutation(
    useConfirmBookingMutation(),
    async id => (await getBooking(id)).status === 'confirmed',
    BOOKINGS_SCOPE,
  )

export const useRescheduleBookingMutation = () =>
  useCommerceMutation(
    ({id, ...times}: {id: string} & Parameters<typeof rescheduleBooking>[1]) =>
      rescheduleBooking(id, times),
    ({id}) => withDetail(id),
  )

/** For the form that moves one. */
export function useSureRescheduleBookingMutation() {
  const move = useRescheduleBookingMutation()
  return useSureCreation(
    'moved booking',
    move,
    async ({id, startsAt}) => {
      const booking = await getBooking(id)
      if (booking.status !== 'rescheduled') return undefined
      return (await findMoved(booking, startsAt)) ?? booking
    },
    (booking, times) =>
      surelyMade(
        async () => {
          const {newBookingId: id} = await move.mutateAsync({...times, id: booking.id})
          return {...booking, id}
        },
        () => findMoved(booking, times.startsAt),
      ),
    BOOKINGS_SCOPE,
  )
}

export function useCancelBookingMutation() {
  const queryClient = useQueryClient()
  return useCommerceMutation(
    async ({id, reason}: {id: string; reason?: string | null}) => {
      const outcome = await cancelBooking(id, reason)
      // Until it was read anew, its page would offer to cancel it once more.
      queryClient.setQueryData<Booking>(
        QK.bookings.detail(id),
        booking =>
          booking && {
            ...booking,
            status: outcome.status || booking.status,
            cancelledAt: backendDate(),
            refundedCents: outcome.policy.refundCents,
          },
      )
      return outcome
    },
    // A bed that is free again is found again.
    ({id}) => [...withDetail(id), STAY_SEARCHES],
  )
}

/**
 * For a page of bookings alone; the app's own road is `state/orders/queries/sales/actions.ts`, for every
 * kind of sale. So is `useMarkNoShowMutation`.
 */
export const useCompleteBookingMutation = () =>
  useCommerceMutation((id: string) => completeBooking(id), withDetail)

export const useMarkNoShowMutation = () =>
  useCommerceMutation((id: string) => markNoShow(id), withDetail)

export const useChargeBookingBalanceMutation = () =>
  useCommerceMutation((id: string) => chargeBookingBalance(id), withDetail)

export const useSureChargeBookingBalanceMutation = () =>
  useSureMutation(
    useChargeBookingBalanceMutation(),
    async id => isPaid(await getBooking(id)),
    BOOKINGS_SCOPE,
  )

/** Holds that nobody needs, until the backend has heard it: they would be in their own buyer's way. */
const unused = new Set<string>()
registerAccountReset('unused holds', () => unused.clear())

async function giveBack(id: string) {
  try {
    if (unused.has(id)) await deleteHold(id)
  } catch (error) {
    // What it doesn't know any more is free.
    if (kindOf(error) !== 'refused') throw error
  }
  unused.delete(id)
}

/**
 * The latest hold, for as long as its payment has not begun: if the app ends meanwhile, it is given back at the
 * next start.
 */
const heldPath = () => [ownerNow(), 'heldTime']
const heldInThisRun = new Set<string>()

/** From here on somebody else looks after it. */
export const beginsPaying = () => account.remove(heldPath())

/** One that was held as the app ended. */
export function takeLostHold(): string | undefined {
  const id = account.get(heldPath(), text)
  if (!id || heldInThisRun.has(id)) return undefined
  beginsPaying()
  return id
}

const hold = createKeyed(
  async (input: HoldInput) => {
    const isCurrent = whileSignedIn()
    // One that can't be given back just now need not be in the way.
    await Promise.allSettled([...unused].map(giveBack))
    if (!isCurrent()) throw new AbortError('Another account is here')
    const made = await createHold(input)
    heldInThisRun.add(made.id)
    if (isCurrent()) account.set(heldPath(), made.id)
    return made
  },
  keepIntent('hold'),
  ({serviceId}) => serviceId,
)

const STILL_HELD = msg`The time that you chose first may still be held for you. Try again in ten minutes.`

/** By service, since when a hold may stand whose answer was lost. */
const unheard = new Map<string, number>()
registerAccountReset('unheard holds', () => unheard.clear())

/** Such a hold is in its own buyer's way, when they choose another time, until it runs out. */
async function holdOrTell(input: Parameters<typeof hold>[0]) {
  const {serviceId} = input
  const lost = lostIntentOf('hold', input, serviceId)
  if (lost) unheard.set(serviceId, lost.since)
  try {
    const made = await hold(input)
    unheard.delete(serviceId)
    return made
  } catch (error) {
    const isTaken = error instanceof MirvakApiError && error.status === 409
    if (!isTaken || backendNow() - (unheard.get(serviceId) ?? 0) > 11 * MINUTE) throw error
    throw new MirvakApiError(i18n._(STILL_HELD), 409, error.code)
  }
}

/**
 * Fulfils when the free times on screen have been asked for anew. While a hold is made and paid, a
 * screen holds its reads of them back: the hold runs out meanwhile. One whose answer was lost comes with
 * the next try: otherwise the buyer's own hold would be in the way.
 */
export const useCreateHoldMutation = () =>
  useCommerceMutation(holdOrTell, [FREE_TIMES], {waits: true})

/** Ten minutes in all: after that a hold has run out by itself. */
const TRIES = 120
const PAUSE_MS = 5000

/** Goes on until the backend has heard it. No page waits for that. */
export function releaseHold(id: string): Promise<void> {
  unused.add(id)
  return retry(
    TRIES,
    () => unused.has(id),
    () => giveBack(id),
    PAUSE_MS,
  )
}

export const useDeleteHoldMutation = () => useCommerceMutation(releaseHold, [FREE_TIMES])
