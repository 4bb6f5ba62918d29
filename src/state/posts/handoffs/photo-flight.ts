import type {RefObject} from 'react'
import type {HostInstance} from 'react-native'
import type {PostView} from '@/atproto/lexicon/feed'
import {afterFrame} from '@/base/after-frame'
import {createStore} from '@/base/store'
import type {WindowRect} from '@/lib/media/window-rect'

export type ViewHandle = RefObject<HostInstance | null>

/** A picture on its way from where it was tapped into the page that opens, or back. */
export interface PhotoFlight {
  /** A post's address, "story:" and a DID, or the key of a market item. */
  postUri: string
  thumbUri: string
  from: WindowRect
  to: WindowRect
  /** Measured during the flight; its place then counts in place of `to`. */
  toRef?: ViewHandle
  opening?: boolean
  /** The page that the flight opens says itself when it is ready. */
  awaitsPage?: boolean
  /** A page that never does is shown after so long. */
  waitsMs?: number
  caption?: string
  /** The post whose thread opens: it is drawn as it will stand there. */
  post?: PostView
  head?: {avatar?: string; name: string; when: string; labeler: boolean}
  groundColor?: string
  radius?: {from: number; to: number}
}

export const PHOTO_FLIGHT_MS = 280
/**
 * After so long a caller opens the page; with 0 it opens when the flight lands. No caller of the app opens
 * it sooner.
 */
export const PHOTO_LEAD_MS = 0
const LANDS_AT_LATEST_MS = 580
const NARROWEST = 0.25

const air = createStore<{flight: PhotoFlight | null; isPageReady: boolean}>({
  flight: null,
  isPageReady: true,
})

export function flyPhoto(flight: PhotoFlight) {
  air.set({flight, isPageReady: !flight.awaitsPage})
}

export function photoFlightPageReady() {
  air.set(now => (now.isPageReady ? now : {...now, isPageReady: true}))
}

export function clearPhotoFlight() {
  air.set(now => (now.flight ? {...now, flight: null} : now))
}

export const isPhotoFlying = () => air.get().flight !== null
export const usePhotoFlight = () => air.useValue(({flight}) => flight)
export const usePhotoFlightPageReady = () => air.useValue(({isPageReady}) => isPageReady)
/** Runs once the page has been on the glass. Gives a way to take it back. */
export function whenPhotoFlightPageReady(act: () => void) {
  let forget = () => {}
  const look = () => {
    forget()
    if (air.get().isPageReady) forget = afterFrame(act)
  }
  const stop = air.subscribe(look)
  look()
  return () => {
    stop()
    forget()
  }
}
export const useFlyingPost = (postUri: string | undefined) =>
  air.useValue(({flight}) => Boolean(postUri) && flight?.postUri === postUri)

interface Landing {
  run: () => void
  timer: ReturnType<typeof setTimeout>
}

/** What waits for the flight to land. */
const awaited = createStore<Landing | null>(null)
export const useIsLandingAwaited = () => awaited.useValue(landing => landing !== null)

/** Runs once: when the flight lands, or soon after it should have. */
export function afterFlightLands(callback: () => void) {
  const run = () => {
    clearTimeout(landing.timer)
    awaited.set(now => (now === landing ? null : now))
    callback()
  }
  const landing = {run, timer: setTimeout(run, LANDS_AT_LATEST_MS)}
  awaited.set(landing)
}

export function flightLanded() {
  awaited.get()?.run()
}

/** Takes back the press that began the flight, for as long as it has opened nothing. */
export function callOffFlight() {
  const landing = awaited.get()
  if (!landing) return
  clearTimeout(landing.timer)
  awaited.set(null)
  clearPhotoFlight()
}

/** Where the first picture of a thread's focused post lies. */
export function threadPhotoRect({
  topInset,
  headRow,
  width,
  aspect,
}: {
  topInset: number
  headRow: number
  width: number
  aspect: number
}): WindowRect {
  return {x: 0, y: topInset + headRow, width, height: width / Math.max(aspect, NARROWEST)}
}
