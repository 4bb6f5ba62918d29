import {afterEach, expect, test, vi} from 'vitest'
import {hasPhonesHour} from './when'

afterEach(() => void vi.unstubAllEnvs())

test.each([
  ['Europe/Paris', 'Europe/Madrid', ['2026-12-30T09:00:00Z'], true],
  ['Europe/Paris', 'Africa/Lagos', ['2026-12-30T09:00:00Z'], true],
  // In summer, Lagos stays behind.
  ['Europe/Paris', 'Africa/Lagos', ['2026-12-30T09:00:00Z', '2027-07-01T09:00:00Z'], false],
  // Between them, clocks are put forward in Paris.
  ['Europe/Paris', 'Africa/Lagos', ['2027-03-28T00:30:00Z', '2027-03-28T01:00:00Z'], false],
  // The same hour of another day.
  ['Pacific/Honolulu', 'Pacific/Kiritimati', ['2026-12-30T09:00:00Z'], false],
])('a phone in %s shows what clocks in %s do at %j: %s', (phone, place, moments, isSame) => {
  vi.stubEnv('TZ', phone)
  expect(hasPhonesHour(place, moments)).toBe(isSame)
})
