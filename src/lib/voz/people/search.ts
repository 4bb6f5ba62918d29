import {plainText} from '@/lib/strings/plain'
import {SIG_SEARCH} from '../engine/protocol'
import type {SigPersonRow} from '../table/invites'
import {sayName} from '../table/say-name'

export const SEARCH_PAUSE_MS = 300

const bare = (text: string) => text.trim().replace(/^[@\s]+/, '')

const westernDigits = (text: string) =>
  text.replace(/[\u0660-\u0669\u06F0-\u06F9]/g, digit => String(digit.charCodeAt(0) & 15))

/** Texts as they are compared: the letters that keyboards write in several ways are one. */
export const foldWords = (text: string) =>
  plainText(westernDigits(text))
    .replace(/\u0671/g, '\u0627')
    .replace(/\u06CC/g, '\u064A')

export const searchKey = (text: string) => foldWords(bare(text))

/** What the service is asked for; empty where that would find nobody, or everybody. */
export function serverQuery(text: string): string {
  const clean = westernDigits(bare(text)).replace(/\s+/g, ' ').trim()
  const cut = clean
    .slice(0, SIG_SEARCH.max)
    .replace(/[\uD800-\uDBFF]$/, '')
    .trim()
  return Math.min(cut.length, searchKey(text).length) < SIG_SEARCH.min ? '' : cut
}

type Found = Pick<SigPersonRow, 'did' | 'name' | 'handle' | 'onSig'>

export const nameOf = ({name, handle}: Pick<Found, 'name' | 'handle'>) =>
  sayName(name) || sayName(handle) || '·'

/** Whether somebody is meant by what was typed. */
export function answersTo(person: Pick<Found, 'name' | 'handle'>, key: string): boolean {
  if (!key || foldWords(nameOf(person)).includes(key)) return true
  const handle = foldWords(person.handle)
  return !!handle && (handle.startsWith(key) || handle.split('.')[0].includes(key))
}

const NOBODY: ReadonlySet<string> = new Set()

/** `hidden` are left out, except those in `kept`. */
export function foundToShow<Person extends Found>(
  people: readonly Person[],
  key: string,
  hidden: ReadonlySet<string> = NOBODY,
  kept: ReadonlySet<string> = NOBODY,
): Person[] {
  if (!key) return []
  return people.filter(
    person =>
      person.onSig !== false &&
      (!hidden.has(person.did) || kept.has(person.did)) &&
      answersTo(person, key),
  )
}
