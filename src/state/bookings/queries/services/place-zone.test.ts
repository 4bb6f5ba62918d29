import {expect, test, vi} from 'vitest'
import {placeZoneOf} from './place-zone'

vi.mock('@/platform/time-zone', () => ({readTimeZone: () => 'Africa/Casablanca'}))

test.each([
  ['on_site', 'Europe/Paris', 'Europe/Paris'],
  ['remote', 'Europe/Paris', 'Africa/Casablanca'],
  ['on_site', undefined, 'Africa/Casablanca'],
  // An older phone knows no zone that was named since.
  ['on_site', 'Europe/Nowhere', 'Africa/Casablanca'],
])('a time %s in %s goes by the clocks of %s', (serviceMode, timezone, zone) => {
  expect(placeZoneOf({serviceMode} as never, [{id: 'r', timezone}])).toBe(zone)
})
