/*
 * Finds out whether a table is kept at older rules and by whom, and has the words for both cases.
 * Null means that there is nothing to tell, which is also the answer outside the games app.
 */
import {msg} from '@lingui/core/macro'
import {IS_GAMES_APP} from '@/env'
import {isolated} from '@/lib/strings/text'
import type {Translate} from '@/lib/voz/words/call'
import type {SigOnlineTable} from './record'
import {sayName} from './say-name'

const EDITION_2 = ['edition-2', 'universal', 'oct-31']

/** Who keeps a table at older rules. `names` is empty where the table itself has them. */
interface OlderRules {
  names: string[]
}

export function olderRulesAt(
  {rules, seats, needsUpdateFor = {}}: Pick<SigOnlineTable, 'rules' | 'seats' | 'needsUpdateFor'>,
  gamesApp = IS_GAMES_APP,
): OlderRules | null {
  if (!gamesApp) return null
  const people = seats.flatMap(({person}) => person ?? [])
  const nameOf = (did: string) => {
    const person = people.find(one => one.did === did)
    return person ? [sayName(person.name)] : []
  }
  if (rules.edition === 2) {
    // Somebody may be listed under several of these words; the set counts them once.
    const late = new Set(EDITION_2.flatMap(word => needsUpdateFor[word] ?? []))
    // Only people with a seat hold the table back.
    const dids = new Set(people.filter(({did}) => late.has(did)).map(({did}) => did))
    return dids.size ? {names: [...dids].flatMap(nameOf)} : null
  }
  // Here the table's own rules are the older ones, whoever sits there.
  if (!rules.universal) return {names: []}
  // Whoever is listed but not seated yields no name; if nobody is left, the answer is null.
  const names = [...new Set(needsUpdateFor.universal)].flatMap(nameOf)
  return names.length ? {names} : null
}

export const sigOlderRulesWords = (translate: Translate) =>
  translate(msg`This table plays by older rules`)

export const sigOlderRulesForWords = (names: string, translate: Translate) => {
  const people = isolated(names)
  return translate(msg`Older rules, until these players use the latest Mirvak Games: ${people}`)
}
