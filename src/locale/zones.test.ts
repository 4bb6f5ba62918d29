import {expect, test} from 'vitest'
import {zoneOfCountry} from './zones'

test.each([
  ['MA', 'Africa/Casablanca'],
  ['fr', 'Europe/Paris'],
  ['DE', 'Europe/Berlin'],
  ['AR', 'America/Buenos_Aires'],
  ['IN', 'Asia/Kolkata'],
  ['US', undefined],
  ['ES', undefined],
  ['Morocco', undefined],
  ['', undefined],
])('clocks in "%s" go by %s', (country, zone) => {
  expect(zoneOfCountry(country)).toBe(zone)
})
