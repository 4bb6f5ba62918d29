/*
 * Tests the chosen city that outlives a restart, the toast about missing things, and the tiles
 * made from products and services. The hooks run without a screen around them, and the tiles are
 * checked as plain objects. The city goes through asyncStore under one key, so that key is emptied
 * before each test.
 */
import {i18n, type MessageDescriptor} from '@lingui/core'
import {act, cleanup, renderHook, waitFor} from '@testing-library/react'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import type {CommerceProduct} from '@/lib/trade/api/types'
import {asyncStore} from '@/platform/async-store'
import * as Toast from '@/state/shell/toasts'
import {useSelectedCity} from '@/state/shop/selected-city'
import {useToldOfMissing} from './Missing'
import {productEntry, serviceEntry, shopTile} from './tiles'

/**
 * The toast test changes this between renders; the mocked hook reads it anew each time.
 */
const screen = vi.hoisted(() => ({inFront: true}))
vi.mock('@/state/shell/navigation/in-front', () => ({useIsInFront: () => screen.inFront}))
// With spy the exports keep their behaviour and record their calls, until a test overrides one.
vi.mock('@/state/shell/toasts', {spy: true})

const KEY = 'mirvak_shop_city'
i18n.loadAndActivate({locale: 'en', messages: {}})

// The promise is returned so that the removal is done before a test begins to read.
beforeEach(() => asyncStore.removeItem(KEY))
afterEach(() => {
  cleanup()
  vi.restoreAllMocks()
})

const kept = () => asyncStore.getItem(KEY)

test('the chosen city is there again after a restart, until it is taken back', async () => {
  const first = renderHook(useSelectedCity)
  const [none, setCity] = first.result.current
  expect(none).toBeNull()
  act(() => setCity('Fès'))
  // Functions are compared by identity here, so the setter has to stay the same one after a
  // change.
  expect(first.result.current).toEqual(['Fès', setCity])
  first.unmount()

  const second = renderHook(useSelectedCity)
  // The store answers later, so the first render after the restart has no city yet.
  expect(second.result.current[0]).toBeNull()
  await waitFor(() => expect(second.result.current[0]).toBe('Fès'))
  for (const nothing of [null, '']) {
    act(() => second.result.current[1]('Rabat'))
    // Waiting for 'Rabat' first proves that the null below comes from a removal, and not from a
    // write that is still on its way.
    await waitFor(async () => expect(await kept()).toBe('Rabat'))
    act(() => second.result.current[1](nothing))
    expect(second.result.current[0]).toBeNull()
    await waitFor(async () => expect(await kept()).toBeNull())
  }
})

test('a city that is chosen while the old one is read stays, and a store that fails is no trouble', async () => {
  // The read is held open by hand: 'Agadir' is chosen while it waits, and 'Tanger' arrives
  // afterwards and has to lose. The write of 'Agadir' is refused as well, yet the choice stands.
  const {promise, resolve} = Promise.withResolvers<string | null>()
  vi.spyOn(asyncStore, 'getItem').mockReturnValueOnce(promise)
  vi.spyOn(asyncStore, 'setItem').mockRejectedValue(new Error('full'))
  const {result} = renderHook(useSelectedCity)
  act(() => result.current[1]('Agadir'))
  await act(async () => resolve('Tanger'))
  expect(result.current[0]).toBe('Agadir')
})

test('what is missing is told once until all is there again, in the shop and not in a search', () => {
  const told = vi.mocked(Toast.show).mockReturnValue()
  const shown = {isMissing: false, isWhole: false, isSearch: false}
  const {rerender} = renderHook(
    ({isMissing, ...others}) => useToldOfMissing(isMissing ? () => {} : undefined, others),
    {initialProps: shown},
  )
  const missing = {...shown, isMissing: true}
  // The last number is the total of toasts so far. A search and a screen that is not in front add
  // none. After the first toast, a lack that goes and comes back stays at 1; it takes a render
  // with isWhole to make the next one count, which gives 2.
  const steps: [next: typeof shown, isInFront: boolean, times: number][] = [
    [{...missing, isSearch: true}, true, 0],
    [missing, false, 0],
    [missing, true, 1],
    // Another kind of thing is asked for, and fails, too.
    [shown, true, 1],
    [missing, true, 1],
    [{...shown, isWhole: true}, true, 1],
    [missing, true, 2],
  ]
  for (const [next, isInFront, times] of steps) {
    screen.inFront = isInFront
    rerender(next)
    expect(told).toHaveBeenCalledTimes(times)
  }
})

const bowl: CommerceProduct = {
  id: 'bowl',
  sellerDid: 'did:plc:amina',
  sellerName: 'Bowls by Amina',
  title: 'Bowl',
  price: 240,
  currency: 'MAD',
  images: ['a.jpg', 'b.jpg'],
  status: 'active',
  createdAt: '',
}

test('a tile tells what is sold, and opens it', () => {
  const openProduct = vi.fn()
  const openService = vi.fn()
  const translate = (message: MessageDescriptor) => i18n._(message)
  const means = {translate, openProduct, openService}
  const tile = shopTile(productEntry(bowl), means)
  expect(tile).toMatchObject({
    thumbnailUri: 'a.jpg',
    imageCount: 2,
    hasVideo: false,
    seller: {did: 'did:plc:amina', handle: null, displayName: 'Bowls by Amina', avatar: null},
    // Nobody counts these bowls: they are not sold out.
    tag: null,
  })
  tile.onPress()
  expect(openProduct).toHaveBeenCalledWith('bowl')
  expect(shopTile(productEntry({...bowl, stock: 0}), means).tag).toBe('Sold out')

  // The same record without images and with 12 bookings: the service has no thumbnail, and its tag
  // rounds the count down to '10+ booked'.
  const {images: _, ...lesson} = {...bowl, id: 'lesson', bookingCount: 12}
  const service = shopTile(serviceEntry(lesson), means)
  // Spread in from an object of its own, the field escapes TypeScript's check for unknown
  // properties. Without it the unit is 'slot', as the lesson shows.
  const house = serviceEntry({...lesson, ...{booking_unit: 'night'}})
  expect([tile, service, shopTile(house, means)].map(({unit}) => unit)).toEqual([
    undefined,
    'slot',
    'night',
  ])
  expect(service).toMatchObject({
    kind: 'service',
    thumbnailUri: null,
    imageCount: 0,
    tag: '10+ booked',
  })
  service.onPress()
  expect(openService).toHaveBeenCalledWith('lesson')
})
