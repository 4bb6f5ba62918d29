import {readNumber} from '@/lib/numbers/read'

/** What stands in a field for a figure. */
export type Figure = number | 'blank' | 'wrong'

/** An amount of money is read with its `currency`. */
export const readFigure = (text: string, currency?: string): Figure =>
  text.trim() ? (readNumber(text, currency) ?? 'wrong') : 'blank'

/** Times, distances, fees: below nothing there are none. */
export function readAmount(text: string, currency?: string): Figure {
  const figure = readFigure(text, currency)
  return typeof figure === 'number' && figure < 0 ? 'wrong' : figure
}
