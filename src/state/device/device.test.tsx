import {act, render, screen} from '@testing-library/react'
import {Text} from 'react-native'
import {afterEach, expect, test, vi} from 'vitest'
import {preview} from '@/platform/preview'
import {Provider as A11yProvider, useA11y} from './a11y'
import {mergeGeolocations, normalizeDeviceLocation} from './merge-geolocations'

afterEach(() => {
  vi.restoreAllMocks()
  vi.resetModules()
})

function A11y() {
  return <Text>{JSON.stringify(useA11y())}</Text>
}

test('reduced motion holds from the first drawing on, and the screen reader is followed', () => {
  preview.reduceMotion.set(true)
  render(
    <A11yProvider>
      <A11y />
    </A11yProvider>,
  )
  screen.getByText('{"reduceMotionEnabled":true,"screenReaderEnabled":false}')
  act(() => preview.screenReader.set(true))
  screen.getByText('{"reduceMotionEnabled":true,"screenReaderEnabled":true}')
})

test('a region has a code only in the country whose states are known', () => {
  const cases = [
    ['US', 'New York', 'NY'],
    ['US', 'District of Columbia', undefined],
    ['US', 'TX', undefined],
    ['US', 'toString', undefined],
    ['FR', 'Texas', undefined],
  ]
  for (const [isoCountryCode, region, regionCode] of cases) {
    const place = normalizeDeviceLocation({isoCountryCode, region})
    expect(place).toEqual({countryCode: isoCountryCode, regionCode})
  }
})

test('the phone wins with its own region whenever it knows the country', () => {
  const service = {countryCode: 'US', regionCode: 'CA'}
  expect(mergeGeolocations({countryCode: 'DE'}, service)).toEqual({countryCode: 'DE'})
  expect(mergeGeolocations({regionCode: 'X'}, service)).toEqual(service)
  expect(mergeGeolocations(undefined, undefined)).toEqual({})
})

async function start() {
  const {resolve} = await import('./geolocation')
  const {device} = await import('@/storage')
  await resolve()
  return () => device.get(['mergedGeolocation'])
}

test('the place is asked for at start, kept, and never lost to a silent service', async () => {
  vi.spyOn(globalThis, 'fetch').mockRejectedValueOnce(new TypeError('offline'))
  expect((await start())()).toBeUndefined()

  vi.resetModules()
  vi.mocked(fetch).mockResolvedValueOnce(Response.json({countryCode: 'MA', regionCode: 'RK'}))
  expect((await start())()).toEqual({countryCode: 'MA', regionCode: 'RK'})

  vi.resetModules()
  vi.mocked(fetch).mockResolvedValueOnce(Response.json({countryCode: null}))
  expect((await start())()).toEqual({countryCode: 'MA', regionCode: 'RK'})
})

test('a test build is always at the same place', async () => {
  localStorage.clear()
  vi.stubGlobal('__MIRVAK_SETTINGS__', {IS_DEV: true, IS_E2E: true})
  vi.resetModules()
  expect((await start())()).toEqual({countryCode: 'AA'})
  vi.unstubAllGlobals()
})

test('a service that never answers does not hold up the start', async () => {
  localStorage.clear()
  vi.spyOn(globalThis, 'fetch').mockReturnValue(new Promise(() => {}))
  await expect(start()).resolves.toBeTypeOf('function')
})
