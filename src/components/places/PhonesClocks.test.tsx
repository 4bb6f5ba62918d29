import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {QueryClient, QueryClientProvider} from '@tanstack/react-query'
import {act, cleanup, render, screen} from '@testing-library/react'
import {afterAll, afterEach, beforeAll, expect, test, vi} from 'vitest'
import {saleWhatsApp} from '@/lib/orders/message'
import type {Sale} from '@/lib/orders/sale'
import {preview} from '@/platform/preview'
import type {Clocked} from '@/state/places/phones-zone'
import {PhonesClocks} from './PhonesClocks'

vi.mock('@/lib/places/here', () => ({
  addressAt: async ({lat}: {lat: number}) => (lat < 36 ? undefined : {isoCountryCode: 'TN'}),
}))
vi.mock('@/lib/places/geocode', () => ({countryAt: async () => 'TN'}))

const AT = '2026-06-05T09:00:00Z'

beforeAll(() => {
  vi.stubEnv('TZ', 'Europe/Paris')
  i18n.loadAndActivate({locale: 'en', messages: {}})
})
afterAll(() => void vi.unstubAllEnvs())
afterEach(cleanup)

const show = (place?: Clocked) =>
  render(
    <QueryClientProvider client={new QueryClient()}>
      <I18nProvider i18n={i18n}>
        <PhonesClocks place={place} at={[AT]} />
      </I18nProvider>
    </QueryClientProvider>,
  )

test.each<[string, Clocked | undefined, boolean]>([
  ['a shop in Tunis', 'Africa/Tunis', true],
  ['a shop in Brussels', 'Europe/Brussels', false],
  ['a kitchen in Tunis', {lat: 36.8, lng: 10.2}, true],
  [
    'a kitchen in Sfax, for who doesn’t tell the phone’s maps where they are',
    {lat: 34.7, lng: 10.8},
    true,
  ],
  ['nobody knows where', {lat: null, lng: null}, false],
  ['not loaded yet', undefined, false],
])('in Paris, times for %s are told to be the phone’s: %s', async (_, place, isTold) => {
  show(place)
  if (isTold) await screen.findByText('Local time in Paris')
  else expect(screen.queryByText(/Local time/)).toBeNull()
})

test('whoever comes back to the app after a journey reads the town where they are', async () => {
  show('Africa/Tunis')
  await screen.findByText('Local time in Paris')
  vi.stubEnv('TZ', 'Asia/Tokyo')
  for (const state of ['background', 'active']) act(() => preview.appState.set(state))
  await screen.findByText('Local time in Tokyo')
})

test('whoever comes to a shop in Tunis reads its hour, also when its seller writes from Paris', () => {
  const sale = {kind: 'booking', state: 'open', title: 'Haircut', at: AT, total: 9, currency: 'TND'}
  const booked = {...sale, buyerPhone: '+21620123456', timezone: 'Africa/Tunis'} as Sale
  expect(saleWhatsApp(booked, null, 'en', 'Africa/Tunis')?.text).toMatch(/5 Jun, 10:00, /)
})
