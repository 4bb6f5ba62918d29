import type {CoachOptions} from './types'

/** How large the coach's card is for its words, worked out from their letters alone. */

export const COACH_CARD = {
  MIN_SCALE: 0.85,
  MAX_SCALE: 1.3,
  MIN_W: 168,
  MAX_W: 300,
  /** Beside the sticks it may be wider. */
  MAX_W_LOW: 420,
  PAD_X: 14,
  PAD_Y: 9,
  HEAD: 16,
  HEAD_BARE: 0,
  LINE: 18,
  GAP: 3,
  BUTTON: 36,
  BUTTON_GAP: 6,
} as const

const {PAD_X, PAD_Y, HEAD, HEAD_BARE, LINE, GAP, BUTTON, BUTTON_GAP, MAX_SCALE} = COACH_CARD

/** The type size of the words, and the width of a letter for it. */
export const COACH_TEXT = 13
const LETTER = 0.56 * COACH_TEXT

const lines = (words: string, width: number, scale: number) =>
  Math.max(1, Math.ceil((words.length * LETTER * scale) / (width * 0.94)))

/** Word by word, as the phone breaks them. */
export function wrappedLines(words: string, width: number, scale: number): number {
  const letter = LETTER * scale
  let count = 1
  let used = 0
  for (const word of words.split(/\s+/)) {
    const wide = word.length * letter
    if (used > 0 && used + letter + wide > width) {
      count++
      used = wide
    } else used += (used > 0 ? letter : 0) + wide
  }
  return count
}

export const buttonWidth = (label: string, scale: number) =>
  Math.max(56, label.length * LETTER * 1.08 * scale + 28)

/** The width at which the words take two lines. */
export function twoLineWidth({words, buttons}: CoachOptions, scale: number): number {
  const beside = buttons.length > 0 ? widestButton(buttons, scale) + 10 : 0
  return (words.length * LETTER * scale) / 2 / 0.9 + 2 * PAD_X + beside
}

const widestButton = (buttons: readonly string[], scale: number) =>
  Math.max(...buttons.map(label => buttonWidth(label, scale)))

export function cardHeight(
  {words, buttons, bare}: CoachOptions,
  width: number,
  dock: 'top' | 'bottom',
  scale = 1,
  wrap = false,
): number {
  const count = buttons.length
  const isLow = dock === 'bottom'
  const beside = isLow && count > 0 ? widestButton(buttons, scale) + 10 : 0
  const room = width - 2 * PAD_X - beside
  const text = (wrap ? wrappedLines : lines)(words, room, scale) * LINE * scale
  const head = 2 * PAD_Y + (bare ? HEAD_BARE : HEAD) + GAP
  if (!isLow) return head + text + (count > 0 ? GAP + 2 + BUTTON : 0) + 1
  const column = count > 0 ? count * BUTTON + (count - 1) * BUTTON_GAP : 0
  return head + Math.max(text, column) + 1
}

const LOW_SCALE_STEP = 0.1
const LOW_SCALES = [1, 0.9]

/** The text scales that are tried at the bottom, the largest first. */
export function lowSizes(scale: number): number[] {
  const {MIN_SCALE} = COACH_CARD
  if (scale <= MIN_SCALE) return [scale]
  const steps: number[] = []
  for (let size: number = MAX_SCALE; size > MIN_SCALE; size -= LOW_SCALE_STEP) steps.push(size)
  const sizes = [MIN_SCALE, ...steps, ...LOW_SCALES.filter(size => size > MIN_SCALE)]
  return [...new Set(sizes.map(size => Number(size.toFixed(6))))]
    .filter(size => size <= scale + 1e-9)
    .sort((a, b) => b - a)
}
