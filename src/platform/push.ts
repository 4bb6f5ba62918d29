import {afterFrame} from '@/base/after-frame'
import type {PermissionAnswer} from './permission'

/** A push as the phone hands it over. What it carries was written by others. */
export interface PushNotification {
  /** When it was delivered, in milliseconds. */
  date: number
  request: {
    identifier: string
    content: {title?: string | null; body?: string | null; data?: Record<string, unknown>}
    trigger?: unknown
  }
}

/** What the user did with a push. */
export interface PushResponse {
  notification: PushNotification
  actionIdentifier: string
}

/** What the phone does with a push that arrives while the app runs. */
export interface Presentation {
  shouldShowList: boolean
  shouldShowBanner: boolean
  shouldPlaySound: boolean
  shouldSetBadge: boolean
}

export interface PushPermission {
  granted: boolean
  canAskAgain: boolean
  status: PermissionAnswer
}

export interface DevicePushToken {
  data: string
  type: string
}

/** The push itself was tapped, and none of its buttons. */
export const DEFAULT_ACTION: string = 'expo.modules.notifications.actions.DEFAULT'

type Present = (push: PushNotification) => Promise<Presentation>

const QUIET: Presentation = {
  shouldShowList: false,
  shouldShowBanner: false,
  shouldPlaySound: false,
  shouldSetBadge: true,
}
let present: Present = async () => QUIET
let channelName = 'Mirvak'
let loading: Promise<typeof import('expo-notifications')> | undefined

/**
 * Loads after the first screen. From then on the library shows every push by itself until it has a
 * handler, so it gets one in the same step.
 */
function load() {
  loading ??= new Promise<void>(resolve => void afterFrame(resolve))
    .then(() => import('expo-notifications'))
    .then(library => {
      library.setNotificationHandler({handleNotification: push => present(push)})
      return library
    })
  return loading
}

/** Without its channel the phone neither asks for the permission nor shows a push. */
async function withChannel() {
  const library = await load()
  const {HIGH} = library.AndroidImportance
  await library.setNotificationChannelAsync('default', {name: channelName, importance: HIGH})
  return library
}

/** What the system's settings call the app's notifications. */
export async function namePushChannel(name: string): Promise<void> {
  channelName = name
  await withChannel()
}

/** Decides about every push that arrives while the app runs. */
export function presentPushes(by: Present): () => void {
  present = by
  void load()
  return () => {
    if (present === by) present = async () => QUIET
  }
}

/** Subscribes once the library is there, unless nobody wants it any more by then. */
function follow(subscribe: (library: Awaited<ReturnType<typeof load>>) => {remove(): void}) {
  let isOver = false
  let subscription: {remove(): void} | undefined
  void load().then(library => {
    if (!isOver) subscription = subscribe(library)
  })
  return () => {
    isOver = true
    subscription?.remove()
  }
}

export const onPushResponse = (listener: (response: PushResponse) => void): (() => void) =>
  follow(library => library.addNotificationResponseReceivedListener(listener))

/** Calls the listener with every push that arrives while the app runs. */
export const onPushReceived = (listener: (push: PushNotification) => void): (() => void) =>
  follow(library => library.addNotificationReceivedListener(listener))

/** Calls the listener with every new token that the phone gets. */
export const onPushToken = (listener: (token: DevicePushToken) => void): (() => void) =>
  follow(library => library.addPushTokenListener(listener))

/** The last response that was not cleared: what started the app, if a push did. */
export async function getLastPushResponse(): Promise<PushResponse | null> {
  return (await load()).getLastNotificationResponse()
}

export async function clearLastPushResponse(): Promise<void> {
  ;(await load()).clearLastNotificationResponse()
}

export async function getPushPermission(): Promise<PushPermission> {
  const {granted, canAskAgain, status} = await (await load()).getPermissionsAsync()
  return {granted, canAskAgain, status}
}

/** Asks the user, unless the system remembers an answer. */
export async function requestPushPermission(): Promise<PushPermission> {
  const {granted, canAskAgain, status} = await (await withChannel()).requestPermissionsAsync()
  return {granted, canAskAgain, status}
}

/** The address of this phone at the push service. It fails in a build without the service's file. */
export async function getDevicePushToken(): Promise<DevicePushToken> {
  return (await withChannel()).getDevicePushTokenAsync()
}

/** Gives up the address of this phone: what others still send to it never arrives. */
export async function renewDevicePushToken(): Promise<DevicePushToken> {
  await (await load()).unregisterForNotificationsAsync()
  return getDevicePushToken()
}

/** Empties the tray of what this app has put there. */
export async function dismissAllPushes(): Promise<void> {
  await (await load()).dismissAllNotificationsAsync()
}

export async function getBadgeCount(): Promise<number> {
  return (await load()).getBadgeCountAsync()
}

export async function setBadgeCount(count: number): Promise<void> {
  await (await load()).setBadgeCountAsync(count)
}
