import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import * as location from '@/platform/location'
import {preview} from '@/platform/preview'
import {addressOf} from './address'
import {locate, mayLocate, quietPoint, townAt} from './here'
import {kmApart, placeLabel, streetLine} from './label'
import {tellsAddress} from './same'
import {deviceCountry, townOf} from './town'

const RABAT = {latitude: 34.02, longitude: -6.83}
const MINUTE = 60_000

const asks = vi.spyOn(preview, 'ask')
beforeEach(() => {
  preview.permissions.location = 'undetermined'
  preview.place = {...RABAT}
})
afterEach(() => {
  asks.mockClear()
  vi.unstubAllGlobals()
})

test('a label says each part once', () => {
  expect(placeLabel([' Agdal ', 'agdal  ', undefined, 'Rabat'])).toBe('Agdal, Rabat')
  expect(placeLabel([null, ' '])).toBe('')
  expect(streetLine({label: 'Rue Oued Ziz 4, Agdal, Rabat', city: 'Rabat'})).toBe(
    'Rue Oued Ziz 4, Agdal',
  )
})

test('an Arabic label has its own comma', () => {
  const label = placeLabel(['زنقة سوق الغزل 3', 'الرباط'])
  expect(label).toBe('زنقة سوق الغزل 3، الرباط')
  expect(streetLine({label, city: 'الرباط'})).toBe('زنقة سوق الغزل 3')
})

test('distances are those of a globe', () => {
  const rabat = {lat: 34.02, lng: -6.83}
  const fes = {lat: 34.03, lng: -5}
  expect(kmApart(rabat, rabat)).toBe(0)
  expect(kmApart(rabat, fes)).toBeCloseTo(168.6, 0)
})

test.each([
  ['الرباط', 'Rabat'],
  ['Marrakesh', 'Marrakech'],
  ['Skhirat', 'Skhirat'],
])('a phone calls a town %s, and its beds are offered in %s', async (city, town) => {
  preview.place = {...RABAT, city}
  expect(await townAt({lat: 34.02, lng: -6.83})).toBe(town)
})

test('this edition never asks where somebody is, and uses what was allowed before', async () => {
  expect(await mayLocate()).toBe(false)
  expect(await locate()).toEqual({status: 'denied'})
  expect(await quietPoint()).toBeUndefined()
  expect(asks).not.toHaveBeenCalled()
  preview.permissions.location = 'granted'
  expect(await mayLocate()).toBe(true)
  expect(await locate()).toEqual({status: 'done', point: {lat: 34.02, lng: -6.83}})
  preview.place = undefined
  expect(await locate()).toEqual({status: 'failed'})
})

test('a position of nine minutes ago counts as the last one, one of eleven does not', async () => {
  preview.permissions.location = 'granted'
  preview.place = {...RABAT, at: Date.now() - 9 * MINUTE}
  expect(await quietPoint()).toEqual({lat: 34.02, lng: -6.83})
  preview.place = {...RABAT, at: Date.now() - 11 * MINUTE}
  expect(await quietPoint()).toBeUndefined()
  expect(await locate()).toMatchObject({status: 'done'})
})

test('a phone that never finds itself is waited for fifteen seconds', async () => {
  vi.useFakeTimers()
  preview.permissions.location = 'granted'
  preview.place = undefined
  const endless = vi.spyOn(location, 'getPosition').mockReturnValue(new Promise(() => {}))
  const found = locate()
  await vi.advanceTimersByTimeAsync(15_000)
  expect(await found).toEqual({status: 'failed'})
  endless.mockRestore()
  vi.useRealTimers()
})

test('a town without a country lies where the phone does, if that is a country', () => {
  const hit = {id: '1', name: 'Hay Riad', sub: '', label: '', area: true, lat: 34, lng: -7}
  const languages = (...all: string[]) => vi.stubGlobal('navigator', {languages: all})
  languages('fr-MA')
  expect(townOf({...hit, city: 'Rabat'})).toEqual({
    city: 'Rabat',
    country: 'MA',
    lat: 34,
    lng: -7,
    sure: true,
  })
  expect(townOf({...hit, latinCity: 'Fès', city: 'فاس', countryCode: 'ES'}).country).toBe('ES')
  languages('en-001')
  expect(deviceCountry()).toBeUndefined()
})

test.each<[line: string, line1: string, city: string, isOne: boolean]>([
  ['Rue des Consuls 14, Médina, Rabat', '14, rue des Consuls', 'Rabat', true],
  ['Rue des Consuls 14, Médina, Rabat', 'Rue des Consuls 1', 'Rabat', false],
  ['Rue des Consuls 14, Médina, Salé', 'Rue des Consuls 14', 'Rabat', false],
  ['Rue Oukaïmeden 40, Agdal, Rabat', 'Agdal', 'Rabat', false],
  ['Rue 3 N° 14, Rabat', 'Rue 14 N° 3', 'Rabat', false],
  ['Rue 14 N° 3, Rabat', 'Rue 14', 'Rabat', false],
  ['Rabat', '', '', false],
])('“%s” tells the address “%s, %s”: %s', (line, line1, city, isOne) => {
  expect(tellsAddress(line, {line1, city})).toBe(isOne)
})

test('a courier is sent only to what lies on the map', async () => {
  const at = {lat: 34, lng: -6.8}
  preview.place = {latitude: 34, longitude: -6.8, name: '12', street: 'Rue Oued Ziz', city: 'Rabat'}
  expect(await addressOf({name: 'Somewhere'}, 'Here')).toBeNull()
  expect(await addressOf({name: 'Home', ...at}, 'Here')).toEqual({text: 'Home', ...at})
  for (const name of ['Avenue Lalla Asmaa 25', 'Avenue Lalla Asmaa 25, Salé']) {
    const address = await addressOf({name, city: 'Salé', specific: true, ...at}, 'Here')
    expect(address).toEqual({text: 'Avenue Lalla Asmaa 25, Salé', ...at})
  }
  const here = {name: '', id: 'here', ...at}
  expect(await addressOf(here, 'Here')).toEqual({text: '12, Rue Oued Ziz, Rabat', ...at})
  preview.place = undefined
  expect(await addressOf(here, 'Here')).toEqual({text: 'Here', ...at})
})
