import type {LivePin} from '@/lib/live/api/live-shopping'
import {MOST_FLASH_MINUTES} from '@/lib/live/limits'
import {latinDigits, readNumber} from '@/lib/numbers/read'
import {minuteClock} from '@/lib/strings/clock'

export const isOnFlash = ({flashEndsAt = ''}: Pick<LivePin, 'flashEndsAt'>, now: number) =>
  Date.parse(flashEndsAt) > now

/** What is on a flash sale comes first, then the newest. The list itself ends with the newest. */
export function inOrder(pins: readonly LivePin[], now: number): LivePin[] {
  const isFirst = (pin: LivePin) => Number(isOnFlash(pin, now))
  return pins.toReversed().toSorted((a, b) => isFirst(b) - isFirst(a))
}

/** The time that a sale still runs. */
export function writeLeft(ms: number) {
  const seconds = ms / 1000
  return seconds < 60 ? `${Math.floor(seconds)}s` : minuteClock(seconds)
}

/** The sale that the host typed, or which of the two fields is wrong. */
export function readFlashSale(
  price: string,
  duration: string,
  usualPrice: number,
  currency: string | undefined,
) {
  const flashPrice = readNumber(price, currency) ?? 0
  if (!(flashPrice > 0 && flashPrice < usualPrice)) return 'price'
  const durationMinutes = Number.parseInt(latinDigits(duration), 10)
  if (!(durationMinutes >= 1 && durationMinutes <= MOST_FLASH_MINUTES)) return 'duration'
  return {flashPrice, durationMinutes}
}
