/*
 * Checks the rules behind a user's doors without rendering anything: which step a business is
 * shown next, which booking counts as the next stay, and how its time is worded. Bookings are
 * built around one fixed local moment, so the edges of days and weeks can be hit exactly.
 */
import type {MessageDescriptor} from '@lingui/core'
import {i18n} from '@lingui/core'
import {expect, test} from 'vitest'
import type {Booking} from '@/lib/bookings/api/record'
import {type Known, nextStep} from './next-step'
import {nextStay, stayWhen} from './stay'

// A field left out of `Known` means not known yet, which is not the same as false or 0. A salon
// without services gets "service" even where its hours are missing too, so services come first.
test('a business is shown what it lacks, once that is known', () => {
  const both = ['commerce', 'services-booking']
  const cases: [vertical: string, capabilities: string[] | undefined, Known, string | undefined][] =
    [
      ['restaurant', both, {services: 0}, undefined],
      ['restaurant', both, {hasProducts: false, services: 0}, 'menu'],
      ['restaurant', both, {hasProducts: true, services: 0}, undefined],
      ['salon', both, {hasProducts: false}, undefined],
      ['salon', both, {services: 0, hasHours: false}, 'service'],
      ['salon', both, {services: 2}, undefined],
      ['salon', both, {services: 2, hasHours: false}, 'hours'],
      ['salon', both, {services: 2, hasHours: true, hasProducts: false}, undefined],
      ['other', ['commerce'], {hasProducts: false}, 'menu'],
      ['creator', ['commerce'], {services: 0}, undefined],
      ['creator', ['commerce'], {hasProducts: false}, 'product'],
      ['stay', undefined, {hasProducts: false, services: 0}, undefined],
    ]
  for (const [vertical, capabilities, known, step] of cases) {
    // Only "other" has the menu setting, which turns the same lack of products into "menu" there
    // and "product" for the creator.
    const settings = {menu: vertical === 'other'}
    const about = JSON.stringify([vertical, capabilities, known])
    expect(nextStep({vertical, capabilities, settings}, known), about).toBe(step)
  }
})

/**
 * A Wednesday, ten minutes before midnight, so that a few minutes are enough to reach the next
 * day.
 */
const NOW = new Date(2026, 5, 3, 23, 50).getTime()
const HOUR = 3600_000
const at = (day: number, hour = 15, minute = 0) =>
  new Date(2026, 5, day, hour, minute).toISOString()
/**
 * The default 44 hours run from 15:00 to 11:00 two days later, which makes two nights.
 */
const stay = (startsAt: string, hours = 44, status = 'confirmed') =>
  ({
    startsAt,
    status,
    endsAt: new Date(Date.parse(startsAt) + hours * HOUR).toISOString(),
  }) as Pick<Booking, 'status' | 'startsAt' | 'endsAt'>

test('the next stay is the next night away from home within two weeks', () => {
  // Eighteen hours is the least that counts as a stay; 17.99 is passed over although it starts
  // sooner.
  const lesson = stay(at(4), 17.99)
  const short = stay(at(9), 18)
  const long = stay(at(6))
  expect(nextStay([lesson, short], NOW)).toBe(short)
  expect(nextStay([short, long, lesson], NOW)).toBe(long)
  expect(nextStay([stay(at(5), 44, 'cancelled_customer')], NOW)).toBeUndefined()
  // Began before `NOW` and ends on the 4th at 15:00, so it is still under way and goes first.
  const underWay = stay(at(1), 72)
  expect(nextStay([long, underWay], NOW)).toBe(underWay)
  // A start exactly 14 days ahead still counts, one millisecond later does not.
  const inTwoWeeks = (ms: number) => stay(new Date(NOW + 14 * 24 * HOUR + ms).toISOString())
  expect([0, 1].map(ms => nextStay([inTwoWeeks(ms)], NOW) !== undefined)).toEqual([true, false])
})

test('when a stay is, is said as people say it', () => {
  i18n.loadAndActivate({locale: 'en', messages: {}})
  const say = (text: MessageDescriptor) => i18n._(text)
  const when = (startsAt: string, hours?: number) =>
    stayWhen(stay(startsAt, hours), say, 'en-GB', NOW)
  // 69 hours from the 2nd at 15:00 end on Friday the 5th at noon.
  expect(when(at(2), 69)).toBe('Until Fri')
  // Calendar days count, not hours: 00:30 is only 40 minutes off and yet "Tomorrow". Six days
  // ahead is still a weekday; at seven the weekday would be today's own, so the date is given.
  expect([at(3, 23, 55), at(4, 0, 30), at(9), at(10)].map(start => when(start))).toEqual([
    'Today',
    'Tomorrow',
    'Tue',
    '10 Jun',
  ])
  // `dateFrom` wins over `startsAt`, which would be a Tuesday here.
  const days = {dateFrom: '2026-06-08', dateTo: '2026-06-10'}
  expect(stayWhen({...stay(at(9, 1)), ...days}, say, 'en-GB', NOW)).toBe('Mon')
})
