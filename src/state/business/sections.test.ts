import {beforeEach, expect, test} from 'vitest'
import {resetAccountData} from '@/base/account-scope'
import type {ProjectSettings} from '@/lib/business/api/projects'
import {offerOf, type ProjectKind} from '@/lib/business/kind'
import {getBusiness, openBusinessStatus, openBusinessSwitch} from '@/state/business/business'
import {type BusinessSections, currentSection, readyStep, sectionKeysOf} from './sections'
import {showSections, stepSection} from './shown-sections'

beforeEach(() => resetAccountData())

const BOTH = ['commerce', 'services-booking']

test.each([
  ['custom', [], 'today,pages'],
  ['custom', ['services-booking'], 'today,listings,bookings,money,pages'],
  ['custom', ['commerce', 'blog'], 'today,listings,orders,money,pages'],
  ['custom', BOTH, 'today,listings,services,bookings,orders,money,pages'],
  ['shop', ['commerce'], 'today,listings,orders,money,pages'],
  ['shop', BOTH, 'today,listings,services,bookings,orders,money,pages'],
  // A vertical of its own has the parts of that.
  ['services', BOTH, 'today,listings,bookings,money,pages'],
] as const)('a business of kind %s that can do %j has the parts for it', (kind, able, parts) => {
  expect(sectionKeysOf(kind, {capabilities: [...able], settings: {}}).join()).toBe(parts)
})

test.each([
  ['custom', BOTH, {}, 'products'],
  ['custom', ['services-booking'], {}, 'services'],
  ['custom', ['commerce'], {menu: true}, 'menu'],
  ['custom', ['blog'], {}, undefined],
  ['shop', BOTH, {}, 'products'],
] as const)(
  'a business of kind %s that can do %j, with %j, offers %s',
  (kind, able, settings, offer) => {
    expect(offerOf(kind, {capabilities: [...able], settings})).toBe(offer)
  },
)

test('swipes go from part to part, and stop at the ends', () => {
  const sections = sectionKeysOf('page', {settings: {}}).map(key => ({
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

test.each<[step: string, kind: ProjectKind, isReady: boolean, settings?: ProjectSettings]>([
  ['hours-one', 'services', true],
  ['hours-two', 'services', false],
  // An id can end like another.
  ['hours-number-one', 'services', false],
  ['service-one', 'services', true],
  // The checklist asks for the first room already.
  ['service-one', 'stay', false],
  ['product-one', 'custom', true],
  // A kitchen has dishes, and no products.
  ['product-one', 'custom', false, {menu: true}],
])('the step %s of a business "one" of kind %s: %s', (key, kind, isReady, settings = {}) => {
  const project = {id: 'one', capabilities: ['commerce' as const], settings}
  expect(readyStep(key, project, kind)).toBe(isReady)
})
