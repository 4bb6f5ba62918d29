import type {Presentation} from '@/platform/push'
import type {Layout} from './layout'
import {getMirvakConversationIdFromNotification, type NotificationPayload, textOf} from './payload'
import {followPushByPhone} from './voz-follow'

const answer = (
  shouldShowList: boolean,
  shouldShowBanner: boolean,
  shouldPlaySound: boolean,
  shouldSetBadge: boolean,
): Presentation => ({shouldShowList, shouldShowBanner, shouldPlaySound, shouldSetBadge})

export const DEFAULT_PRESENTATION = answer(false, false, false, true)
const FULL = answer(true, true, true, true)
const GAMES_SHOWN = answer(true, true, true, false)
export const NOT_SHOWN = answer(false, false, false, false)

export const STREAM_REASONS = [
  'stream_live',
  'gift_received',
  'cohost_invite',
  'moderator_added',
  'moderator_removed',
  'goal_completed',
  'viewer_milestone',
]
const FULL_REASONS = new Set([
  ...STREAM_REASONS,
  'mirvak_chat',
  'broadcast_message',
  'story_reply',
  'story_mention',
  'schedule_reminder',
  'job_assigned',
  'food_order',
])
const FULL_FAMILIES = /^(battle|ride|quote|delivery)_/

const isFull = (reason: string) => FULL_REASONS.has(reason) || FULL_FAMILIES.test(reason)

const isOwnChat = ({reason}: NotificationPayload) =>
  reason === 'mirvak_chat' || reason === 'story_reply'

/**
 * Whoever has signed out is not written to here. Few pushes tell whose they are; the others are for somebody who
 * is signed in.
 */
export function isForSomebodyHere(
  payload: NotificationPayload,
  accounts: {did: string; refreshJwt?: string}[],
): boolean {
  const owner = textOf(payload, 'recipientDid')
  return accounts.some(({did, refreshJwt}) => refreshJwt && (!owner || did === owner))
}

/** News of the own backend: "order.shipped" and "order_shipped" are both of orders. */
const NEWS = /^(order|return|job|booking|appointment|payout|payment|driver)[._]/

/** Whether the main edition shows a push that arrives while it runs. */
export const v1PushBanner = ({reason}: NotificationPayload): boolean =>
  isFull(reason) || NEWS.test(reason)

const ABOUT_ORDER = /^(order|return|job|delivery|food_order)([._]|$)/

/** What is known of the orders is older than such a push. */
export const isAboutOrder = ({reason}: NotificationPayload) => ABOUT_ORDER.test(reason)

interface Situation {
  layout: Layout
  appState: string
  /** The account that is signed in. */
  did?: string
  /** Tells whether a conversation is the one on screen. */
  isOnScreen: (convoId: string | undefined) => boolean
  /** The user wants to hear their chats. */
  playSoundChat: boolean
}

/** What is out of date once a push has arrived. */
type Outdated = 'conversations' | 'unread' | 'ride'

/** A ride is over for whoever was driven. */
const endsRide = ({reason, side, state}: NotificationPayload) =>
  side !== 'driver' &&
  (['ride_expired', 'ride_cancelled'].includes(reason) ||
    (reason === 'ride_state' && state === 'done'))

export function presentationOf(
  payload: NotificationPayload,
  {layout, appState, did, isOnScreen, playSoundChat}: Situation,
): {answer: Presentation; outdated: Outdated[]} {
  const {reason} = payload
  const convoId = getMirvakConversationIdFromNotification(payload)
  if (layout === 'games') {
    const isShown = followPushByPhone(payload, appState)
    return {answer: isShown ? GAMES_SHOWN : NOT_SHOWN, outdated: []}
  }
  if (layout === 'v1') {
    const isRead = isOwnChat(payload) && isOnScreen(convoId)
    if (!v1PushBanner(payload) || isRead) return {answer: DEFAULT_PRESENTATION, outdated: []}
    const shouldPlaySound = reason !== 'mirvak_chat' || playSoundChat
    return {answer: {...FULL, shouldPlaySound}, outdated: []}
  }
  if (reason === 'chat-message' && payload.recipientDid === did) {
    const isShown = !isOnScreen(convoId)
    return {answer: answer(isShown, isShown, false, false), outdated: []}
  }
  const outdated: Outdated[] = isOwnChat(payload) ? ['conversations'] : []
  if (endsRide(payload)) outdated.push('ride')
  if (isFull(reason)) return {answer: FULL, outdated}
  return {answer: DEFAULT_PRESENTATION, outdated: [...outdated, 'unread']}
}
