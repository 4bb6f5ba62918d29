import {afterEach, expect, test, vi} from 'vitest'

afterEach(() => void vi.unstubAllEnvs())

const lesson = {
  startsAt: '2027-01-12T13:00:00Z',
  endsAt: '2027-01-12T14:00:00Z',
  timezone: 'Africa/Tunis',
  bookingUnit: 'slot',
  dateFrom: null,
  dateTo: null,
} as const
const stay = {
  ...lesson,
  startsAt: '2027-01-12T14:00:00Z',
  endsAt: '2027-01-14T10:00:00Z',
  bookingUnit: 'night',
  dateFrom: '2027-01-12',
  dateTo: '2027-01-14',
} as const

test.each([
  ['Australia/Sydney', /^(0?0:00|12:00\sAM)$/],
  ['America/New_York', /^0?8:00/],
])('whoever is in %s reads the hour and the days of the place', async (zone, own) => {
  vi.stubEnv('TZ', zone)
  // Formats are kept, with the zone in which they were made.
  vi.resetModules()
  const {i18n} = await import('@lingui/core')
  const {ownWhenOf, servedWhenOf} = await import('./details')
  i18n.loadAndActivate({locale: 'en', messages: {}})
  const plain = (text?: string) => text?.replace(/[\u2066-\u2069]/g, '')
  const visit = ownWhenOf(lesson, i18n)
  expect(visit.when).toMatch(/^Tue 12 Jan, (14:00|2:00\sPM)$/)
  expect(visit.zoneNote).toBe('Local time in Tunis')
  const nights = ownWhenOf(stay, i18n)
  expect(plain(nights.when)).toBe('Tue 12 Jan – Thu 14 Jan')
  expect(nights.time).toBeUndefined()
  expect(i18n.date(nights.day, {day: 'numeric'})).toBe('12')
  const day = ownWhenOf({...stay, bookingUnit: 'day', dateTo: stay.dateFrom}, i18n)
  expect([plain(day.when), day.zoneNote]).toEqual(['Tue 12 Jan', undefined])
  // Whoever serves it reads the hour of their own phone, and the same days.
  expect(servedWhenOf(lesson, i18n)).toMatchObject({
    time: expect.stringMatching(own),
    zoneNote: undefined,
  })
  expect(servedWhenOf(stay, i18n)).toEqual(nights)
})
