import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {cleanup, fireEvent, render, screen, waitFor} from '@testing-library/react'
import {afterEach, beforeAll, expect, test, vi} from 'vitest'
import {resetAccountData} from '@/base/account-scope'
import type {AnswerCard, CardConfirmRequest} from '@/lib/assistant/cards/card'

vi.mock('expo-image', () => ({Image: () => null}))
const execute = vi.fn()
vi.mock('@/state/assistant/execute', () => ({executeAction: execute}))
vi.mock('@/state/shell/toasts', () => ({show: vi.fn(), showError: vi.fn()}))

const {setVornQuestionAnswerHandler} = await import('@/state/assistant/cards/question')
const {renderInteractiveCard} = await import('./interactive/render')
const {renderVornCards} = await import('./render')

beforeAll(() => i18n.loadAndActivate({locale: 'en', messages: {}}))
afterEach(() => {
  cleanup()
  execute.mockReset()
})

const draw = (cards: AnswerCard[], confirm = vi.fn()) =>
  render(<I18nProvider i18n={i18n}>{renderVornCards(cards, confirm)}</I18nProvider>)
const button = (name: string) => screen.getByRole<HTMLButtonElement>('button', {name})

test('only a card that asks something has such a view', () => {
  for (const type of ['product', 'constructor', undefined, 7]) {
    expect(renderInteractiveCard({type})).toBeNull()
  }
})

test('a draft keeps what was typed and what became of it when a list draws it anew', async () => {
  const card = {type: 'product-draft', title: 'A jug', price: '180,5', images: 'none'}
  const confirm = vi.fn(async (_request: CardConfirmRequest, _options: object) => false)
  draw([card], confirm).unmount()
  const {unmount} = draw([card], confirm)
  fireEvent.change(screen.getByDisplayValue('A jug'), {target: {value: 'Two jugs'}})
  unmount()
  draw([card], confirm)
  fireEvent.click(button('Create'))
  await waitFor(() => expect(confirm).toHaveBeenCalledOnce())
  const args = {title: 'Two jugs', description: '', price: 180.5, stock: 1, images: []}
  expect(confirm.mock.calls[0]?.[0]).toEqual({method: 'createProduct', args})

  // It did not work: the next try carries the same key.
  confirm.mockResolvedValue(true)
  await waitFor(() => expect(button('Create').disabled).toBe(false))
  fireEvent.click(button('Create'))
  await screen.findByText('Done')
  const [first, second] = confirm.mock.calls
  expect(second?.[1]).toEqual(first?.[1])
  cleanup()
  draw([card], confirm)
  expect(screen.queryByText('Create')).toBeNull()
})

test('what was typed on a card is there when its writer comes back to the conversation', () => {
  draw([{type: 'product-draft', title: 'A cup'}])
  fireEvent.change(screen.getByDisplayValue('A cup'), {target: {value: 'Two cups'}})
  cleanup()
  resetAccountData({left: 'amina', entered: 'zineb'})
  draw([{type: 'product-draft', title: 'A cup'}])
  screen.getByDisplayValue('A cup')
  cleanup()
  resetAccountData({left: 'zineb', entered: 'amina'})
  draw([{title: 'A cup', type: 'product-draft'}])
  screen.getByDisplayValue('Two cups')
})

test('"Cancel" rests while the action runs; without one it closes the card and sends nothing', async () => {
  let settle = (_: Error) => {}
  execute.mockReturnValue(new Promise((_, reject) => (settle = reject)))
  const card = {type: 'interactive-confirm', title: 'Sure?', mutation: 'sell'}
  draw([card])
  screen.getByText('⚠')
  fireEvent.click(button('Confirm'))
  expect(button('Cancel').disabled).toBe(true)
  settle(new Error('The shop is closed'))
  await waitFor(() => expect(button('Cancel').disabled).toBe(false))
  fireEvent.click(button('Cancel'))
  expect(screen.queryByText('Sure?')).toBeNull()
  expect(screen.queryByText('Done')).toBeNull()
  expect(execute).toHaveBeenCalledOnce()
})

test('a question hands on its answer, and takes no second one', () => {
  const answer = vi.fn()
  setVornQuestionAnswerHandler(answer)
  const question = {
    type: 'vorn-question',
    question: '?',
    options: [{label: 'Tea'}, {label: 'Rest'}],
  }
  const {unmount} = draw([question])
  fireEvent.click(button('Rest'))
  expect(answer).toHaveBeenCalledWith('Rest')
  unmount()
  for (const closed of [{answered: 'Tea'}, {stale: true}]) {
    const {unmount: leave} = draw([{...question, ...closed}])
    fireEvent.click(button('Rest'))
    leave()
  }
  expect(answer).toHaveBeenCalledOnce()
})

test('a list of things tells their prices as they came', () => {
  const products = [
    {id: 'a', title: 'Bowl', price: 12, stock: 5, sales: 0},
    {title: 'Jug', price: 'from 9', stock: 6, sales: 2},
  ]
  draw([{type: 'product-list', products}])
  expect(button('Bowl').textContent).toBe('Bowl125 in stock')
  expect(button('Jug').textContent).toBe('Jugfrom 96 in stock2 sold')
  expect(button('Jug').disabled).toBe(true)
})

test('a price on request is no price of 0, and whole days have no times', () => {
  const offer = {type: 'service', price: 0, currency: 'MAD'}
  draw([
    {...offer, id: 'feast', title: 'A feast', bookingUnit: 'day'},
    {...offer, id: 'mural', title: 'A mural', bookingUnit: 'slot'},
  ])
  expect(screen.queryByText(/MAD/)).toBeNull()
  screen.getByText('On request')
  button('Choose your days')
  // Of the mural alone.
  button('See the times')
})
