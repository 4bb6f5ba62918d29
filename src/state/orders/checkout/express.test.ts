import {renderHook} from '@testing-library/react'
import {expect, test, vi} from 'vitest'

vi.mock('@/state/money/queries/payments', () => ({useEmailVerificationQuery: () => ({})}))
vi.mock('@/state/orders/queries/addresses', () => ({
  useSavedAddressesQuery: () => ({
    data: [
      {id: 'home', name: 'Amina Haddad', phone: '0612345678'},
      {id: 'parents', name: 'Fatima Haddad', phone: '0612345679', isDefault: true},
    ],
  }),
}))
vi.mock('@/state/session', () => ({useSession: () => ({})}))
vi.mock('@/state/people/useCurrentAccountProfile', () => ({
  useCurrentAccountProfile: () => ({displayName: 'Amina'}),
}))
const {beginExpress, useExpressBuyer} = await import('./express')

test.each([
  ['pickup', 'parents', 'Amina Haddad'],
  // Somebody has to say where else it goes.
  ['shipping', undefined, undefined],
])(
  'an address that was deleted meanwhile holds up no order by %s without need, and its buyer comes for it',
  (deliveryMethod, id, name) => {
    beginExpress({deliveryMethod} as never, {id: 'deleted'} as never)
    const {selectedAddress, picksUp} = renderHook(useExpressBuyer).result.current
    expect([selectedAddress?.id, picksUp?.name]).toEqual([id, name])
  },
)
