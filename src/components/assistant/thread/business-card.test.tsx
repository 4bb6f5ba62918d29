import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {cleanup, render, screen} from '@testing-library/react'
import {afterEach, expect, test, vi} from 'vitest'

const projects = [
  {id: 'bowls', store: {kind: 'first'}},
  {id: 'honey', store: {kind: 'project'}},
]
vi.mock('expo-image', () => ({Image: () => null}))
vi.mock('@/state/session', async load => ({
  ...(await load<object>()),
  useSession: () => ({currentAccount: {did: 'did:plc:a', handle: 'amina.test'}}),
}))
vi.mock('@/state/business/queries/projects', async load => ({
  ...(await load<object>()),
  useProjectsQuery: () => ({data: projects}),
  useProjectStoreQuery: (id?: string) => ({data: id && {storeName: 'Honey'}}),
}))
vi.mock('@/state/shop/queries/store', async load => ({
  ...(await load<object>()),
  useStoreProfileQuery: () => ({data: {storeName: 'Bowls'}}),
}))
vi.mock('@/state/shop/queries/products', async load => ({
  ...(await load<object>()),
  useSellerProductsQuery: () => ({}),
}))
vi.mock('@/state/bookings/queries/services/services', async load => ({
  ...(await load<object>()),
  useSellerPublicServicesQuery: () => ({}),
}))

const {OwnBusinessCard} = await import('./BusinessCard')

i18n.loadAndActivate({locale: 'en', messages: {}})
afterEach(cleanup)

test.each([
  ['of another business', ['bowls'], 'Honey'],
  ['of things for the shop that was there', ['bowls', 'honey'], 'Bowls'],
  ['that was taken up again', undefined, 'Bowls'],
])('a set-up %s ends with its shop', (_, before, name) => {
  render(
    <I18nProvider i18n={i18n}>
      <OwnBusinessCard before={before} />
    </I18nProvider>,
  )
  expect(screen.getByRole('heading').textContent).toBe(name)
})
