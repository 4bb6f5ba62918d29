import {expect, test, vi} from 'vitest'
import {placeZoneOf} from './place-zone'

vi.mock('@/platform/time-zone', () => ({readTimeZone: () => 'America/New_York'}))

const [PARIS, MEKNES, PHONE] = ['Europe/Paris', 'Africa/Casablanca', 'America/New_York']

test.each([
  ['in_person', PARIS, undefined, PARIS],
  ['in_person', PARIS, 'MA', PARIS],
  ['remote', PARIS, 'MA', PHONE],
  ['in_person', undefined, 'MA', MEKNES],
  ['in_person', undefined, 'Maroc', MEKNES],
  // Whoever made the resource had a phone that told no zone, or an older phone knows none of that name.
  ['in_person', 'UTC', 'MA', MEKNES],
  ['in_person', 'Europe/Nowhere', 'MA', MEKNES],
  // Many clocks, or nobody knows.
  ['in_person', undefined, 'US', undefined],
  ['in_person', undefined, undefined, undefined],
])('a time %s with %s in %s goes by the clocks of %s', (serviceMode, timezone, country, zone) => {
  const resources = timezone ? [{id: 'r', timezone}] : []
  expect(placeZoneOf({serviceMode} as never, resources, {country})).toBe(zone)
})
