import type {TextStyle} from 'react-native'
import {text} from '@/atproto/lexicon/read'
import {createStore} from '@/base/store'
import {IS_ANDROID} from '@/env'
import {device} from '@/storage'

/** A flat style that may be changed in place. */
export type FlatTextStyle = {-readonly [Key in keyof TextStyle]: TextStyle[Key]}

const SCALES = ['-2', '-1', '0', '1', '2'] as const
export type FontScale = (typeof SCALES)[number]

export interface Fonts {
  scale: FontScale
  scaleMultiplier: number
  /** "theme" for the app's own faces; anything else means the phone's font. */
  family: string
}

const multipliers: Record<FontScale, number> = {
  '-2': 0.9375,
  '-1': 0.9375,
  '0': 1,
  '1': 1.0625,
  '2': 1.0625,
}

export function computeFontScaleMultiplier(scale: FontScale): number {
  return multipliers[scale] ?? 1
}

export function getFontScale(): FontScale {
  const kept = device.get(['fontScale'], text)
  return SCALES.find(scale => scale === kept) ?? '0'
}

export function getFontFamily(): string {
  return device.get(['fontFamily'], text) || 'theme'
}

const read = (): Fonts => {
  const scale = getFontScale()
  return {scale, scaleMultiplier: computeFontScaleMultiplier(scale), family: getFontFamily()}
}

/** The user's font choice, which every theme provider hands on to the texts below it. */
export const fontStore = createStore(read())

export function setFontScale(scale: FontScale) {
  device.set(['fontScale'], scale)
  fontStore.set(read())
}

export function setFontFamily(family: string) {
  device.set(['fontFamily'], family)
  fontStore.set(read())
}

const faces: Record<string, string> = {
  '400': 'Inter-Regular',
  '500': 'Inter-Medium',
  '600': 'Inter-SemiBold',
  '700': 'Inter-Bold',
  '800': 'Inter-Bold',
  '900': 'Inter-Bold',
}

/** Sets the font of a flat style in place: the face carries the weight and the slant. */
export function applyFonts(style: FlatTextStyle, family: string) {
  if (family !== 'theme') {
    style.letterSpacing = 0.25
    return
  }
  if (!IS_ANDROID) return
  const face = faces[String(style.fontWeight ?? '400')] ?? 'Inter-Regular'
  const upright = style.fontStyle !== 'italic'
  style.fontFamily = upright ? face : face === 'Inter-Regular' ? 'Inter-Italic' : `${face}Italic`
  delete style.fontWeight
  delete style.fontStyle
  const variants = (style.fontVariant ?? []) as string[]
  style.fontVariant = [...variants, 'no-contextual'] as TextStyle['fontVariant']
}

/** Large type is set a little tighter. */
function tracking(size: number) {
  if (size >= 30) return -0.8
  if (size >= 24) return -0.5
  return size >= 20 ? -0.3 : undefined
}

/** The Arabic face has the same weights, and no slant. */
const arabicFace = (face: string) =>
  face
    .replace('Inter-Italic', 'Inter-Regular')
    .replace('Inter-', 'Vazirmatn-')
    .replace('Italic', '')

/**
 * The style that reaches the platform's text: the user's font and size step, and the line height in
 * points where the style gives it as a factor (`leading_*`). Arabic letters join, so they take no
 * tracking, and stand taller. Text fields use this too.
 */
export function resolveTextStyle(flat: TextStyle, fonts: Fonts, arabic = false): FlatTextStyle {
  const style: FlatTextStyle = {...flat}
  applyFonts(style, fonts.family)
  if (style.fontSize) {
    style.letterSpacing ??= tracking(style.fontSize)
    style.fontSize = Math.round(style.fontSize * fonts.scaleMultiplier)
  }
  if (style.lineHeight) {
    const isFactor = style.lineHeight < 4
    const points = isFactor ? style.lineHeight * (style.fontSize ?? 15) : style.lineHeight
    const taller = arabic ? points * 1.1 : points
    style.lineHeight = isFactor || arabic ? Math.round(taller) : points
  }
  if (arabic) {
    delete style.letterSpacing
    if (style.fontFamily) style.fontFamily = arabicFace(style.fontFamily)
  }
  // The phone reads a property that is there, also where it holds nothing.
  if (style.letterSpacing === undefined) delete style.letterSpacing
  if (style.fontVariant === undefined) delete style.fontVariant
  return style
}
