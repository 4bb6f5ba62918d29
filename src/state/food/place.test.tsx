import {act, cleanup, renderHook} from '@testing-library/react'
import {afterEach, expect, test, vi} from 'vitest'
import {preview} from '@/platform/preview'
import {changeFood, getFood} from './food-page'
import {freshDrop, useFreshSpot} from './place'

const WORK = {lat: 34, lng: -6.8, text: 'Rue du Bureau'}
const HOUR = 3600_000

afterEach(() => {
  cleanup()
  preview.appState.set('active')
})

test.each([
  ['was there hours ago', {measuredAt: Date.now() - HOUR}, 33.5],
  ['is there', {measuredAt: Date.now()}, 34],
  ['never was there: somebody chose it', {}, 34],
])('a meal goes to the old place only where the phone %s', async (_, known, lat) => {
  preview.permissions.location = 'granted'
  preview.place = {latitude: 33.5, longitude: -6.8}
  changeFood({spot: {...WORK, ...known}})
  preview.appState.set('background')
  renderHook(() => useFreshSpot(true))
  act(() => preview.appState.set('active'))
  // Whoever orders at once need not wait for the page.
  expect(await freshDrop(getFood().spot!)).toMatchObject({lat})
  await vi.waitFor(() => expect(getFood().spot?.lat).toBe(lat))
  await new Promise(done => setTimeout(done, 20))
  expect(getFood().spot?.lat).toBe(lat)
})
