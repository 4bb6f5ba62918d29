import {renderHook} from '@testing-library/react'
import {expect, test, vi} from 'vitest'

vi.mock('@/state/money/queries/payments', () => ({useEmailVerificationQuery: () => ({})}))
vi.mock('@/state/orders/queries/addresses', () => ({
  useSavedAddressesQuery: () => ({data: [{id: 'home'}, {id: 'work', isDefault: true}]}),
}))
const {beginExpress, useExpressBuyer} = await import('./express')

test.each([
  ['pickup', 'work'],
  // Somebody has to say where else it goes.
  ['shipping', undefined],
])(
  'an address that was deleted meanwhile holds up no order by %s without need',
  (deliveryMethod, id) => {
    beginExpress({deliveryMethod} as never, {id: 'deleted'} as never)
    expect(renderHook(useExpressBuyer).result.current.selectedAddress?.id).toBe(id)
  },
)
