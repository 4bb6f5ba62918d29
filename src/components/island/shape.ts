import {between} from '@/base/between'
import {PILL_SIDE, SPINE} from '@/components/spine/geometry'
import {
  ISLAND_ON_KB_GAP,
  ISLAND_RADIUS,
  ISLAND_SIDE,
  SHEET_GAP,
  SHEET_TOP_CORNER,
  SKY,
  SLIDE_CLEAR,
} from './measures'

/** What an island grows out of: its distance from the screen's sides and foot, and its height. */
export interface IslandOrigin {
  left: number
  right: number
  bottom: number
  height: number
}

/** What an island is. It changes with the screen and its owner's wishes, not with the finger. */
export interface IslandForm {
  /** It can be dragged up until it fills the screen. */
  becomesWhole: boolean
  /** One that becomes whole rests above the bar, and not at the screen's foot. */
  aboveBar: boolean
  /** It comes up from below the screen, and does not grow out of its origin. */
  slideUp: boolean
  /** It has two heights, and rests at either. */
  growsInPlace: boolean
  /** The keyboard lifts it as it is, and does not cut it short. */
  rises?: boolean
  collapsedH: number
  fullH: number
  origin?: IslandOrigin
  barBottom: number
  /** How far above its line it rests. */
  seat: number
  /** Where its input field stands above the screen's foot. */
  fieldBottom: number
  /** Radius of the screen's own corners; 0 for a screen without. */
  cornerOfGlass: number
  bottomRadius?: number
  topInset: number
  /** What has to stay free below that. */
  sky: number
  screenH: number
}

/** Where its motion stands. */
export interface IslandMoves {
  /** From its origin (0) to its rest (1). */
  progress: number
  targetH: number
  expanded: number
  /** Height that an upward drag adds. */
  lift: number
  /** How far it fills the screen. */
  full: number
  /** A whole island leaves a gap at the top, as a sheet does. */
  sheet: number
  /** How far it has become the page that it opens. */
  exitGrow: number
  /** It runs to the screen's sides. */
  bleed: number
  keyboard: number
}

/** Islands that end above the bar rise with the keyboard only as far as it comes near them. */
const keyboardLift = ({barBottom}: IslandForm, keyboard: number) => {
  'worklet'
  return keyboard > 0 ? Math.max(0, keyboard - barBottom + 8) : 0
}

const raiseFrom = (form: IslandForm, keyboard: number, rest: number) => {
  'worklet'
  if (form.aboveBar) return keyboardLift(form, keyboard)
  return keyboard > 0 ? Math.max(0, keyboard + ISLAND_ON_KB_GAP - rest) : 0
}

export function restBottom(form: IslandForm, at: IslandMoves): number {
  'worklet'
  if (!form.becomesWhole) {
    return form.barBottom * (1 - at.bleed) + keyboardLift(form, at.keyboard) + form.seat
  }
  const rest = form.aboveBar ? form.barBottom + form.seat : ISLAND_SIDE
  const start = form.origin?.bottom ?? form.barBottom
  const by = form.slideUp ? 1 : at.progress
  return between(start, rest, by) + raiseFrom(form, at.keyboard, rest)
}

export function restHeight(form: IslandForm, at: IslandMoves): number {
  'worklet'
  const target = form.growsInPlace ? between(form.collapsedH, form.fullH, at.expanded) : at.targetH
  const by = form.slideUp ? 1 : at.progress
  if (!form.becomesWhole) {
    const grown = between(SPINE.PILL_H, target, at.progress) + at.lift * at.progress
    if (form.rises) return Math.min(grown, form.screenH - form.topInset - 12 - restBottom(form, at))
    return Math.max(SPINE.PILL_H, grown - keyboardLift(form, at.keyboard))
  }
  const start = form.origin?.height ?? SPINE.PILL_H
  const foot = ISLAND_SIDE + form.seat + raiseFrom(form, at.keyboard, ISLAND_SIDE)
  const room = form.screenH - form.topInset - Math.max(SKY, form.sky) - foot
  return Math.max(start, Math.min(room, between(start, target, by))) + at.lift * by
}

/** Corners at a keyboard are less round: there the island ends on a straight edge. */
export const kbFlatness = (keyboard: number) => {
  'worklet'
  return 0.4 * Math.min(1, keyboard / 120)
}

interface GroundShape {
  /** How far the content reaches above its line, and below it. */
  contentTop: number
  contentBottom: number
  /** The corners at rest. */
  restTop: number
  restBottom: number
  /** The screen's own. */
  display: number
}

/**
 * For content with a ground of its own, which grows with it until it is whole (`k` is 1); the app's islands are one
 * panel.
 */
export function wholeGround(
  shape: GroundShape,
  topTo: number,
  k: number,
  bottomExtra: number,
  kBottom = k,
  flat = 0,
) {
  'worklet'
  const above = between(shape.contentTop, topTo, k)
  return {
    top: -above,
    height: above + bottomExtra + shape.contentBottom * (1 - k),
    topRadius: between(shape.restTop, shape.display, k),
    bottomRadius: between(shape.restBottom, shape.display, kBottom) * (1 - flat),
  }
}

export interface IslandFrame {
  left: number
  right: number
  bottom: number
  height: number
  topRadius: number
  bottomRadius: number
  /** How far it still lies below its place. */
  slide: number
  /** How far it is whole. */
  whole: number
}

/** Where the island stands, for every frame of its motion. */
export function islandFrame(form: IslandForm, at: IslandMoves): IslandFrame {
  'worklet'
  const base = restHeight(form, at)
  const whole = Math.max(at.exitGrow, at.full)
  const sheet = at.sheet * (1 - at.exitGrow)
  const overKeyboard = form.becomesWhole && !form.aboveBar && at.keyboard > 0
  const foot = overKeyboard ? at.keyboard + ISLAND_ON_KB_GAP : 0
  const most = form.screenH - sheet * (form.topInset + Math.max(SHEET_GAP, form.sky)) - foot
  const height = between(base, most, whole)
  const bottom = between(restBottom(form, at), foot, whole)
  const display = whole * (1 - sheet)

  const by = form.slideUp ? 1 : at.progress
  const side = ISLAND_SIDE * (1 - at.bleed)
  const left = between(form.origin?.left ?? PILL_SIDE, side, by) * (1 - whole)
  const right = between(form.origin?.right ?? PILL_SIDE, side, by) * (1 - whole)

  const start = (form.origin?.height ?? SPINE.PILL_H) / 2
  const glass = form.becomesWhole && form.cornerOfGlass > 0
  const topRest = glass ? SHEET_TOP_CORNER : ISLAND_RADIUS * (1 - at.bleed)
  const bottomRest =
    glass && !form.aboveBar
      ? form.cornerOfGlass - ISLAND_SIDE
      : (form.bottomRadius ?? ISLAND_RADIUS) * (1 - at.bleed)
  const topRadius = between(between(start, topRest, by), form.cornerOfGlass, display)
  const bottomRadius =
    between(between(start, bottomRest, by), form.cornerOfGlass, whole) *
    (1 - kbFlatness(at.keyboard))

  const slide = form.slideUp ? (1 - at.progress) * (height + bottom + SLIDE_CLEAR) : 0
  return {left, right, bottom, height, topRadius, bottomRadius, slide, whole}
}

/** How far the island's upper edge rises from its rest until it is whole. */
export function growRoom(form: IslandForm, at: IslandMoves): number {
  'worklet'
  const gap = at.sheet * (form.topInset + Math.max(SHEET_GAP, form.sky))
  return form.screenH - gap - restBottom(form, at) - restHeight(form, at)
}

/** How far the field lies below the island's lower edge, so that it keeps its place on the screen. */
export function fieldDrop(form: IslandForm, frame: IslandFrame, keyboard: number): number {
  'worklet'
  const raise = keyboard > 0 ? keyboard + ISLAND_ON_KB_GAP - ISLAND_SIDE : 0
  return frame.bottom - (raise + form.fieldBottom)
}

/** The mark above the island comes with the last of its opening, and goes before it is whole. */
export function topMarkOpacity(progress: number, whole: number): number {
  'worklet'
  const there = Math.min(1, Math.max(0, (progress - 0.8) * 5))
  return 0.55 * there * (1 - Math.min(1, whole * 4))
}
