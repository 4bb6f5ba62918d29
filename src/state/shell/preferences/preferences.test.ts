import {act, renderHook} from '@testing-library/react'
import {expect, test, vi} from 'vitest'
import {get, write} from '@/state/persisted'
import {resolveHomeDefault, useConvergeSellerRole} from './launch'
import {getOneWorld, setOneWorldFlag, useOneWorld} from './one-world'

test('the home opens on the studio for sellers, unless the user chose', async () => {
  expect(resolveHomeDefault()).toBe('feed')
  const {rerender} = renderHook(({sells}) => useConvergeSellerRole(sells), {
    initialProps: {sells: false},
  })
  expect(get('sellerOnboarding')).toBeUndefined()
  rerender({sells: true})
  expect(get('sellerOnboarding')).toEqual({
    role: 'seller',
    deferred: false,
    permanentlyDeferred: false,
  })
  rerender({sells: false})
  expect(resolveHomeDefault()).toBe('studio')
  await write('launchPrefs', {openOn: 'feed'})
  expect(resolveHomeDefault()).toBe('feed')
  await write('sellerOnboarding', undefined)
  await write('launchPrefs', {openOn: 'shop'})
  expect(resolveHomeDefault()).toBe('studio')
})

test('stored switches of any form read as on or off, and are written when they change', async () => {
  await write('oneWorld', {kit: 1} as never)
  expect(getOneWorld()).toEqual({kit: true, bar: false, confirm: false, rooms: false})
  const drawn = vi.fn()
  renderHook(() => drawn(useOneWorld().bar))
  act(() => setOneWorldFlag('bar', true))
  act(() => setOneWorldFlag('bar', true))
  expect(drawn.mock.calls).toEqual([[false], [true]])
  expect(get('oneWorld')).toEqual({kit: true, bar: true, confirm: false, rooms: false})
})
