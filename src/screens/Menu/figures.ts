import {readNumber} from '@/lib/numbers/read'

/** What stands in a field for a figure. */
export type Figure = number | 'blank' | 'wrong'

export const readFigure = (text: string): Figure =>
  text.trim() ? (readNumber(text) ?? 'wrong') : 'blank'

/** Times, distances, fees: below nothing there are none. */
export function readAmount(text: string): Figure {
  const figure = readFigure(text)
  return typeof figure === 'number' && figure < 0 ? 'wrong' : figure
}
