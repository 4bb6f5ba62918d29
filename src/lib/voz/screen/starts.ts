import type {I18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {upperFirst} from '@/lib/strings/text'
import type {SigOnlineTable} from '../table/record'
import type {Translate} from '../words/call'
import {START_WORDS} from '../words/rules'

/** How the pieces start, as the game calls it. `open`: they are free from the first throw on. */
export const SIG_STARTS_V2 = [
  {key: 'sharib', open: true, name: 'شارب'},
  {key: 'atshan', open: false, name: 'عطشان'},
] as const

/** The same by the older rules. */
export const SIG_STARTS_V1 = [
  {key: 'fast', open: false},
  {key: 'open', open: true},
] as const

export const sigStartNameV2 = (open: boolean): string =>
  SIG_STARTS_V2.find(start => start.open === open)!.name

/** A start as a button names it. The game's own words are written as each language can read them. */
export function sigStartWord(open: boolean, isV2: boolean, i18n: I18n): string {
  if (!isV2) return i18n._(START_WORDS[open ? 'open' : 'closed'])
  const {key} = SIG_STARTS_V2.find(start => start.open === open)!
  return i18n.locale === 'ar' ? sigStartNameV2(open) : upperFirst(key)
}

export const sigStartNoteV2 = (open: boolean, translate: Translate): string =>
  translate(open ? msg`All pieces are free from the start` : msg`A sig frees the first piece`)

export const sigStartNoteV1 = (open: boolean, translate: Translate): string =>
  translate(open ? msg`Each side starts with a free piece` : msg`A sig opens the game`)

type Seated = Pick<SigOnlineTable, 'rules' | 'needsUpdateFor'>

/** Somebody there has an older app, or the main one: the table plays by what all of them know. */
export const sigStartFallsBack = ({rules, needsUpdateFor = {}}: Seated): boolean =>
  rules.edition === 2 &&
  ['edition-2', 'universal'].some(word => (needsUpdateFor[word] ?? []).length > 0)

/** What the start of an online table means. */
export function sigStartNote(table: Seated, translate: Translate): string {
  const {edition, openStart, sharib} = table.rules
  if (sigStartFallsBack(table)) return sigStartFallbackNote(table, translate)
  const open = openStart || sharib === true
  return edition === 2 ? sigStartNoteV2(open, translate) : sigStartNoteV1(open, translate)
}

export const sigStartFallbackNote = ({rules}: Seated, translate: Translate): string =>
  `${translate(msg`Somebody here plays without the latest Mirvak Games, so this table starts the older way.`)} ${sigStartNoteV1(
    rules.openStart || rules.sharib === true,
    translate,
  )}`
