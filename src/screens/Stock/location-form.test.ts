/*
 * Checks that `locationInput` trims texts, drops blank ones and keeps a false `isDefault`.
 */
import {expect, test} from 'vitest'
import {draftOf, locationInput} from './location-form'

test('a place is sent whole, without the fields that say nothing', () => {
  const draft = {...draftOf(), name: ' Cellar ', address: '   ', city: 'Rabat '}
  // Compared as entries because `toEqual` passes over undefined properties of an object; here a
  // key left undefined would fail.
  expect(Object.entries(locationInput(draft))).toEqual([
    ['name', 'Cellar'],
    ['city', 'Rabat'],
    ['isDefault', false],
  ])
})
