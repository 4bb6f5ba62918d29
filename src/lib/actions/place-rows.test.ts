import {expect, test} from 'vitest'
import type {SavedPlace} from '@/lib/places/api/saved-places'
import {markIn} from '../strings/mark'
import {asRow, toActionPlace, typedRow} from './place-rows'
import {placeOf} from './ride-point'

const at = {lat: 34, lng: -6.8}
const home: SavedPlace = {id: '1', kind: 'home', label: 'Rue A 1, Rabat', city: 'Rabat', ...at}

test('a picked row says how sure its place is', () => {
  const row = asRow(home, 'Home')
  expect(row).toMatchObject({id: 'saved:1', name: 'Home', address: 'Rue A 1, Rabat'})
  expect(toActionPlace(row, [home])).toMatchObject({id: 'saved:1', name: '', kind: 'home', ...at})
  expect(toActionPlace(row, [{...home, kind: 'other'}])).not.toHaveProperty('kind')
  // It was deleted meanwhile.
  expect(toActionPlace(row, [])).toEqual({
    id: 'saved:1',
    name: 'Home',
    city: 'Rabat',
    ...at,
    specific: true,
  })
  expect(toActionPlace(typedRow('by the mill'), [home])).toEqual({
    name: 'by the mill',
    asTyped: true,
  })
})

test.each([
  ['Essaouira', 'ess', ['', 'Ess', 'aouira']],
  ['Gare de Rabat', 'RABAT', ['Gare de ', 'Rabat', '']],
  // Its first letter is two in lower case.
  ['İzmir Hotel', 'hotel', ['İzmir ', 'Hotel', '']],
  ['İzmir', 'z', ['İ', 'z', 'mir']],
  ['Fès', 'x', ['Fès', '', '']],
  ['Fès', '', ['Fès', '', '']],
])('in %s, %s is marked in its own letters', (text, typed, parts) => {
  expect(markIn(text, typed, 'en')).toEqual(parts)
})

test('drivers get the point of a place, or else its words', async () => {
  const of = (place: Parameters<typeof placeOf>[0]['place'], point: typeof at | null = at) =>
    placeOf({place, point, hereLabel: ''})
  expect(await of({name: 'The mill', asTyped: true})).toEqual({label: 'The mill'})
  expect(await of({name: '', kind: 'home', ...at}, null)).toEqual({label: 'home', ...at})
  expect(await of({id: 'here', name: ''})).toEqual({label: '', ...at})
})
