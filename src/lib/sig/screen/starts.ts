import {msg} from '@lingui/core/macro'
import type {SigOnlineTable} from '../table/record'
import type {Translate} from '../words/call'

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

export const sigStartNoteV2 = (open: boolean, translate: Translate): string =>
  translate(open ? msg`All pieces are free from the start` : msg`A sig frees the first piece`)

export const sigStartNoteV1 = (open: boolean, translate: Translate): string =>
  translate(open ? msg`Each side starts with a free piece` : msg`A sig opens the game`)

type Seated = Pick<SigOnlineTable, 'rules' | 'needsUpdateFor'>

/** Somebody there has an older app: the table plays by what all of them know. */
export const sigStartFallsBack = ({rules, needsUpdateFor = {}}: Seated): boolean =>
  rules.edition === 2 &&
  ['edition-2', 'universal'].some(word => (needsUpdateFor[word] ?? []).length > 0)

export const sigStartFallbackNote = ({rules}: Seated, translate: Translate): string =>
  `${translate(msg`Somebody here needs a newer app, so this table starts the older way.`)} ${sigStartNoteV1(
    rules.openStart || rules.sharib === true,
    translate,
  )}`
