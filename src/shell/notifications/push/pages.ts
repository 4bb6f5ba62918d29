import {pageOfNews} from '@/components/notifications/own/open'
import {isOf} from '@/lib/notifications/own-texts'
import {gamesPushTap} from '@/lib/notifications/push/games'
import {
  getMirvakConversationIdFromNotification,
  type NotificationPayload,
  notificationToURL,
  textOf,
} from '@/lib/notifications/push/payload'
import {isAboutOrder, STREAM_REASONS} from '@/lib/notifications/push/presentation'
import {getStateFromPath, type LinkState} from '@/shell/deep-links/state-from-path'
import {openDrivePage} from '@/state/rides/drive/open'
import {openRidePage} from '@/state/rides/open'
import {navigationRef} from '@/state/shell/navigation/ref'
import type {RouteName, RouteParams} from '@/state/shell/routes/table'
import {v1State} from '@/state/shell/routes/v1'

const page = <Name extends RouteName>(
  name: Name,
  ...[params]: undefined extends RouteParams[Name] ? [RouteParams[Name]?] : [RouteParams[Name]]
) => v1State(name, params)

/** What a push about a ride, or about being a driver, opens over the screens; nothing for any other. */
export function islandOfPush(payload: NotificationPayload): (() => void) | undefined {
  if (gamesPushTap(payload)) return undefined
  if (isOf(payload.reason, 'driver')) return openDrivePage
  if (!payload.reason.startsWith('ride_')) return undefined
  if (payload.side === 'driver') return openDrivePage
  const requestId = textOf(payload, 'requestId') ?? textOf(payload, 'request_id')
  return () => openRidePage(null, null, {requestId})
}

/** What a tapped push opens, in the edition that runs. */
export function pageOfPush(payload: NotificationPayload): LinkState | undefined {
  const games = gamesPushTap(payload)
  if (!games) return mainPage(payload)
  if (games.to === 'stay') return undefined
  const {did, name} = games.to === 'profile' ? games.target : {}
  const top =
    games.to === 'table'
      ? {name: 'SigTable', params: games.params}
      : {name: 'GamerProfile', params: {did, name}}
  return {routes: [{name: 'Games'}, top]}
}

/** The list of chats stands in its tab already, and needs no second one above it. */
function isListOpen(): boolean {
  const tabs = navigationRef.getRootState()?.routes ?? []
  const tab = tabs.find(({name}) => name === 'MessagesTab')
  return !!tab?.state?.routes.some(({name}) => name === 'Messages')
}

function mainPage(payload: NotificationPayload): LinkState | undefined {
  const {reason} = payload
  const convoId = getMirvakConversationIdFromNotification(payload)
  const news = () => page('Notifications')
  switch (reason) {
    case 'chat-message':
      return convoId ? page('MessagesConversation', {conversation: convoId}) : page('Messages')
    case 'mirvak_chat':
    case 'story_reply':
      if (!convoId) return page('Home')
      return isListOpen()
        ? page('MessagesConversation', {conversation: convoId})
        : page('Messages', {pushToConversation: convoId})
    case 'story_mention':
      return page('Home')
    case 'schedule_reminder':
      return page('Schedule')
    case 'quote_received':
    case 'quote_refused':
      return page('MyQuotes')
    case 'delivery_request':
    case 'delivery_assigned':
      return page('Courier')
    case 'food_order':
      return page('MyPurchases')
  }
  if (reason.startsWith('battle_') || STREAM_REASONS.includes(reason)) {
    const streamId = textOf(payload, 'streamId')
    return streamId ? page('LiveViewer', {streamId}) : news()
  }
  if (reason.startsWith('quote_')) return page('SellerQuotes')
  if (reason.startsWith('delivery_')) return page('MyPurchases')
  const orderId = textOf(payload, 'order_id') ?? textOf(payload, 'orderId')
  if (orderId && isAboutOrder(payload)) return page('OrderDetail', {orderId})
  const told = pageOfNews({type: reason, payload})
  if (told) return page(...(told as ['Wallet']))
  return getStateFromPath(notificationToURL(payload) ?? '/notifications')
}
