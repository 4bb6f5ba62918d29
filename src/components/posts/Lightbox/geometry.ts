import {PixelRatio} from 'react-native'
import type {ImageTransform, Point} from './transform'

export interface Size {
  width: number
  height: number
}

export interface SafeArea extends Size, Point {}

interface ThumbPlace extends Size {
  pageX: number
  pageY: number
}

export const MIN_SCREEN_ZOOM = 2
export const MAX_ORIGINAL_IMAGE_ZOOM = 2
const PIXEL_RATIO = PixelRatio.get()

const snap = (value: number) => {
  'worklet'
  return Math.round(value * PIXEL_RATIO) / PIXEL_RATIO
}

/** The whole picture in the largest size that fits. */
export function fitted(aspect: number, area: Size): Size {
  'worklet'
  return aspect > area.width / area.height
    ? {width: area.width, height: area.width / aspect}
    : {width: area.height * aspect, height: area.height}
}

/** The whole picture in the smallest size that leaves no gap. */
function filling(aspect: number, area: Size): Size {
  'worklet'
  return aspect > area.width / area.height
    ? {width: area.height * aspect, height: area.height}
    : {width: area.width, height: area.width / aspect}
}

/** A picture on its way from its place on the page (0) to the whole screen (1). */
export function interpolateTransform(
  progress: number,
  thumb: ThumbPlace,
  area: SafeArea,
  aspect: number,
) {
  'worklet'
  const small = filling(aspect, thumb)
  const full = fitted(aspect, area)
  const startScale = Math.min(small.width / full.width, small.height / full.height)
  const between = (from: number, to: number) => from + (to - from) * progress
  const startX = thumb.pageX - area.x + thumb.width / 2 - area.width / 2
  const startY = thumb.pageY - area.y + thumb.height / 2 - area.height / 2
  const cropX = between(thumb.width / startScale / full.width, 1)
  const cropY = between(thumb.height / startScale / full.height, 1)
  return {
    move: {x: snap(between(startX, 0)), y: snap(between(startY, 0)), scale: between(startScale, 1)},
    /** The frame shows as much as the page did; what is in it keeps its shape. */
    frame: {scaleX: cropX, scaleY: cropY},
    content: {scaleX: 1 / cropX, scaleY: 1 / cropY},
  }
}

export const maxZoom = (pixelWidth: number, areaWidth: number) => {
  'worklet'
  return Math.max(MIN_SCREEN_ZOOM, (pixelWidth / areaWidth) * MAX_ORIGINAL_IMAGE_ZOOM)
}

/** How far a double tap zooms in: until the picture fills the screen, if it has the pixels. */
export function doubleTapZoom({width, height}: Size, area: Size): number {
  'worklet'
  const image = width / height
  const screen = area.width / area.height
  const fill = Math.max(image / screen, screen / image, MIN_SCREEN_ZOOM)
  return Math.min(fill, maxZoom(width, area.width))
}

/** A picture that is larger than the screen leaves no gap, and one that is smaller stays in the middle. */
function clampTranslation(translation: number, size: number, screen: number): number {
  'worklet'
  const most = Math.max(0, (size - screen) / 2)
  return Math.min(Math.max(translation, -most), most)
}

/** What is missing to keep a picture in bounds. */
export function getExtraTranslationToStayInBounds(
  {x, y, scale}: ImageTransform,
  area: Size,
  aspect: number,
): Point {
  'worklet'
  const {width, height} = fitted(aspect, area)
  return {
    x: clampTranslation(x, width * scale, area.width) - x,
    y: clampTranslation(y, height * scale, area.height) - y,
  }
}

/** "1.3K", "25M": the count beside an action. */
export function formatCount(count: number): string {
  const short = (value: number, unit: string) =>
    `${value >= 10 ? Math.floor(value) : (Math.round(value * 10) / 10).toFixed(1)}${unit}`
  if (count < 1000) return String(count)
  return count < 1_000_000 ? short(count / 1000, 'K') : short(count / 1_000_000, 'M')
}
