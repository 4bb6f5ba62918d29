import {act, cleanup, renderHook} from '@testing-library/react'
import {afterEach, expect, test, vi} from 'vitest'

const find = vi.hoisted(() => vi.fn())
vi.mock('@/lib/food/api/requests', () => ({findFoodAddress: find}))
const address = {id: 'a', name: 'Fatima', phone: '0612345679', line1: 'Rue des Fleurs 3'}
const addresses = [{...address, city: 'Salé', country: 'MA', isDefault: true}]
vi.mock('@/state/orders/queries/addresses', () => ({
  useSavedAddressesQuery: () => ({data: addresses, isSuccess: true}),
  useSureCreateAddressMutation: () => ({}),
}))
vi.mock('@/state/orders/useOwnContact', () => ({useOwnContact: () => () => undefined}))
vi.mock('@/state/places/saved', () => ({useSavedPlaces: () => []}))
const {changeWishes} = await import('./food-page')
const {useDrop} = await import('./useDrop')

afterEach(cleanup)

test('a meal goes to the street of its town, whichever the map names first', async () => {
  find.mockResolvedValue([
    {city: 'Rabat', lat: 34.02, lng: -6.83},
    {city: 'Salé', lat: 34.04, lng: -6.81},
  ])
  const {result} = renderHook(() => useDrop())
  await vi.waitFor(() => expect(result.current.drop).toMatchObject({lat: 34.04, lng: -6.81}))
  // The field tells whose it is before anybody is called, and a kitchen abroad reaches them.
  expect(result.current).toMatchObject({phone: '+212612345679', phoneOwner: address.name})
  act(() => changeWishes({phone: '0600000000'}))
  expect(result.current).toMatchObject({phone: '0600000000', phoneOwner: undefined})
})
