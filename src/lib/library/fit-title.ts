import {hasArabicChars} from '@/locale/direction'

export interface TitleFit {
  size: number
  lineHeight: number
  /** For how many there is room. */
  lines: number
  /** How far they reach at most. */
  width: number
}

interface Room {
  width: number
  height: number
  /** The size that a short title has, and that below which nobody can read it. */
  largest: number
  smallest: number
  /** What stands between two letters. */
  tracking?: number
  /** A few words are better set a little smaller than each on a line of its own. */
  fewLines?: number
}

/** Letters by how wide they are, measured by the size, in the bold faces of covers. */
const WIDTHS: readonly (readonly [RegExp, number])[] = [
  [/[iljtfI.,:;!'’()]/, 0.41],
  [/[rscz“”-]/, 0.55],
  [/[mwMW@—…]/, 1],
  [/[\p{Lu}&]/u, 0.77],
]
const OTHER = 0.65
const ARABIC_WIDTHS: typeof WIDTHS = [
  [/[اأإآلرزدذ]/, 0.36],
  [/[سشصض]/, 0.85],
]
const ARABIC_OTHER = 0.55
/** These end in a long stroke. */
const ARABIC_ENDING = /[بتثفكقنىيسشصض]$/
const BLANK = 0.28

function widthOf(word: string, isArabic: boolean): number {
  const widths = isArabic ? ARABIC_WIDTHS : WIDTHS
  const other = isArabic ? ARABIC_OTHER : OTHER
  const width = [...word].reduce(
    (sum, letter) => sum + (widths.find(([letters]) => letters.test(letter))?.[1] ?? other),
    0,
  )
  return ARABIC_ENDING.test(word) ? width + ARABIC_OTHER : width
}

/** How many lines words take, or `Infinity` where one of them is wider than a line. */
function linesOf(words: readonly number[], width: number, blank: number): number {
  let lines = 1
  let taken = 0
  for (const word of words) {
    if (word > width) return Infinity
    const next = taken ? taken + blank + word : word
    if (next > width) lines++
    taken = next > width ? word : next
  }
  return lines
}

/** The largest size at which a title stands whole in its room. One that is too long for any is cut. */
export function fitTitle(
  title: string,
  {width, height, largest, smallest, tracking = 0, fewLines = Infinity}: Room,
): TitleFit {
  const isArabic = hasArabicChars(title)
  const words = title.split(/\s+/).filter(Boolean)
  const ems = words.map(word => widthOf(word, isArabic))
  for (let size = Math.round(largest); ; size--) {
    // Small letters would lose their accents in a tight line.
    const leading = isArabic ? 1.5 : size < 12 ? 1.26 : 1.17
    const lineHeight = Math.round(size * leading)
    const most = size > largest * 0.6 ? fewLines : Infinity
    const room = Math.max(1, Math.min(most, Math.floor(height / lineHeight)))
    const widths = ems.map((em, at) => em * size + words[at].length * tracking)
    const linesIn = (within: number) => linesOf(widths, within, BLANK * size)
    const lines = linesIn(width)
    if (lines > room && size > smallest) continue
    if (lines > room) return {size, lineHeight, lines: room, width}
    // Lines of about one length, not a last one of a single word.
    let even = width
    while (lines > 1 && linesIn(even * 0.95) === lines) even *= 0.95
    return {size, lineHeight, lines: room, width: Math.ceil(even)}
  }
}
