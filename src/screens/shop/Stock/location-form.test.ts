import {expect, test} from 'vitest'
import {draftOf, locationChanges, locationInput} from './location-form'

test('a place is sent whole, without the fields that say nothing', () => {
  const draft = {...draftOf(), name: ' Cellar ', address: '   ', city: 'Rabat '}
  expect(Object.entries(locationInput(draft))).toEqual([
    ['name', 'Cellar'],
    ['city', 'Rabat'],
    ['isDefault', false],
  ])
})

test('what a place said before can be emptied', () => {
  const saved = {id: 'cellar', name: 'Cellar', address: 'Rue 3', city: 'Rabat'}
  expect(locationChanges({...draftOf(saved), address: ' '}, saved)).toEqual({
    name: 'Cellar',
    address: null,
    city: 'Rabat',
    isDefault: false,
  })
})
