import {i18n} from '@lingui/core'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {latinName, readableName} from '@/base/place-names'
import {cityAt, countryAt, findPlaces, searchPlaces} from './geocode'

const answer = vi.fn()
const asked = () => new URL(answer.mock.calls.at(-1)![0]).search

const feature = (properties: object, at: number[] = [-6.8, 34]) => ({
  geometry: {coordinates: at},
  properties,
})
const answers = (...features: object[]) =>
  answer.mockImplementation(async () => Response.json({features}))

beforeEach(() => {
  i18n.loadAndActivate({locale: 'en', messages: {}})
  vi.stubGlobal('fetch', answer)
  vi.stubGlobal('__MIRVAK_SETTINGS__', {})
})
afterEach(() => {
  vi.unstubAllGlobals()
  answer.mockReset()
})

test('a name in every script is read in the reader’s own', () => {
  const name = 'Rabat ⵕⴱⴰⵟ الرباط'
  expect([readableName(name, false), readableName(name, true)]).toEqual(['Rabat', 'الرباط'])
  expect(readableName('فاس', false)).toBe('فاس')
  expect(latinName('الرباط')).toBeUndefined()
  expect(latinName('شارع — Avenue 9 Avril,')).toBe('Avenue 9 Avril')
})

test('a point lies in a town, by the letters in which its beds are offered', async () => {
  answers(feature({name: 'Rue Souika', type: 'street', city: 'Salé ⵙⵍⴰ سلا'}))
  expect(await cityAt({lat: 34, lng: -6.8})).toBe('Salé')
})

test('a point lies in a country, or nobody knows', async () => {
  answers(feature({countrycode: 'MA'}))
  expect(await countryAt({lat: 34, lng: -6.8})).toBe('MA')
  expect(answer.mock.calls[0]![0]).toMatch(/\/reverse\?lat=34&lon=-6.8&/)
  answers()
  expect(await countryAt({lat: 34, lng: -40})).toBeUndefined()
  answer.mockRejectedValue(new TypeError())
  expect(await countryAt({lat: 34, lng: -6.8})).toBeUndefined()
})

test('a town is asked for and read as one', async () => {
  answers(
    feature({
      osm_type: 'N',
      osm_id: 1,
      osm_value: 'city',
      name: 'Fès',
      country: 'Maroc',
      type: 'city',
    }),
    feature({osm_type: 'N', osm_id: 2, osm_value: 'city', name: 'FÈS', country: 'maroc'}),
    feature({name: 'Agdal', city: 'Rabat', type: 'district', countrycode: 'ma'}),
    feature({country: 'Maroc'}),
    {properties: {name: 'Nowhere'}},
    {geometry: {coordinates: [1, 2]}, properties: null} as object,
    {geometry: {coordinates: {lat: 1}}, properties: {name: 'Bent'}},
  )
  const places = await searchPlaces(' fes & co ', {
    scope: 'area',
    limit: 0,
    near: {lat: 34, lng: -5},
  })
  expect(asked()).toBe(
    '?q=fes%20%26%20co&limit=5&lang=en&lat=34&lon=-5&zoom=7' +
      '&layer=city&layer=district&layer=locality&layer=county&layer=state',
  )
  expect(places).toEqual([
    expect.objectContaining({id: 'N1', name: 'Fès', sub: 'Maroc', label: 'Fès', city: 'Fès'}),
  ])
  const all = await searchPlaces('fes', {scope: 'area'})
  expect(all.map(({id, label}) => [id, label])).toEqual([
    ['N1', 'Fès'],
    ['34,-6.8', 'Agdal, Rabat'],
  ])
})

test('close towns come first, parts of towns last', async () => {
  const town = (name: string, lng: number) => feature({name, osm_value: 'town'}, [lng, 34])
  answers(feature({name: 'Part', city: 'Near'}), town('Far', -3), town('Near', -6))
  const places = await searchPlaces('xy', {scope: 'area', near: {lat: 34, lng: -6.5}})
  expect(places.map(({name}) => name)).toEqual(['Near', 'Far', 'Part'])
})

test('no answer is no places, and one letter asks for none', async () => {
  answer.mockRejectedValueOnce(new TypeError('offline'))
  expect(await searchPlaces('rabat')).toEqual([])
  answer.mockResolvedValueOnce(new Response('busy', {status: 503}))
  expect(await searchPlaces('rabat')).toEqual([])
  answer.mockResolvedValueOnce(new Response('busy', {status: 503}))
  await expect(findPlaces('rabat')).rejects.toThrow('503')
  answer.mockClear()
  expect(await searchPlaces(' r ')).toEqual([])
  expect(answer).not.toHaveBeenCalled()
})
