import {expect, test, vi} from 'vitest'
import type {PlaceHit} from './geocode'

const POINTS: Record<string, [lat: number, lng: number]> = {
  Agadir: [30.42, -9.6],
  Bouskoura: [33.45, -7.65],
  Casablanca: [33.57, -7.59],
  Inezgane: [30.36, -9.54],
  Rabat: [34.02, -6.83],
}
const QUARTERS: Record<string, string> = {
  Agdal: 'Rabat',
  Maarif: 'Casablanca',
  'Hay Riad': 'Rabat',
  بوسكورة: 'Bouskoura',
}
const placeIn = (city?: string, latinCity?: string) => {
  const [lat, lng] = POINTS[latinCity ?? city ?? ''] ?? [0, 0]
  return {city, latinCity, lat, lng} as PlaceHit
}
vi.mock('./geocode', () => ({
  searchPlaces: async (name: string) => [placeIn(QUARTERS[name] ?? name)],
}))
const {findInTown} = await import('./in-town')

test.each([
  // A street of that name in another town.
  ['Salé', ['Rabat'], undefined],
  ['Salé', ['Rabat', 'Salé'], 'Salé'],
  ['Rabat', ['Témara'], undefined],
  ['Rabat', ['Inezgane'], undefined],
  ['Inezgane', ['Agadir'], undefined],
  ['Inezgane', ['Agadir', 'Inezgane'], 'Inezgane'],
  ['Bouskoura', ['Casablanca', 'Bouskoura'], 'Bouskoura'],
  ['80350 Inezgane', ['Agadir', 'Inezgane'], 'Inezgane'],
  ['Nouakchott', ['Dakar', 'Nouakchott'], 'Nouakchott'],
  ['Maarif', ['Rabat'], undefined],
  ['Tazarine', ['Taza'], undefined],
  ['حي السلام', ['سلا'], undefined],
  // The same town in other words.
  ['سلا', ['Salé'], 'Salé'],
  ['14000 Kénitra', ['Kenitra'], 'Kenitra'],
  ['Casa Maarif', ['Casablanca'], 'Casablanca'],
  ['Marrakesh Gueliz', ['Marrakech'], 'Marrakech'],
  ['fez medina', ['Fès'], 'Fès'],
  ['Maarif', ['Casablanca'], 'Casablanca'],
  ['Agdal', ['Rabat'], 'Rabat'],
  ['Hay Riad', ['Rabat'], 'Rabat'],
  ['بوسكورة', ['Bouskoura'], 'Bouskoura'],
  ['Casablanca', ['Bouskoura'], 'Bouskoura'],
  ['Casablanca', ['Bouskoura', 'Casablanca'], 'Casablanca'],
  ['', ['Rabat'], 'Rabat'],
])('of an address in “%s”, the map’s street in %j is that of %s', async (town, cities, city) => {
  const hits = cities.map(name => placeIn(name))
  expect((await findInTown(hits, town))?.city).toBe(city)
})

test('a town is known by either of its names, and a street in the country has none', async () => {
  const casablanca = placeIn('الدار البيضاء', 'Casablanca')
  expect(await findInTown([casablanca], 'Casa')).toBe(casablanca)
  const country = placeIn()
  expect(await findInTown([country], 'Oulad Ayad')).toBe(country)
  expect(await findInTown([country], 'Rabat')).toBeUndefined()
})
