import type {ReactNode} from 'react'
import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'
import {dropCapture} from '@/platform/view-capture'

/** In the window. */
export interface LandingRect {
  x: number
  y: number
  width: number
  height: number
}

type Measure = (done: (rect?: LandingRect) => void) => void

/** A measured piece of the screen that a flight lands on. */
export interface LandingPart {
  /** Where it was last seen at rest. */
  frame?: LandingRect
  /** Where it is now, for the flight under way. */
  live?: LandingRect
  /** Draws it, without anything to press. */
  copy?: ReactNode
  liveCopy?: ReactNode
  /** The files of its pictures. */
  file?: string
  liveFile?: string
  /** While it is mounted. */
  measure?: Measure
}

/** The piece of an island that flies, and where it starts from. */
export interface Landing {
  key: string
  node: ReactNode
  source: LandingRect
  /** Hands it over again from where it stands by then: its list may have been scrolled. */
  measure: () => void
}

export const MAIN_PART = 'main'
/** A picture of the whole page, which then stands for all of its parts. */
export const PICTURE_PART = 'picture'

/** The people who looked at a profile, from the profile's island to their own screen. */
export const VIEWS_LANDING = 'profile-views'

const MEASURE_WAIT = 400

const keys = new Map<string, Map<string, LandingPart>>()
const sources = new Map<string, LandingRect>()
/** Their destination is there, but not where a flight could land. */
const off = new Set<string>()
const version = createStore(0)

export const useLandingVersion = () => version.useValue()
export const landingChanged = () => version.set(now => now + 1)

export function landingParts(key: string): Map<string, LandingPart> {
  let parts = keys.get(key)
  if (!parts) {
    parts = new Map()
    keys.set(key, parts)
  }
  return parts
}

export function partOf(key: string, name = MAIN_PART): LandingPart {
  const parts = landingParts(key)
  let part = parts.get(name)
  if (!part) {
    part = {}
    parts.set(name, part)
  }
  return part
}

export const rectOf = (part?: LandingPart) => part?.live ?? part?.frame
export const copyOf = ({live, liveCopy, copy}: LandingPart) => (live && liveCopy) || copy

/** Where a flight lands, if it can. */
export const landingTarget = (key: string) =>
  off.has(key) ? undefined : rectOf(keys.get(key)?.get(MAIN_PART))

/** Whether there is a place to draw a piece at, and something that draws it. */
export const isDrawn = (part?: LandingPart) => Boolean(part && rectOf(part) && copyOf(part))

/** A flight that can land has a picture of the whole page to land with. */
const isPictured = (key: string) =>
  landingTarget(key) !== undefined && isDrawn(keys.get(key)?.get(PICTURE_PART))

export const useIsLandingPictured = (key?: string) =>
  version.useValue(() => key !== undefined && isPictured(key))

export const isLandingOff = (key: string) => off.has(key)

const sameRect = (a: LandingRect, b: LandingRect) =>
  a.x === b.x && a.y === b.y && a.width === b.width && a.height === b.height

/** Takes a measured frame, unless the piece is on its way in or scrolled out of its place. */
export function settleLanding(
  part: LandingPart,
  rect: LandingRect | undefined,
  windowHeight: number,
  highest = 0,
): boolean {
  if (!rect || Math.abs(rect.x) > 2 || rect.y < highest || rect.y >= windowHeight) return false
  if (!part.frame || !sameRect(part.frame, rect)) {
    part.frame = rect
    landingChanged()
  }
  return true
}

/** Asks the mounted parts where they stand now. It calls back once, whatever they answer. */
export function measureLandingNow(key: string, done: () => void) {
  off.delete(key)
  const mounted = [...landingParts(key)].filter(([, part]) => part.measure)
  let waiting = mounted.length
  let over = false
  const finish = () => {
    if (over) return
    over = true
    clearTimeout(timer)
    const main = keys.get(key)?.get(MAIN_PART)
    if (main?.measure && !main.live) off.add(key)
    landingChanged()
    done()
  }
  const timer = setTimeout(finish, MEASURE_WAIT)
  if (waiting === 0) return finish()
  for (const [, part] of mounted) {
    part.measure?.(rect => {
      part.live = rect
      if (--waiting === 0) finish()
    })
  }
}

function forgetLive(part: LandingPart) {
  if (part.liveFile) dropCapture(part.liveFile)
  part.live = part.liveCopy = part.liveFile = undefined
}

/** After a flight, what was measured for it no longer counts. */
export function clearLandingLive(key: string) {
  for (const part of landingParts(key).values()) forgetLive(part)
  landingChanged()
}

export const sourceRect = (key: string) => sources.get(key)
export const keepSourceRect = (key: string, rect: LandingRect) => void sources.set(key, rect)

const ready = new Set<string>()
const waiters = new Map<string, Set<() => void>>()

/** The destination stands as it will stay. It takes that back when it goes. */
export function markLandingReady(key: string) {
  ready.add(key)
  for (const waiter of [...(waiters.get(key) ?? [])]) waiter()
  return () => void ready.delete(key)
}

/** Calls every time the destination becomes ready, and now if it is. */
export function onLandingReady(key: string, listener: () => void) {
  const set = waiters.get(key) ?? new Set()
  waiters.set(key, set.add(listener))
  if (ready.has(key)) listener()
  return () => void set.delete(listener)
}

/** Runs once: when the destination is ready, or when the time is over. */
export function whenLandingReady(key: string, run: () => void, wait: number): () => void {
  let stop = () => {}
  const end = () => {
    stop()
    clearTimeout(timer)
  }
  const once = () => {
    end()
    run()
  }
  const timer = setTimeout(once, wait)
  if (ready.has(key)) once()
  else stop = onLandingReady(key, once)
  return end
}

/** A page's last picture takes the place of the one before. Without one, there is none. */
export function keepPicture(part: LandingPart, file?: string, copy?: ReactNode) {
  if (part.file && part.file !== file) dropCapture(part.file)
  part.file = file
  part.copy = copy
}

// Pictures and copies show an account's own page.
registerAccountReset('landing flights', () => {
  for (const parts of keys.values()) {
    for (const part of parts.values()) {
      forgetLive(part)
      if (!part.measure) part.copy = undefined
    }
    const picture = parts.get(PICTURE_PART)
    if (picture) keepPicture(picture)
  }
  landingChanged()
})
