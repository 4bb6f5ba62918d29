/*
 * Checks the helpers around entering, listing and exporting people, each called directly with
 * small literal values. A typed form goes through `personOf` to become what is sent and through
 * `nextForm` to become the start of the next entry. Stored people go through `chosen` to be listed
 * and through `peopleTable` to become text for a spreadsheet. The last test makes sure that
 * `saveAndShare` turns down unfit file names before it creates anything.
 */
import {expect, test, vi} from 'vitest'
import type {Person} from './api/types'
import {peopleTable, toggled} from './export'
import {saveAndShare} from './files'
import {chosen} from './person'
import {EMPTY_FORM, hasName, neighborhoodsLike, nextForm, personOf} from './person-form'

test('what is blank is not sent, and the next person lives in the same place', () => {
  const form = {
    ...EMPTY_FORM,
    cin: '  ',
    lastName: ' Alaoui ',
    commune: 'Salé',
    neighborhood: 'Hay',
  }
  // The blank `cin` and the untouched names and phone vanish, and the spaces around the last name
  // go.
  expect(personOf('agent', form)).toEqual({
    targetAgentId: 'agent',
    lastName: 'Alaoui',
    commune: 'Salé',
    neighborhood: 'Hay',
  })
  expect([hasName(form), hasName({...EMPTY_FORM, firstName: '  '})]).toEqual([true, false])
  expect(nextForm(form)).toEqual({...EMPTY_FORM, commune: 'Salé', neighborhood: 'Hay'})
})

test('up to three known neighbourhoods begin with what is typed', () => {
  const known = ['Médina', 'Mellah', 'Mers', 'Menzeh', 'Médina', 'Agdal'].map(name => ({name}))
  // Accents, capitals and the space in front don't count. Four different names fit, "Médina" being
  // counted once, and the cut at three drops "Menzeh".
  expect(neighborhoodsLike(' me', known)).toEqual(['Médina', 'Mellah', 'Mers'])
  expect(neighborhoodsLike('', known)).toEqual([])
  // A name that is already complete needs no suggestion.
  expect(neighborhoodsLike('Médina', known)).toEqual([])
})

const person = (id: string, confirmed: boolean): Person => ({id, confirmed})

test('who was to be confirmed a moment ago still stands there', () => {
  const people = [person('a', true), person('b', false), person('c', true)]
  const ids = (choice: Parameters<typeof chosen>[1], ...seen: string[]) =>
    chosen(people, choice, new Set(seen)).map(({id}) => id)
  // `c` is confirmed, yet stays among the open ones once seen there. Having seen `b` adds nothing
  // to the confirmed ones.
  expect([ids('all'), ids('open'), ids('open', 'c'), ids('confirmed', 'b')]).toEqual([
    ['a', 'b', 'c'],
    ['b'],
    ['b', 'c'],
    ['a', 'c'],
  ])
})

test('a table opens in a spreadsheet as it is, and runs nothing there', () => {
  const people: Person[] = [
    {id: '1', firstName: 'Éloïse "E"', lastName: '=1+1', phone: '+212 612-34', agentId: 'x'},
    {id: '2', firstName: '-', lastName: '+1+cmd|x', phone: '-12', confirmed: true, agentId: 'y'},
    {id: '3', firstName: '@a', lastName: '\tb', phone: '\nc'},
  ]
  const columns = ['firstName', 'lastName', 'phone', 'confirmed', 'agent', 'new']
  const words = {
    head: (column: string) => column.toUpperCase(),
    yes: 'oui',
    no: 'non',
    agentName: (id?: string) => (id === 'x' ? 'Amina' : ''),
  }
  // An apostrophe goes before texts that a spreadsheet could run, while "+212 612-34" and "-12"
  // stay as they are. An agent without a name and an unknown column give empty cells.
  expect(peopleTable(people, columns, words)).toBe(
    '\uFEFF"FIRSTNAME";"LASTNAME";"PHONE";"CONFIRMED";"AGENT";"NEW"\r\n' +
      `"Éloïse ""E""";"'=1+1";"+212 612-34";"non";"Amina";""\r\n` +
      `"'-";"'+1+cmd|x";"-12";"oui";"";""\r\n` +
      `"'@a";"'\tb";"'\nc";"non";"";""\r\n`,
  )
})

test('columns come back to their place, and unknown ones stay', () => {
  // `cin` lands between `code` and `phone`, wherever it was added.
  expect(toggled(['phone', 'new', 'code'], 'cin')).toEqual(['code', 'cin', 'phone', 'new'])
  expect(toggled(['code', 'new'], 'new')).toEqual(['code'])
})

test('a file leaves its folder under no name', async () => {
  const write = vi.spyOn(URL, 'createObjectURL')
  const file = {text: 'x', mimeType: 'text/csv', dialogTitle: 'x'}
  for (const fileName of ['../a.csv', 'a/b', 'a\\b', '..', '', 'é.csv', 'a b'])
    await expect(saveAndShare({...file, fileName})).rejects.toThrow()
  // Rejecting is not enough: no object URL may have been made on the way.
  expect(write).not.toHaveBeenCalled()
})
