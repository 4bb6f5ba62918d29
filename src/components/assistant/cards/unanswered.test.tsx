import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {cleanup, fireEvent, render, screen, waitFor} from '@testing-library/react'
import {afterEach, expect, test, vi} from 'vitest'
import {MirvakApiError} from '@/lib/api/mirvak/client'
import type {AnswerCard} from '@/lib/assistant/cards/card'

vi.mock('expo-image', () => ({Image: () => null}))
vi.mock('@/state/shell/toasts', () => ({show: vi.fn(), showError: vi.fn()}))
const call = vi.hoisted(() => vi.fn())
vi.mock('@/lib/api/mirvak/request', async load => ({...(await load<object>()), apiCall: call}))
const shelf = vi.hoisted(() => ({stock: 3}))
vi.mock('@/lib/shop/api/products', async load => ({
  ...(await load<object>()),
  getProduct: async () => shelf,
}))

const {renderInteractiveCard} = await import('./interactive/render')

i18n.loadAndActivate({locale: 'en', messages: {}})
afterEach(() => {
  cleanup()
  call.mockReset()
})

const draw = (card: AnswerCard) =>
  render(<I18nProvider i18n={i18n}>{renderInteractiveCard(card)}</I18nProvider>)
const button = (name: string) => screen.getByRole<HTMLButtonElement>('button', {name})
const sent = () => call.mock.calls.map(([, , {args}]) => args)
const lost = () => call.mockRejectedValueOnce(new MirvakApiError('No answer', 0, 'NETWORK_ERROR'))

test('what may have arrived can’t be corrected, and goes out again as it was', async () => {
  draw({type: 'product-form', title: 'A jug', price: 18, currency: 'MAD'})
  const price = () => screen.getByDisplayValue<HTMLInputElement>('18')
  call.mockRejectedValueOnce(new MirvakApiError('No photo', 400))
  fireEvent.click(button('Create'))
  await waitFor(() => expect(button('Create').disabled).toBe(false))
  expect(price().readOnly).toBe(false)

  lost()
  fireEvent.click(button('Create'))
  await waitFor(() => expect(call).toHaveBeenCalledTimes(2))
  await waitFor(() => expect(button('Create').disabled).toBe(false))
  expect(price().readOnly).toBe(true)
  call.mockResolvedValueOnce({success: true, data: {success: true}})
  fireEvent.click(button('Create'))
  await screen.findByText('Done')
  expect(sent()[2]).toEqual(sent()[1])
  screen.getByText(/MAD\s?18/)
})

test('a shelf that was counted has so many, whatever was sold since the card was made', async () => {
  draw({type: 'stock-adjust', title: 'A bowl', product_id: 'bowl', stock: 3})
  fireEvent.change(screen.getByDisplayValue('3'), {target: {value: '10'}})
  shelf.stock = 1
  lost()
  fireEvent.click(button('Change the stock'))
  await waitFor(() => expect(call).toHaveBeenCalledOnce())
  await waitFor(() => expect(button('Change the stock').disabled).toBe(false))
  // It arrived. The same change goes out again, and is done once.
  shelf.stock = 10
  call.mockResolvedValueOnce({success: true, data: {success: true}})
  fireEvent.click(button('Change the stock'))
  await screen.findByText('Done')
  expect(sent().map(({quantity}) => quantity)).toEqual([9, 9])
})
