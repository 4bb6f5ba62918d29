import {beforeEach, expect, test} from 'vitest'
import {resetAccountData} from '@/base/account-scope'
import {getBusiness, openBusinessStatus, openBusinessSwitch} from '@/state/business/business'
import {type BusinessSections, currentSection, readyStep, sectionKeysOf} from './sections'
import {showSections, stepSection} from './shown-sections'

beforeEach(() => resetAccountData())

test('a business of its own kind has the parts that it can fill', () => {
  const parts = (...capabilities: string[]) => sectionKeysOf('custom', {capabilities}).join()
  expect(parts()).toBe('today,pages')
  expect(parts('services-booking')).toBe('today,listings,bookings,money,pages')
  expect(parts('commerce', 'blog')).toBe('today,listings,orders,money,pages')
})

test('swipes go from part to part, and stop at the ends', () => {
  const sections = sectionKeysOf('page', {}).map(key => ({
    key,
    label: key,
    count: 0,
    content: {kind: 'grid' as const},
  }))
  const known: BusinessSections = {kind: 'page', sections}
  expect(currentSection(known, 'orders').key).toBe('today')
  openBusinessStatus('one')
  showSections(known)
  const after = (step: number) => [stepSection(step), getBusiness().section]
  expect([after(-1), after(1), after(1), after(-1)]).toEqual([
    [false, null],
    [true, 'pages'],
    [false, 'pages'],
    [true, 'today'],
  ])
  openBusinessSwitch()
  expect(after(1)).toEqual([false, 'today'])
})

test.each([
  ['hours-one', 'services', true],
  ['hours-two', 'services', false],
  // An id can end like another.
  ['hours-number-one', 'services', false],
  ['service-one', 'services', true],
  // The checklist asks for the first room already.
  ['service-one', 'stay', false],
] as const)('the step %s of a business "one" of kind %s: %s', (key, kind, isReady) => {
  expect(readyStep(key, 'one', kind)).toBe(isReady)
})
