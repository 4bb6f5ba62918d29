/*
 * Searches two small sections and compares the titles found, including their order.
 */
import {expect, test} from 'vitest'
import {type SettingsMapEntry, searchSettings} from './search'

/**
 * The cast allows entries without icon, hint or `open`, which the search does not read.
 */
const entry = (title: string, subtitle: string, keywords?: string) =>
  ({title, subtitle, keywords, testID: title}) as SettingsMapEntry

const sections = [
  {entries: [entry('Account', 'E-mail and password'), entry('Messages', 'Who can write', 'chats')]},
  {entries: [entry('Appearance', 'Light or dark', 'theme night FONT')]},
]

// "font chats" fails because its words sit in different entries. "undefined" guards against a
// missing keyword list being searched as that very word.
test.each([
  ['  ', []],
  ['DARK', ['Appearance']],
  ['font appear', ['Appearance']],
  ['font chats', []],
  ['e', ['Account', 'Messages', 'Appearance']],
  ['undefined', []],
])('a search for "%s"', (query, titles) => {
  expect(searchSettings(sections, query).map(({title}) => title)).toEqual(titles)
})
