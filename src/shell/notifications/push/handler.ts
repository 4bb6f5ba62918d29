import {useLingui} from '@lingui/react/macro'
import {useQueryClient} from '@tanstack/react-query'
import {useEffect, useEffectEvent} from 'react'
import {logger} from '@/lib/notifications/logger'
import {LAYOUT} from '@/lib/notifications/push/layout'
import {
  getMirvakConversationIdFromNotification,
  getNotificationPayload,
  type NotificationPayload,
  textOf,
} from '@/lib/notifications/push/payload'
import {
  DEFAULT_PRESENTATION,
  isForSomebodyHere,
  NOT_SHOWN,
  presentationOf,
} from '@/lib/notifications/push/presentation'
import {getCurrentState} from '@/platform/app-state'
import {
  clearLastPushResponse,
  DEFAULT_ACTION,
  dismissAllPushes,
  getLastPushResponse,
  namePushChannel,
  onPushResponse,
  type PushNotification,
  type PushResponse,
  presentPushes,
} from '@/platform/push'
import {useAccountSwitcher} from '@/screens/account/Login/accounts/useAccountSwitcher'
import {openState} from '@/shell/deep-links/follow'
import type {LinkState} from '@/shell/deep-links/state-from-path'
import {HOLD_FRESH_MS} from '@/state/account/logged-out/gate'
import {useLoggedOutViewControls} from '@/state/account/logged-out/view'
import {useAnalytics} from '@/state/analytics/analytics'
import {isConvoOnScreen} from '@/state/messages/current-convo'
import {INBOX, isSpineInboxOpen} from '@/state/messages/inbox-island/inbox'
import {RQUERY_MIRVAK_CONVOS_KEY} from '@/state/messages/own/conversations'
import {useBackgroundNotificationPreferences} from '@/state/notifications/push/background-preferences'
import {pushToFollow, rememberPush} from '@/state/notifications/push/led'
import {RQKEY} from '@/state/notifications/queries/feed'
import {invalidateCachedUnreadPage} from '@/state/notifications/queries/unread'
import {isOfSales, refreshSales} from '@/state/orders/queries/sales/refresh'
import {truncateAndInvalidate} from '@/state/queries/truncate'
import {setLiveJob} from '@/state/rides/live-job'
import {useSession} from '@/state/session'
import {isCoveredNow} from '@/state/shell/layers'
import {emitSoftReset} from '@/state/shell/navigation/events'
import {closeFloating} from '@/state/shell/navigation/floating'
import {navigationRef, whenReady} from '@/state/shell/navigation/ref'

/** When the push was delivered whose response came last: the phone can report one twice. */
let lastDate: number | undefined
let hasReadStart = false
/** Opens once its account is in use. */
let pending: {payload: NotificationPayload; at: number} | undefined

const warn = (error: unknown) =>
  logger.warn('push: the phone refused', {safeMessage: String(error)})

/** Decides what the phone shows of each push while the app runs, and follows those that are tapped. */
export function useNotificationsHandler() {
  const present = useEffectEvent(usePresent())
  const respond = useEffectEvent(useRespond())
  useEffect(() => {
    const stops = [
      presentPushes(push => present(push)),
      onPushResponse(response => respond(response, false)),
    ]
    if (!hasReadStart) {
      hasReadStart = true
      getLastPushResponse().then(response => response && respond(response, true), warn)
    }
    return () => {
      for (const stop of stops) stop()
    }
  }, [])
  useChannelName()
}

/** The system's settings name the app's notifications in the language of the app. */
function useChannelName() {
  const {t} = useLingui()
  const name = t`Notifications`
  useEffect(() => {
    namePushChannel(name).catch(warn)
  }, [name])
}

/** Whatever shows an order or a booking tells what the push tells. */
function useRefreshSales() {
  const queryClient = useQueryClient()
  return ({reason}: NotificationPayload) => {
    if (LAYOUT !== 'games' && isOfSales(reason)) void refreshSales(queryClient)
  }
}

function usePresent() {
  const queryClient = useQueryClient()
  const {accounts, currentAccount} = useSession()
  const did = currentAccount?.did
  const {playSoundChat} = useBackgroundNotificationPreferences().preferences
  const refreshTold = useRefreshSales()
  return async (push: PushNotification) => {
    const payload = getNotificationPayload(push)
    if (!payload) return DEFAULT_PRESENTATION
    if (!isForSomebodyHere(payload, accounts)) return NOT_SHOWN
    const {identifier} = push.request
    logger.debug('useNotificationsHandler: incoming', {reason: payload.reason, identifier})
    refreshTold(payload)
    const {answer, outdated} = presentationOf(payload, {
      layout: LAYOUT,
      appState: getCurrentState(),
      did,
      isOnScreen: convoId =>
        getCurrentState() === 'active' && isConvoOnScreen(convoId) && !isCoveredNow(),
      playSoundChat: playSoundChat !== false,
    })
    if (outdated.includes('conversations')) {
      void queryClient.invalidateQueries({queryKey: RQUERY_MIRVAK_CONVOS_KEY})
    }
    if (outdated.includes('unread')) void invalidateCachedUnreadPage()
    if (outdated.includes('ride')) setLiveJob(null)
    return answer
  }
}

const ABOUT_ONESELF = ['mention', 'quote', 'reply']

function useRespond() {
  const queryClient = useQueryClient()
  const {metric} = useAnalytics()
  const follow = useFollow()
  const refreshTold = useRefreshSales()
  return ({notification, actionIdentifier}: PushResponse, causedBoot: boolean) => {
    if (notification.date === lastDate) return
    lastDate = notification.date
    logger.debug('useNotificationsHandler: response received', {actionIdentifier})
    if (actionIdentifier !== DEFAULT_ACTION) return
    const {identifier} = notification.request
    const payload = getNotificationPayload(notification)
    if (!payload) {
      logger.error('useNotificationsHandler: received no payload', {identifier})
      return
    }
    const {reason} = payload
    logger.debug('User pressed a notification, opening notifications tab')
    metric('notifications:openApp', {reason, causedBoot})
    refreshTold(payload)
    void invalidateCachedUnreadPage()
    void truncateAndInvalidate(queryClient, RQKEY('all'))
    if (ABOUT_ONESELF.includes(reason)) void truncateAndInvalidate(queryClient, RQKEY('mentions'))
    logger.debug('Notifications: handleNotification', {reason, identifier})
    void follow(payload)
    dismissAllPushes().catch(warn)
    if (LAYOUT === 'games') return
    clearLastPushResponse().catch(error =>
      logger.error('useNotificationsHandler: error clearing notification response', {
        safeMessage: String(error),
      }),
    )
  }
}

/** A page, or what opens something over the pages. */
type Opened = LinkState | (() => void) | undefined

/** Opens the page of a push, as the account that it was sent to. */
function useFollow() {
  const {accounts, currentAccount} = useSession()
  const did = currentAccount?.did
  const {onPressSwitchAccount} = useAccountSwitcher()
  const {setShowLoggedOut, clearRequestedAccount} = useLoggedOutViewControls()

  const open = useEffectEvent((payload: NotificationPayload, page: Opened, isAgain: boolean) => {
    const owner = textOf(payload, 'recipientDid')
    if (owner && owner !== did) {
      const account = accounts.find(known => known.did === owner && known.refreshJwt)
      if (!account) return
      pending = {payload, at: Date.now()}
      void onPressSwitchAccount(account, 'Notification')
      return
    }
    if (!page) return
    rememberPush(payload)
    if (did) {
      setShowLoggedOut(false)
      clearRequestedAccount()
    }
    // An island that is open goes on to the page that it is to show.
    const over = typeof page === 'function' && isSpineInboxOpen() ? INBOX : undefined
    // A form that asks first stays above its own page.
    if (!closeFloating('link', over, () => open(payload, page, isAgain))) return
    if (typeof page === 'function') return page()
    // What the last account had on the screen was no chat of this one.
    if (!isAgain && isConvoOnScreen(getMirvakConversationIdFromNotification(payload))) return
    const name = page.routes.at(-1)?.state?.routes.at(-1)?.name
    // The list that is open starts over, and needs no second one above it.
    if (name === 'Notifications' && navigationRef.getCurrentRoute()?.name === name) emitSoftReset()
    else openState(page)
  })
  const follow = async (payload: NotificationPayload, isAgain = false) => {
    const {islandOfPush, pageOfPush} = await import('./pages')
    whenReady(() => open(payload, islandOfPush(payload) ?? pageOfPush(payload), isAgain))
  }

  const followPending = useEffectEvent(follow)
  useEffect(() => {
    if (!did || !pending || textOf(pending.payload, 'recipientDid') !== did) return
    const {payload, at} = pending
    pending = undefined
    if (Date.now() - at <= HOLD_FRESH_MS) void followPending(payload, true)
  }, [did])
  const wanted = pushToFollow.useValue()
  useEffect(() => {
    if (!wanted) return
    pushToFollow.set(undefined)
    void followPending(wanted)
  }, [wanted])
  return follow
}
