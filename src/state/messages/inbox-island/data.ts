import {useLingui} from '@lingui/react/macro'
import type {Booking} from '@/lib/bookings/api/record'
import {mergeConversations} from '@/lib/messages/merge'
import {useBookingsQuery} from '@/state/bookings/queries/bookings'
import {isWithBlocked, isWithGone, useWaitingChats} from '@/state/home/waiting-chats'
import {MESSAGE_SCREEN_POLL_INTERVAL} from '@/state/messages/network/intervals'
import {useMirvakConversationsQuery} from '@/state/messages/own/conversations'
import {useLeftConvos} from '@/state/messages/queries/left'
import {useListConvosQuery} from '@/state/messages/queries/list'
import {useIsSeller} from '@/state/money/queries/seller'
import {toConfirmOf, useNeedsYou} from '@/state/notifications/badges/needs-you'
import {useBuyerOrdersFlat, useSellerOrdersFlat} from '@/state/orders/queries/orders'
import {useIsBlocked} from '@/state/people/queries/my-accounts/avoided'
import {useSession} from '@/state/session'
import {bookingRows, chatRow, isActiveChat, orderRows} from './rows'

interface Source {
  data: unknown
  isError: boolean
  refetch: () => Promise<unknown>
}

/** How a list of several sources stands. One that does not answer keeps nobody from the others. */
function stateOf(sources: Source[]) {
  const missing = sources.filter(({data}) => data === undefined)
  const failed = missing.filter(({isError}) => isError)
  return {
    isPending: missing.length > failed.length,
    /** Some of it, or all, could not be loaded. */
    isError: failed.length > 0,
    retry() {
      for (const {refetch} of failed) void refetch()
    },
  }
}

const MOST = 20

/** What the inbox island's pages show: conversations, orders and bookings, each with what needs the user first. */
export function useInboxData() {
  const {t, i18n} = useLingui()
  const isBlocked = useIsBlocked()
  const did = useSession().currentAccount?.did ?? ''
  const isSeller = useIsSeller()

  const left = useLeftConvos()
  const network = useListConvosQuery({refetchInterval: MESSAGE_SCREEN_POLL_INTERVAL})
  const own = useMirvakConversationsQuery()
  const waitingChats = useWaitingChats()
  const sales = useSellerOrdersFlat(undefined, isSeller)
  const purchases = useBuyerOrdersFlat()
  const needed = useNeedsYou()
  const served = useBookingsQuery({role: 'seller', limit: MOST, enabled: isSeller})
  const made = useBookingsQuery({role: 'buyer', limit: MOST})

  const convos = network.data?.pages.flatMap(page => page.convos) ?? []
  const merged = mergeConversations(
    convos.filter(({id}) => !left.includes(id)),
    own.data ?? [],
  )
  const chats = merged.map(chat => {
    const row = chatRow(i18n, chat, {did, isBlocked})
    if (isWithGone(chat)) return {...row, unread: 0}
    return isWithBlocked(chat, did) ? {...row, preview: t`Blocked`, unread: 0} : row
  })
  const active = chats.filter(isActiveChat)
  // The oldest waits longest, and is on no first page.
  const waiting = toConfirmOf(needed)
  const orders = orderRows(
    isSeller ? [...waiting.orders, ...sales.orders.slice(0, MOST)] : [],
    purchases.orders.slice(0, MOST),
  )
  const newest = (isSeller && served.data?.bookings) || []
  const isNew = ({id}: Booking) => !waiting.bookings.some(one => one.id === id)
  const bookings = bookingRows(
    [...waiting.bookings, ...newest.filter(isNew)],
    made.data?.bookings ?? [],
  )
  const needs = (rows: readonly {needsYou: boolean}[]) =>
    rows.filter(({needsYou}) => needsYou).length
  return {
    chats: {
      /** Those that are put away, and requests, are among them. */
      all: merged,
      rows: active,
      requests: chats.filter(({request}) => request).length,
      /** How many of them have something unread, as the bubble on Home counts them. */
      unread: waitingChats.total,
      ...stateOf([network, own]),
    },
    orders: {
      rows: orders,
      needYou: needs(orders),
      ...stateOf([purchases, ...(isSeller ? [sales] : [])]),
    },
    bookings: {
      rows: bookings,
      needYou: needs(bookings),
      ...stateOf([made, ...(isSeller ? [served] : [])]),
    },
  }
}

export type InboxData = ReturnType<typeof useInboxData>
