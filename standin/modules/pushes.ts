/*
 * Answers the notification modules: permissions follow the owner, while the device token and the
 * badge count are fixed. A push passed in is offered as the last notification response, which can
 * be read repeatedly until the app clears it.
 */
import {type Owner, permissionOf} from '../owner/owner'
import type {GivenExpo} from './expo'

export type Push = Record<string, string>

export function pushes(owner: Owner, push?: Push): Record<string, GivenExpo> {
  const allowed = () => permissionOf(owner)
  return {
    ExpoNotificationPermissionsModule: {
      getPermissionsAsync: allowed,
      requestPermissionsAsync: allowed,
    },
    ExpoNotificationsEmitter: pressedPush(push),
    ExpoPushTokenManager: {getDevicePushTokenAsync: () => 'token'},
    ExpoBadgeModule: {getBadgeCountAsync: () => 0, setBadgeCountAsync: () => true},
  }
}

/** Told until the app says that it has seen to it. */
function pressedPush(data?: Push): GivenExpo {
  const request = {
    identifier: 'push',
    content: {title: '', body: '', data},
    trigger: {type: 'push'},
  }
  const actionIdentifier = 'expo.modules.notifications.actions.DEFAULT'
  // Without a push this is null from the start. The date is the moment pushes was called, not the
  // moment of reading.
  let response = data ? {actionIdentifier, notification: {date: Date.now(), request}} : null
  return {
    getLastNotificationResponse: () => response,
    clearLastNotificationResponse: () => {
      response = null
    },
  }
}
