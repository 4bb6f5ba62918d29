import {i18n} from '@lingui/core'
import {expect, test, vi} from 'vitest'
import type {Sale} from '@/lib/orders/sale'
import {runSaleAction, saleRefusal} from './actions'

const {markNoShow, show} = vi.hoisted(() => ({markNoShow: vi.fn(), show: vi.fn()}))
vi.mock('@/lib/bookings/api/bookings', async original => ({
  ...(await original<object>()),
  markNoShow,
}))
vi.mock('@/state/shell/toasts', () => ({show}))
i18n.loadAndActivate({locale: 'en', messages: {}})

test.each<[unknown, string]>([
  [undefined, 'failed'],
  [{status: 0, message: 'No-show before the start'}, 'offline'],
  [{code: 'NETWORK_ERROR', status: 500}, 'offline'],
  [new Error('Failed to fetch'), 'offline'],
  [{status: 400, message: 'Nobody is a no-show before the start'}, 'too_early'],
  [{status: 404}, 'gone'],
  [{status: 403, message: 'Cannot do it'}, 'not_allowed'],
  [{status: 409, message: 'cannot confirm'}, 'moved'],
  [new Error('Cannot confirm a booking that is over'), 'moved'],
  [{status: 500, message: 'cannot'}, 'failed'],
  [{status: '409', message: 7}, 'failed'],
])('%j is told as %s', (error, word) => {
  expect(saleRefusal(error)).toBe(word)
})

test('a seller hears that the fee of a visit that nobody came to was not paid', async () => {
  const visit = {kind: 'booking', id: 'b'} as Sale
  for (const chargeError of [null, 'card_declined']) {
    markNoShow.mockResolvedValueOnce({chargeError})
    await runSaleAction(visit, 'no_show')
    expect(show).toHaveBeenCalledTimes(chargeError ? 1 : 0)
  }
})
