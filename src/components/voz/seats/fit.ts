import {
  NAME_LAST_SCALE,
  NAME_MIN_SCALE,
  OPTICAL,
  PLATE_PAD,
  WRAP_SLACK,
} from '@/lib/voz/stage/measures'

/** How names and words are set in the little room beside a face. */

interface NameSet {
  lines: 1 | 2
  /** Of the name's full size. */
  scale: number
  /** How far it may still shrink when it is laid out. */
  min: number
}

interface NameFit {
  /** The name's width, and its widest word's, at `NAME_MIN_SCALE` of the full size. */
  fit: number | null
  word?: number | null
  room: number
  small: boolean
  /** It has a space to break at. */
  breaks: boolean
  far?: boolean
}

export function nameSet({fit, word, room, small, breaks, far = false}: NameFit): NameSet {
  if (fit === null) return {lines: 1, scale: 1, min: NAME_MIN_SCALE}
  const usable = room - WRAP_SLACK
  if (fit <= usable) {
    return {lines: 1, scale: Math.min(1, (NAME_MIN_SCALE * usable) / fit), min: NAME_MIN_SCALE}
  }
  const under = (width: number) => (OPTICAL * NAME_MIN_SCALE * usable) / width
  const one = under(fit)
  if (!breaks || (far && one >= NAME_LAST_SCALE)) {
    return {lines: 1, scale: Math.max(NAME_LAST_SCALE, one), min: NAME_LAST_SCALE}
  }
  const cap = far ? NAME_LAST_SCALE : small ? NAME_MIN_SCALE : 1
  const scale = Math.max(NAME_LAST_SCALE, Math.min(cap, under(word ?? fit)))
  return {lines: 2, scale, min: NAME_LAST_SCALE}
}

interface NameSlot {
  /** From the left of the face's box. */
  left: number
  width: number
  /** The edge from which it hangs. */
  from: 'left' | 'right'
  /** The widest box that is centred under the face. */
  centre: number
}

/** A name that fits stands centred under its face; a longer one grows away from the edge. */
export function underSlot(
  x: number,
  box: number,
  room: number,
  edges: {left: number; right: number},
): NameSlot {
  const toLeft = x - edges.left
  const toRight = edges.right - x
  const from = toLeft <= toRight ? 'left' : 'right'
  const centre = Math.max(0, 2 * Math.min(toLeft, toRight))
  const width = Math.max(centre, room + PLATE_PAD)
  const start = from === 'left' ? edges.left : edges.right - width
  return {left: start - (x - box / 2), width, from, centre}
}

/** The lane beside a face, in which it says that it waits. */
export const WAITING = {
  size: 11,
  least: 0.8,
  last: 0.7,
  /** What the lane keeps free beside the words. */
  reserved: 4,
  height: 30,
  line: 1.25,
  /** The width of a letter for its size. */
  letter: 0.52,
}

interface WaitingFit {
  text: string
  fontSize: number
  lines: 1 | 2
}

/** The words on one line, or else on two, as large as the lane allows. */
export function waitingShort(lane: number, scale: number, words: string): WaitingFit {
  const {size, least, last, reserved, height, line, letter} = WAITING
  const smallest = size * least
  const across = (text: string) => (lane - 8 - reserved) / (text.length * letter)
  const one = Math.min(size * scale, across(words), (height - 2) / line)
  if (one >= smallest) return {text: words, fontSize: one, lines: 1}
  const halves = halved(words)
  const longer = halves.reduce((long, half) => (half.length > long.length ? half : long))
  if (halves.length > 1 && Math.min(size * scale, across(longer)) >= smallest) {
    return {text: halves.join('\n'), fontSize: smallest, lines: 2}
  }
  return {text: words, fontSize: Math.max(one, size * last), lines: 1}
}

/** Broken at the space nearest to the middle. */
function halved(words: string): string[] {
  const off = (at: number) => Math.abs(at - words.length / 2)
  const spaces = [...words.matchAll(/\s/g)].map(({index}) => index)
  if (spaces.length === 0) return [words]
  const at = spaces.reduce((best, space) => (off(space) < off(best) ? space : best))
  return [words.slice(0, at), words.slice(at + 1)]
}
