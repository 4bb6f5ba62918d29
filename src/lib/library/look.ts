import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'

export const SPACE = {xs: 4, sm: 8, md: 12, lg: 16, xl: 24} as const
export const RADIUS = {sm: 8, md: 12, lg: 20, pill: 999} as const
export const CARD = {heroHeight: 208} as const
export const AVATAR = {sm: 28, md: 40, lg: 64, xl: 96} as const
export const LIBRARY = {
  indigo: '#4338CA',
  indigoSubtle: '#4338CA1A',
  indigoDark: '#312E81',
} as const
export const MEDIA_BADGE = {audio: '#4338CA', video: '#B4233C', read: '#0F766E'} as const

/** By which way one takes a text in. */
export function getMediaBadge({
  audio_url,
  youtube_url,
}: {
  audio_url?: string | null
  youtube_url?: string | null
}) {
  if (audio_url) return {icon: '🎧', label: msg`Listen`, color: MEDIA_BADGE.audio}
  if (youtube_url) return {icon: '🎬', label: msg`Watch`, color: MEDIA_BADGE.video}
  return {icon: '📖', label: msg`Read`, color: MEDIA_BADGE.read}
}

/** Hardly seen: rows lie on the page, and don't float. */
export const ELEVATION = {subtle: {boxShadow: '0 1px 2px rgba(11, 13, 17, 0.02)'}} as const

/** The letters of books. Phones have their own, and no other name for it. */
export const SERIF = 'serif'
/** The face that the phone has for one that a cover names. */
export const faceOf = (fontFamily: string | undefined) =>
  fontFamily === 'Georgia' ? SERIF : fontFamily

export interface CoverVariants {
  /** 0 to 9. */
  template: number
  fontFamily?: 'Georgia'
  /** 0 to 2. */
  caseStyle: number
  /** 0 to 3. */
  gradientDir: number
  /** 0 to 2. */
  tintLevel: number
  mirrored: boolean
}

/** 32 bits, as the covers have always been told apart. */
function hashOf(slug: string): number {
  let hash = 0
  for (let at = 0; at < slug.length; at++) hash = (Math.imul(hash, 37) + slug.charCodeAt(at)) | 0
  return Math.abs(hash)
}

/** How the cover of a document differs from others. The same slug always has the same one. */
export function getCoverVariants(slug?: string | null): CoverVariants {
  if (!slug) {
    return {
      template: 0,
      fontFamily: 'Georgia',
      caseStyle: 0,
      gradientDir: 0,
      tintLevel: 1,
      mirrored: false,
    }
  }
  const hash = hashOf(slug)
  return {
    template: hash % 10,
    fontFamily: (hash >> 4) % 2 === 0 ? 'Georgia' : undefined,
    caseStyle: (hash >> 6) % 3,
    gradientDir: (hash >> 8) % 4,
    tintLevel: (hash >> 10) % 3,
    mirrored: (hash >> 12) % 2 === 1,
  }
}

export interface CoverInks {
  /** Deep, so that white can be read on it. */
  ground: string
  /** The ground where light falls on it. */
  tone: string
  /** What is printed on it. */
  shine: string
}

const INKS = [
  ['#16345C', '#22487A', '#F2A65A'],
  ['#A63A24', '#BD4A31', '#FBD9A5'],
  ['#0F5148', '#176A5F', '#F4C95D'],
  ['#4B2A63', '#613A7D', '#F7A6A0'],
  ['#8A5510', '#A06A1F', '#FCE3B4'],
  ['#1B5E3A', '#27754B', '#C4E38B'],
  ['#6E1F35', '#892D46', '#F8C0A0'],
  ['#22489E', '#315BB8', '#FFD166'],
  ['#3E2F25', '#553F31', '#E9B872'],
  ['#0E5A70', '#187089', '#FF9F6B'],
  ['#8A2B5C', '#A13A70', '#FFC9DA'],
  ['#2B3A2F', '#3C5042', '#E8A33D'],
  ['#3C6382', '#4A7494', '#FFDDB0'],
  ['#2A3140', '#3B4456', '#FF7F66'],
  ['#566018', '#697424', '#F6EFB0'],
  ['#3A36A0', '#4D49B8', '#A9E0F5'],
  ['#7A4436', '#92554A', '#BFE3D6'],
] as const

/** What is drawn on a cover, and in which colours. Taken as the variants are, each layout would have its own. */
export function coverSeed(slug?: string | null): number {
  let hash = 0x811c9dc5
  for (const letter of slug ?? '') hash = Math.imul(hash ^ letter.charCodeAt(0), 0x01000193)
  hash = Math.imul(hash ^ (hash >>> 15), 0x2c1b3c6d)
  return (hash ^ (hash >>> 13)) >>> 0
}

/** The three colours in which a cover is printed. */
export function coverInksForSlug(slug?: string | null): CoverInks {
  const [ground, tone, shine] = INKS[coverSeed(slug) % INKS.length]
  return {ground, tone, shine}
}

export function coverGradientForSlug(slug?: string | null): readonly [string, string] {
  const {ground, tone} = coverInksForSlug(slug)
  return [ground, tone]
}

const DIRECTIONS = [
  {start: {x: 0, y: 0}, end: {x: 1, y: 1}},
  {start: {x: 0.5, y: 0}, end: {x: 0.5, y: 1}},
  {start: {x: 1, y: 0}, end: {x: 0, y: 1}},
  {start: {x: 0, y: 0.5}, end: {x: 1, y: 0.5}},
] as const

export const getGradientDirection = (direction: number) => DIRECTIONS[direction] ?? DIRECTIONS[0]

/** In capitals, or as it is written: small letters alone would be wrong for names. */
export const formatTitle = (title: string, caseStyle: number) =>
  caseStyle === 1 ? title.toUpperCase() : title

const TYPES: Record<string, MessageDescriptor> = {
  essay: msg`Essay`,
  article: msg`Article`,
  talk: msg({message: 'Talk', context: 'A text in the library'}),
  interview: msg`Interview`,
  story: msg({message: 'Story', context: 'A text in the library'}),
  book_excerpt: msg`Book excerpt`,
}
const TEXT = msg({message: 'Text', context: 'A text in the library'})

export const getContentTypeLabel = (
  translate: (words: MessageDescriptor) => string,
  type: string,
) => translate(Object.hasOwn(TYPES, type) ? TYPES[type] : TEXT)
