import type {Insets} from '@/lib/voz/stage/types'

/** The sheet on which one picks what to say, in points. */
export const TALK = {
  head: 92,
  float: 5,
  foot: 16,
  emote: 56,
  emoteGap: 8,
  emoteSide: 10,
  emoteMin: 44,
  pad: 8,
  phrase: 38,
  phraseGap: 8,
  phraseIn: 14,
  phrasesSide: 12,
}
/** How much of the window the sheet takes at rest. */
export const TALK_REST_SHARE = 0.6

const {emote, emoteGap, emoteSide, emoteMin, phrase, phraseGap, phraseIn, phrasesSide} = TALK

const lined = (count: number, size: number, gap: number) => count * size + (count - 1) * gap

/** In how many rows things of these widths stand, one after the other. */
export function wrapRows(widths: readonly number[], max: number): number {
  let rows = 0
  let left = 0
  for (const width of widths) {
    if (rows === 0 || left + phraseGap + width > max) {
      rows++
      left = width
    } else left += phraseGap + width
  }
  return rows
}

/** In one line while they can be touched; else in lines of the same length. */
export function emoteFit(width: number, count: number) {
  const room = width - 2 * emoteSide
  const most = Math.max(1, count)
  const small = Math.min(emote, Math.floor((room - (most - 1) * emoteGap) / most))
  if (small >= emoteMin) return {size: small, cols: count, row: lined(count, small, emoteGap)}
  const fit = Math.max(1, Math.floor((room + emoteGap) / (emote + emoteGap)))
  const cols = Math.ceil(count / Math.ceil(count / fit))
  return {size: emote, cols, row: lined(cols, emote, emoteGap)}
}

export const talkCardWidth = (width: number, {left = 0, right = 0}: Partial<Insets> = {}) =>
  width - 2 * TALK.float - left - right

interface Box {
  width: number
  height: number
  insets?: Partial<Insets>
}

/** For a sheet that is laid out by sums; the app's own road is `emoteFit`. */
export function talkLayout(
  {width, height, insets = {}}: Box,
  phraseWidths: readonly number[],
  emotes: number,
) {
  const {head, pad} = TALK
  const cardW = talkCardWidth(width, insets)
  const {size: emoteSize, cols: emoteCols, row: emoteRow} = emoteFit(cardW, emotes)
  const emoteRows = Math.ceil(emotes / Math.max(1, emoteCols))
  const emoteBlock = 2 * pad + lined(emoteRows, emoteSize, emoteGap)
  const chips = phraseWidths.map(text => text + 2 * phraseIn)
  const rows = wrapRows(chips, cardW - 2 * phrasesSide)
  const phraseBlock = 2 * pad + lined(rows, phrase, phraseGap)
  const foot = Math.max(insets.bottom ?? 0, TALK.foot)
  const content = head + emoteBlock + phraseBlock + foot
  const full = height - (insets.top ?? 0)
  const card = Math.min(full, content)
  const fits = Math.floor((card - head - emoteBlock - pad + phraseGap) / (phrase + phraseGap))
  return {
    cardW,
    emoteSize,
    emoteCols,
    emoteRow,
    emoteRows,
    rows,
    content,
    full,
    card,
    shown: Math.max(0, Math.min(rows, fits)),
    scroll: Math.max(0, content - full),
  }
}
