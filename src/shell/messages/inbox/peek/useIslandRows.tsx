/*
 * Gathers what is worth a look into a list of Peek objects, with one hook per kind of row. Such a
 * hook returns undefined when it has nothing to show, and useIslandRows drops those and keeps the
 * rest in a fixed order. The lists come in through the caller's data, while the ride and the story
 * are read from their own state. A clock that ticks by the minute is passed down, so the choice of
 * bookings and the ages of chats and stories stay current. All the hooks run on each render, so
 * early returns inside them come after their last hook call.
 */
import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {useQueryClient} from '@tanstack/react-query'
import {customerOf, ownWhenOf, servedWhenOf} from '@/components/bookings/booking-row/details'
import {Bell_Stroke2_Corner0_Rounded as Bell} from '@/components/icons/Bell'
import {CalendarDays_Stroke2_Corner0_Rounded as Calendar} from '@/components/icons/CalendarDays'
import {Car_Stroke2_Corner2_Rounded as Car} from '@/components/icons/Car'
import {ShoppingBag_Stroke2_Corner0_Rounded as Bag} from '@/components/icons/ShoppingBag'
import {useGetTimeAgo} from '@/lib/strings/time-ago'
import {useTickEveryMinute} from '@/state/device/tick'
import type {InboxData} from '@/state/messages/inbox-island/data'
import {INBOX} from '@/state/messages/inbox-island/inbox'
import {
  bookingsOf,
  type InboxBooking,
  type InboxChat,
  type InboxOrder,
  purchasesUnderWay,
  unreadChats,
} from '@/state/messages/inbox-island/rows'
import {useHasArrived} from '@/state/rides/last-ride'
import {useLiveJob} from '@/state/rides/live-job'
import {openRidePage} from '@/state/rides/open'
import {openFromIsland} from '@/state/shell/islands/open-from-island'
import {firstToShow} from '@/state/stories/opening'
import {useAuthorStoriesQuery} from '@/state/stories/queries/stories'
import {useTray} from '@/state/stories/tray'
import {openChatRow, openOrderRow} from '../open'
import {useBookingStatusLabel, useOrderStatusLabel} from '../pages/labels'
import {useSellersClocks} from '../useSellersClocks'
import {StoryFace} from './faces'
import type {Peek} from './IslandPeek'

/**
 * The key is the name of the kind, not the id of a chat or an order, so a row keeps its identity
 * when its content changes.
 */
export interface IslandRow {
  kind: 'peek'
  key: string
  peek: Peek
}

interface Options {
  data: InboxData
  /** Opens one of the island's pages. */
  openPage: (page: number) => void
  /** How many sales wait for the user, and where they stand. */
  needs: {count: number; first?: string; open: () => void}
}

/**
 * Page numbers as openPage takes them; they have to move along if the island's pages change their
 * order.
 */
const ORDERS = 2
const BOOKINGS = 3

/** What is worth a look now, one row of a kind at most. */
export function useIslandRows({data, openPage, needs}: Options): IslandRow[] {
  const now = useTickEveryMinute()
  const ride = useRideRow()
  const today = useTodayRow(bookingsOf(new Date(now), data.bookings.rows), () => openPage(BOOKINGS))
  const needed = useNeedsRow(needs)
  const chat = useChatRow(unreadChats(data.chats.rows), now)
  const purchase = usePurchaseRow(purchasesUnderWay(data.orders.rows), () => openPage(ORDERS))
  const story = useStoryRow(now)
  // Object.entries keeps the order in which the names are written, so this literal is the order of
  // the rows on screen. With only a ride and an unread chat, the result is two rows, keyed ride
  // and chat.
  return Object.entries({ride, today, needed, chat, purchase, story}).flatMap(([key, peek]) =>
    peek ? [{kind: 'peek' as const, key, peek}] : [],
  )
}

/**
 * Stays after the job is gone for as long as the arrival is still reported. While there is a job
 * its own line is the title, even if both hold.
 */
function useRideRow(): Peek | undefined {
  const {t} = useLingui()
  const job = useLiveJob()
  const hasArrived = useHasArrived()
  if (!job && !hasArrived) return
  return {
    testID: 'island-ride',
    face: {icon: Car},
    title: job?.line ?? t`You have arrived`,
    subtitle: t`Your ride`,
    strong: true,
    accessibilityHint: t`Opens your ride`,
    onPress: () => openRidePage(),
  }
}

/**
 * Shows the first booking only, while the badge counts them all. If the user serves it, the
 * customer is the face and title, and the service moves to the subtitle; if the user booked it,
 * the service is the title.
 */
function useTodayRow(bookings: InboxBooking[], open: () => void): Peek | undefined {
  const {t, i18n} = useLingui()
  const label = useBookingStatusLabel()
  const [first] = bookings
  // A hook may not be skipped, so it runs before the early return and gets an empty list when
  // there is no booking.
  const clocks = useSellersClocks(first ? [first] : [])
  if (!first) return
  const {booking, withYou} = first
  const {status, serviceTitle} = booking
  const who = customerOf(booking, i18n)
  // The clocks' note steps in only when the chosen function leaves zoneNote undefined. An empty
  // note is kept and then filtered out of the subtitle: a served "Haircut" with the label
  // "Confirmed" and no note reads "Haircut · Confirmed".
  const {time, zoneNote = clocks} = (withYou ? servedWhenOf : ownWhenOf)(booking, i18n)
  return {
    testID: 'island-today',
    face: withYou ? {avatar: booking.buyerAvatar, name: who} : {icon: Calendar},
    title: withYou ? who : serviceTitle || t`Service`,
    meta: time,
    subtitle: [withYou && serviceTitle, label(first), zoneNote].filter(Boolean).join(' · '),
    strong: withYou && status === 'pending_confirmation',
    count: bookings.length,
    accessibilityHint: t`Shows your bookings`,
    onPress: open,
    onExpand: open,
    expandLabel: t`All bookings`,
  }
}

/**
 * The caller has counted already; zero means no row. Without a first line to show, the subtitle
 * falls back to the number, so 3 reads "3 sales".
 */
function useNeedsRow({count, first, open}: Options['needs']): Peek | undefined {
  const {t} = useLingui()
  if (!count) return
  return {
    testID: 'island-needs',
    face: {icon: Bell},
    title: t`Waiting for you to confirm`,
    subtitle: first || t`${plural(count, {one: '# sale', other: '# sales'})}`,
    strong: true,
    count,
    accessibilityHint: t`Shows what you can confirm`,
    onPress: open,
  }
}

/**
 * Takes the first of the unread chats as they come. Unlike the bookings and orders rows, the badge
 * counts the unread in this one chat, not the chats.
 */
function useChatRow(chats: InboxChat[], now: number): Peek | undefined {
  const {t} = useLingui()
  const queryClient = useQueryClient()
  const timeAgo = useGetTimeAgo()
  const [chat] = chats
  if (!chat) return
  const {name} = chat
  return {
    testID: 'island-chat',
    face: {avatar: chat.avatar, name},
    title: name,
    meta: timeAgo(chat.time, now, {format: 'short'}),
    subtitle: chat.preview || t`New message`,
    count: chat.unread,
    accessibilityHint: t`Opens the chat with ${name}`,
    onPress: () => openChatRow(queryClient, chat),
    onExpand: () => openFromIsland(INBOX, 'Messages'),
    expandLabel: t`All messages`,
  }
}

/**
 * A press opens the order shown, the end button the page of all orders. The badge counts all
 * purchases under way, so it can be higher than the one order in the row suggests.
 */
function usePurchaseRow(orders: InboxOrder[], all: () => void): Peek | undefined {
  const {t} = useLingui()
  const label = useOrderStatusLabel()
  const [row] = orders
  if (!row) return
  const {productImage, productTitle, serviceTitle} = row.order
  return {
    testID: 'island-purchase',
    face: productImage ? {cover: productImage} : {icon: Bag},
    title: serviceTitle || productTitle || t`Your order`,
    subtitle: label(row),
    count: orders.length,
    accessibilityHint: t`Opens the order`,
    onPress: () => openOrderRow(row),
    onExpand: all,
    expandLabel: t`All orders`,
  }
}

/** The stories of somebody whom one follows, as long as there is one to see. */
function useStoryRow(now: number): Peek | undefined {
  const {t} = useLingui()
  const timeAgo = useGetTimeAgo()
  // Takes the first author in the tray who is a host and has something unread; later ones wait
  // until this one no longer matches.
  const author = useTray(true).authors.find(({isHost, summary}) => isHost && summary.hasUnread)
  const authorDid = author?.summary.authorDid
  const {data} = useAuthorStoriesQuery(authorDid)
  // firstToShow yields a position in the list, not a story. While the stories load, or when no
  // story stands at that position, this is undefined and the row stays away.
  const story = data?.stories[firstToShow(data.stories)]
  if (!author || !authorDid || !story) return
  const {name} = author
  return {
    testID: 'island-story',
    face: {own: <StoryFace story={story} />},
    title: name,
    meta: timeAgo(story.createdAt, now, {format: 'short'}),
    subtitle: story.text?.trim() || t`New story`,
    accessibilityHint: t`Opens the story`,
    // Only the author goes along to the viewer, not the story that was picked for the row.
    onPress: () => openFromIsland(INBOX, 'StoryViewer', {authorDid}),
  }
}
