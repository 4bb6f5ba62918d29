/** The measures of the list of tables in the lobby. */
export const OPEN_CARD_GAP = 8
const CARD_LEAST = 196
const CARD_H = 78
/** With a title of two lines. */
const CARD_H_MOST = 97
/** Where everything stands on one line. */
const LINE_H = 58

/** Two cards or more stand side by side where they have room. */
export function openColumns(room: number): {columns: number; width: number} {
  const columns = Math.max(1, Math.floor((room + OPEN_CARD_GAP) / (CARD_LEAST + OPEN_CARD_GAP)))
  return {columns, width: Math.floor((room - (columns - 1) * OPEN_CARD_GAP) / columns)}
}

export const openCardHeight = (stacked: boolean) => (stacked ? LINE_H : CARD_H)

interface ListRoom {
  stacked: boolean
  /** Free under the last line. */
  foot: number
}

/**
 * A part of the next line shows that there is more. Lines that fit may be as tall as their letters need:
 * Arabic ones, or large ones.
 */
export function openListMax(lines: number, room: number, {stacked, foot}: ListRoom): number {
  const step = (stacked ? LINE_H : CARD_H_MOST) + OPEN_CARD_GAP
  const whole = lines * step - OPEN_CARD_GAP + foot
  if (whole <= room) return room
  const full = Math.max(1, Math.floor((room - 0.35 * step) / step))
  return Math.min(room, Math.round((full + 0.45) * step))
}
