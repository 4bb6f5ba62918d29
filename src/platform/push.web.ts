/*
 * Plays the phone's notification system in a browser, fed by the preview object. A push published
 * there either counts as tapped at once or arrives: arrival listeners hear of it first, then the
 * current handler decides about tray, badge and banner. A tap is kept as the last response and
 * passed to the response listeners. Handler, listeners, token and last response live in this
 * module, while tray, badge and permission belong to the preview.
 */
import {type PreviewPush, preview} from './preview'
import type {
  DevicePushToken,
  Presentation,
  PushNotification,
  PushPermission,
  PushResponse,
} from './push'
import {drawPushBanner} from './push-banner'

export const DEFAULT_ACTION: string = 'tapped'

let token: DevicePushToken = {type: 'android', data: 'push-token-of-this-browser'}

type Present = (push: PushNotification) => Promise<Presentation>
let present: Present | undefined
const listeners = new Set<(response: PushResponse) => void>()

let lastDate = 0
function notificationOf({data, title, body}: PreviewPush): PushNotification {
  // The date also serves as the identifier, so it has to grow even within one millisecond: with
  // the clock and lastDate both at 1000, the next push gets 1001.
  lastDate = Math.max(Date.now(), lastDate + 1)
  const content = {title, body, data}
  return {date: lastDate, request: {identifier: `${lastDate}`, content, trigger: {type: 'push'}}}
}

const responseTo = (notification: PushNotification): PushResponse => ({
  notification,
  actionIdentifier: DEFAULT_ACTION,
})

/** A page address that ends with the data of a push stands for a tap that starts the app. */
function readStart(): PushResponse | null {
  // For example, #push=%7B%22a%22%3A1%7D yields the data {a: 1}. Without a match the empty list
  // leaves text undefined, and the result is null.
  const [, text] = /^#push=(.+)/.exec(location.hash) ?? []
  return text ? responseTo(notificationOf({data: JSON.parse(decodeURIComponent(text))})) : null
}
/**
 * Runs while the module loads, so lastDate and responseTo must be initialised above it.
 */
let last = readStart()

function tap(notification: PushNotification) {
  last = responseTo(notification)
  for (const listener of listeners) listener(last)
}

const arrivals = new Set<(push: PushNotification) => void>()

async function arrive(push: PreviewPush) {
  const notification = notificationOf(push)
  // Goes over a copy: a listener added during the round does not hear this push.
  for (const listener of [...arrivals]) listener(notification)
  const answer = await present?.(notification)
  if (!answer) return
  // A new object for each arrival, so that a tap on the banner takes just this entry out of the
  // tray, even if another has the same text.
  const lying = {...push, hasSound: answer.shouldPlaySound}
  if (answer.shouldShowList) preview.tray.push(lying)
  if (answer.shouldSetBadge) preview.badge++
  if (answer.shouldShowBanner) {
    drawPushBanner(push, () => {
      preview.tray = preview.tray.filter(other => other !== lying)
      tap(notification)
    })
  }
}

preview.pushes.subscribe(push => {
  // A tapped push skips the arrival: no tray, no badge, no banner.
  if (push?.isTapped) tap(notificationOf(push))
  else if (push) void arrive(push)
})

export async function namePushChannel(_name: string): Promise<void> {}

export function presentPushes(by: Present): () => void {
  present = by
  return () => {
    // A late cleanup must not drop a successor: if A and then B were set, A's cleanup leaves B in
    // place.
    if (present === by) present = undefined
  }
}

export function onPushResponse(listener: (response: PushResponse) => void): () => void {
  listeners.add(listener)
  return () => {
    listeners.delete(listener)
  }
}

export function onPushReceived(listener: (push: PushNotification) => void): () => void {
  arrivals.add(listener)
  return () => {
    arrivals.delete(listener)
  }
}

export const onPushToken = (_listener: (token: DevicePushToken) => void) => () => {}

export const getLastPushResponse = async (): Promise<PushResponse | null> => last

export async function clearLastPushResponse(): Promise<void> {
  last = null
  // A page that is loaded again was not started by the push.
  const {hash, pathname, search} = location
  // Rewrites the address without a reload or a new history entry, and leaves any other hash alone.
  if (hash.startsWith('#push=')) history.replaceState(history.state, '', pathname + search)
}

export async function getPushPermission(): Promise<PushPermission> {
  const status = preview.permissions.push
  return {status, granted: status === 'granted', canAskAgain: status !== 'denied'}
}

export async function requestPushPermission(): Promise<PushPermission> {
  preview.ask('push')
  return getPushPermission()
}

export const getDevicePushToken = async (): Promise<DevicePushToken> => token

export async function renewDevicePushToken(): Promise<DevicePushToken> {
  // The old token stays in force when this throws.
  if (!navigator.onLine) throw new Error('No network')
  token = {...token, data: `push-token-${Date.now()}`}
  return token
}

export async function dismissAllPushes(): Promise<void> {
  preview.tray = []
}

export const getBadgeCount = async (): Promise<number> => preview.badge

export async function setBadgeCount(count: number): Promise<void> {
  preview.badge = count
}
