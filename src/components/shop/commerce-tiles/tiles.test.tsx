import {i18n, type MessageDescriptor} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {cleanup, fireEvent, render, screen} from '@testing-library/react'
import type {ReactNode} from 'react'
import {GestureHandlerRootView} from 'react-native-gesture-handler'
import {afterEach, expect, test, vi} from 'vitest'
import {statusColors, themes} from '@/components/theme'
import {
  type ProductTagInput,
  resolveProductTag,
  resolveServiceTag,
  type ServiceTagInput,
  thresholdLabel,
} from '@/lib/shop/tile-tags'
import {BookablesRow} from './BookablesRow'
import {
  COMMERCE_MAX_ASPECT_RATIO,
  commerceColumns,
  dealCommerceTiles,
  deterministicCommerceAspectRatio,
} from './measures'
import {SectionHeader} from './menu'
import {placeInBox} from './picture-place'
import {StatusBadge} from './StatusBadge'

vi.mock('expo-image', () => ({Image: () => null}))

afterEach(cleanup)
i18n.loadAndActivate({locale: 'en', messages: {}})
const _ = (message: MessageDescriptor) => i18n._(message)
const show = (view: ReactNode) =>
  render(
    <GestureHandlerRootView>
      <I18nProvider i18n={i18n}>{view}</I18nProvider>
    </GestureHandlerRootView>,
  )

test.each([
  [4, undefined],
  [5, '5+'],
  [9, '5+'],
  [10, '10+'],
  [49, '40+'],
  [50, '50+'],
  [99, '50+'],
  [100, '100+'],
  [499, '400+'],
  [500, '500+'],
  [999, '500+'],
  [1000, '1k+'],
  [12345, '12k+'],
])('%d counts as %s', (count, label) => {
  expect(thresholdLabel(count)).toBe(label)
})

test.each<[Partial<ProductTagInput>, string | null]>([
  [{price: '95', compareAtPrice: 100, saleCount: 50}, '-5%'],
  [{price: 96, compareAtPrice: 100, saleCount: 7}, '5+ sold'],
  [{compareAtPrice: '500' as never}, null],
  [{status: 'sold_out', compareAtPrice: 500}, 'Sold out'],
  [{stock: undefined, compareAtPrice: 500}, 'Sold out'],
  [{stock: -1, condition: 'used', saleCount: 3}, 'Used'],
  [{condition: 'new'}, null],
  [{condition: 'constructor'}, null],
])('the tag of a product with %j is %j', (input, tag) => {
  expect(resolveProductTag({price: 100, stock: 9, ...input}, _)).toBe(tag)
})

test.each<[Partial<ServiceTagInput>, string | null]>([
  [{serviceMode: 'remote', bookingCount: 12}, '10+ booked'],
  [{serviceMode: 'remote', bookingCount: 2}, 'Remote'],
  [{serviceMode: 'phone', compareAtPrice: 200}, '-50%'],
  [{price: null, compareAtPrice: 200}, null],
  [{}, null],
])('the tag of a service with %j is %j', (input, tag) => {
  expect(resolveServiceTag({price: 100, ...input}, _)).toBe(tag)
})

test('a tile without a measured picture has a shape of its own for good', () => {
  expect(deterministicCommerceAspectRatio('')).toBe(0.75)
  expect(deterministicCommerceAspectRatio('abc')).toBeCloseTo(0.8385)
  for (const key of ['a key whose sum goes below nothing', 'zzzzzzzzzz']) {
    const ratio = deterministicCommerceAspectRatio(key)
    expect(ratio).toBeGreaterThanOrEqual(0.75)
    expect(ratio).toBeLessThan(COMMERCE_MAX_ASPECT_RATIO)
  }
})

test('a wider window has more columns, and the lowest column takes the next tile', () => {
  const counts = [649, 650, 1049, 1420, 1799, 1800].map(width => commerceColumns(width).count)
  expect(counts).toEqual([2, 3, 3, 5, 5, 6])
  expect(commerceColumns(390)).toEqual({count: 2, width: 181})
  const tiles = [1, 2, 3].map(id => ({id, aspectRatio: 1}))
  const dealt = dealCommerceTiles(tiles, commerceColumns(390))
  expect(dealt.map(column => column.map(({id}) => id))).toEqual([[1, 3], [2]])
})

test('a mark stays on its thing, whatever shape the box has', () => {
  expect(placeInBox(1, 1)).toEqual({x: 0, y: 0, width: 1, height: 1})
  expect(placeInBox(1, 2)).toEqual({x: 0.25, y: 0, width: 0.5, height: 1})
  expect(placeInBox(2, 1)).toEqual({x: 0, y: 0.25, width: 1, height: 0.5})
})

test('a badge says the status where it is given no words, in the colour that it is given', () => {
  show(
    <>
      <StatusBadge status="pending" />
      <StatusBadge status="shipped" color="#123456" />
      <StatusBadge status="shipped" label="On its way" />
    </>,
  )
  const rgb = (hex: string) =>
    `rgb(${[1, 3, 5].map(at => Number.parseInt(hex.slice(at, at + 2), 16)).join(', ')})`
  const colorOf = (text: string) => getComputedStyle(screen.getByText(text)).color
  expect(colorOf('Pending')).toBe(rgb(statusColors(themes.light).warning))
  expect(colorOf('Shipped')).toBe('rgb(18, 52, 86)')
  expect(colorOf('On its way')).toBe(rgb(statusColors(themes.light).info))
})

test('a section offers only what can be done', () => {
  const onAction = vi.fn()
  show(
    <>
      <SectionHeader label="Orders" action="See all" onAction={onAction} />
      <SectionHeader label="Returns" action="Nothing happens" />
    </>,
  )
  fireEvent.click(screen.getByRole('button', {name: 'See all'}))
  expect(onAction).toHaveBeenCalledOnce()
  expect(screen.queryByText('Nothing happens')).toBeNull()
})

test('two services make no row', () => {
  const services = ['Haircut', 'Lesson', 'Dar'].map(title => ({
    id: title,
    bookingUnit: title === 'Dar' ? 'night' : 'slot',
    title,
    price: 100,
    currency: 'MAD',
    sellerDid: 'did:plc:a',
  }))
  show(<BookablesRow services={services.slice(1)} onPressService={() => {}} />)
  expect(screen.queryByRole('button')).toBeNull()
  cleanup()
  const onPress = vi.fn()
  show(<BookablesRow services={services} onPressService={onPress} />)
  fireEvent.click(screen.getByRole('button', {name: /^Lesson, from MAD\s100$/}))
  expect(onPress).toHaveBeenCalledWith(services[1])
  screen.getByRole('button', {name: /^Dar, MAD\s100 a night$/})
})
