import {plainText} from '@/lib/strings/plain'
import type {SavedAddress} from '@/lib/trade/api/types'
import type {Point} from './geocode'
import {kmApart} from './label'

const SAME_KM = 0.03

/** Two points this close are one door. */
export const isSameDoor = (one: Point, other: Point) => kmApart(one, other) < SAME_KM

const wordsOf = (text: string): string[] => plainText(text).match(/[\p{L}\p{N}]+/gu) ?? []

const numbersOf = (words: readonly string[]) => words.filter(word => /\p{N}/u.test(word)).join()

/**
 * Whether the line tells the address of a parcel: "14 rue des Consuls" and "Rue des Consuls 14" are one door.
 * Without a number an address names a street or a quarter, where many doors are.
 */
export function tellsAddress(line: string, {line1, city}: Pick<SavedAddress, 'line1' | 'city'>) {
  const told = wordsOf(line)
  const asked = wordsOf(`${line1} ${city ?? ''}`)
  const door = numbersOf(asked)
  return door !== '' && door === numbersOf(told) && asked.every(word => told.includes(word))
}
