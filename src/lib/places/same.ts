import {townsIn} from '@/lib/sentences/towns'
import {plainText} from '@/lib/strings/plain'
import type {SavedAddress} from '@/lib/trade/api/types'
import type {PlaceHit, Point} from './geocode'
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

/**
 * Whether a place of the map can lie where an address says. Many towns have a street of that name. Some people write their
 * quarter in place of the town, and the map calls some suburbs by their own names.
 */
export function isInTown({city, latinCity}: Pick<PlaceHit, 'city' | 'latinCity'>, town: string) {
  const asked = townsIn(town)
  const found = townsIn([city, latinCity].join())
  return !asked.length || !found.length || found.some(one => asked.includes(one))
}
