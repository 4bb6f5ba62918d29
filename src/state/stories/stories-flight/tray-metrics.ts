import {clamp} from '@/base/between'

/** Measures of the story tray and of the home header above it, so that all of it lines up. */
export const LIST_PAD = 10
export const TRAY_GAP = 10
/** The home's rows are laid out for a phone, also on a wider screen. */
export const HOME_ROW_DISPLAY = 402

const WHOLE_SLOTS = 4
const RESERVE = 20

export interface TrayMetrics {
  slot: number
  itemPad: number
  ring: number
  border: number
  inner: number
  avatar: number
  plus: number
  plusIcon: number
  label: number
  labelGap: number
  labelLine: number
  badgePad: number
  badgeText: number
  addW: number
  addH: number
  addR: number
  addTop: number
  addIcon: number
  suggestGap: number
  /** How much of a fifth face shows. */
  peek: number
}

const round = (x: number) => Math.floor(x + 0.5)

export const homeRowWidth = (width: number) => Math.min(width, HOME_ROW_DISPLAY)

// Readers keep their styles by the record, so the same width must always give the same one.
const byWidth = new Map<number, TrayMetrics>()
const byFace = new Map<string, TrayMetrics>()

function once<K>(cache: Map<K, TrayMetrics>, key: K, make: () => TrayMetrics) {
  let metrics = cache.get(key)
  if (!metrics) {
    metrics = make()
    cache.set(key, metrics)
  }
  return metrics
}

export function storyTrayMetrics(width: number): TrayMetrics {
  const w = Math.floor(width)
  const slot = clamp(Math.floor((w - LIST_PAD - RESERVE) / WHOLE_SLOTS), 60, 104)
  return once(byWidth, w, () => measure(slot, w))
}

/** The tray for faces of a given height. The app's own road is `storyTrayMetrics`. */
export function storyTrayMetricsFit(width: number, height: number): TrayMetrics {
  const w = Math.floor(width)
  const h = Math.floor(height)
  const slot = h + 2 * Math.max(4, round((h + 8) / 21))
  return once(byFace, `${w}x${h}`, () => measure(slot, w))
}

function measure(slot: number, width: number): TrayMetrics {
  const itemPad = Math.max(4, round(slot / 21))
  const ring = slot - 2 * itemPad
  const border = Math.max(2, round(ring / 44))
  const avatar = ring - 3 * border
  const inset = (ring - avatar) / 2
  const label = clamp(round(ring * 0.2917) / 2, 10, 13)
  const labelGap = Math.max(3, round(ring / 24))
  const labelLine = round(label * 1.25)
  const labelTop = (labelLine - 1.21 * label) / 2 + 0.97 * label
  return {
    slot,
    itemPad,
    ring,
    border,
    inner: ring - border,
    avatar,
    plus: round(ring / 3),
    plusIcon: round(ring / 6),
    label,
    labelGap,
    labelLine,
    badgePad: Math.max(4, round(ring / 18)),
    badgeText: clamp(round(ring * 0.1944) / 2, 7, 9.5),
    addW: round(0.559 * avatar),
    addH: round(0.378 * avatar),
    addR: round(0.176 * avatar),
    addTop: round(inset + 0.735 * avatar),
    addIcon: round(0.2 * avatar),
    suggestGap: Math.max(labelGap, round(inset + avatar + 0.286 * avatar - labelTop - ring)),
    peek: Math.max(0, width - LIST_PAD - WHOLE_SLOTS * slot),
  }
}

export const TOP_EDGE = 12
export const TOP_DOOR = 44
export const TOP_DOOR_Y = 1
export const TOP_ICON_GAP = 8
/** For faces that keep clear of three buttons; the app's top row lays itself out. */
export const TOP_ICONS_W = 3 * TOP_DOOR + 2 * TOP_ICON_GAP
export const OPENING_GAP = 14

const tray = storyTrayMetrics(HOME_ROW_DISPLAY)
export const STORIES_ROW_H = TRAY_GAP + tray.ring + tray.labelGap + tray.labelLine
