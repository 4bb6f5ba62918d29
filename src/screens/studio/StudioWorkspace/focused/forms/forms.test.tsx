/*
 * Runs the row forms against a sandbox server and checks what they send, what they say and when
 * they close. Navigation and toasts are replaced by recorders, while requests do reach the
 * sandbox. The order at the top matters: the sandbox settings have to be in place before the app's
 * modules are loaded. Recorders and the request log are emptied before each test, and planned
 * faults are cleared after it.
 */
import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {QueryClientProvider} from '@tanstack/react-query'
import {cleanup, fireEvent, render, screen} from '@testing-library/react'
import type {PropsWithChildren, ReactNode} from 'react'
import {afterAll, afterEach, beforeEach, expect, test, vi} from 'vitest'
import {startSandbox} from '../../../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

/**
 * The vi.mock calls are moved to the top of the module, so what their factories use has to be
 * hoisted as well.
 */
const navigate = vi.hoisted(() => vi.fn())
const toasts = vi.hoisted(() => [] as string[])
vi.mock('@/state/shell/navigation/deduped', () => ({useNavigationDeduped: () => ({navigate})}))
vi.mock('@/state/shell/toasts', () => ({
  show: (text: string) => toasts.push(text),
  showError: (_: unknown, text: string) => toasts.push(text),
}))

/**
 * Loaded with await because static imports would run before the settings are assigned above.
 */
const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const {queryClient} = await import('@/state/queries/client')
const {getProduct, updateProduct} = await import('@/lib/shop/api/products')
const {DisputeResponseForm, ReturnDecisionForm} = await import('./hand-offs')
const {RestockForm} = await import('./RestockForm')
const {ShipOrderForm} = await import('./ShipOrderForm')

const close = vi.fn()

beforeEach(async () => {
  const app = await openApp(sandbox.accounts.amina, () => {
    useBackend()
    return true
  })
  await app.find(now => now)
  // Opening the app may send requests of its own; dropping them lets a test count just what its
  // form sends.
  sandbox.requests.length = 0
  // Emptied in place, since the mocked toasts push into this very array.
  toasts.length = 0
  vi.clearAllMocks()
})
afterEach(() => {
  cleanup()
  closeApp()
  sandbox.faults.clear()
})
afterAll(() => sandbox.close())

const App = ({children}: PropsWithChildren) => (
  <QueryClientProvider client={queryClient}>
    <I18nProvider i18n={i18n}>{children}</I18nProvider>
  </QueryClientProvider>
)
const show = (form: ReactNode) => render(form, {wrapper: App})
const press = (name: string) => fireEvent.click(screen.getByRole('button', {name}))
const type = (text: string) =>
  fireEvent.change(screen.getByRole('textbox'), {target: {value: text}})
const changes = () =>
  sandbox.requests.filter(({method}) => method === 'PATCH').map(({body}) => body as object)

test('an order is sent once, and the form stays until it is', async () => {
  show(<ShipOrderForm orderId="sale-7" onClose={close} />)
  // Blanks are trimmed to nothing, so no trackingNumber is expected in the first bodies.
  type('   ')
  press('La Poste')
  sandbox.faults.next('*/status', {status: 409, says: {status: 'shipped'}})
  press('Mark as shipped')
  // The second press falls into the running request and must not add a change.
  press('Mark as shipped')
  await vi.waitFor(() => expect(toasts).toHaveLength(1), 10_000)
  expect(changes()).toEqual([
    {status: 'confirmed'},
    {status: 'shipped', sellerNotes: 'Carrier: La Poste'},
  ])
  expect(close).not.toHaveBeenCalled()

  const button = () => screen.getByRole('button', {name: 'Mark as shipped'})
  // A press is ignored while the form is loading, so the next try has to wait until the button is
  // free again.
  await vi.waitFor(() => expect(button().getAttribute('aria-disabled')).not.toBe('true'))
  press('La Poste')
  type(' LX 12 ')
  press('Mark as shipped')
  await vi.waitFor(() => expect(close).toHaveBeenCalledOnce(), 10_000)
  // The first two changes belong to the failed try. The second tap on the carrier took the choice
  // back, so no sellerNotes go along, and the tracking number arrives trimmed.
  expect(changes().slice(2)).toEqual([{status: 'shipped', trackingNumber: 'LX 12'}])
  expect(toasts[1]).toBe('The order is marked as shipped')
})

test('a shelf is filled with whole pieces, on top of what lies there by then', async () => {
  // The shelf holds 2 while the form is told 3. Ending at 2 + 10 = 12 instead of 13 shows that the
  // server's stock is what counts.
  await updateProduct('tea-bowl', {stock: 2})
  sandbox.requests.length = 0
  const form = {productId: 'tea-bowl', productName: 'Tea bowl', currentStock: 3, onClose: close}
  show(<RestockForm {...form} />)
  for (const nothing of ['', '0', '-5', 'ten']) {
    type(nothing)
    press('Restock')
  }
  expect([changes(), toasts]).toEqual([[], []])
  press('25')
  expect(screen.getByRole<HTMLInputElement>('textbox').value).toBe('25')
  // Ten in Arabic-Indic digits, which replaces the 25 set by the pill and has to be read as 10.
  type('١٠')
  screen.getByText('Adds 10')
  press('Restock')
  await vi.waitFor(() => expect(close).toHaveBeenCalledOnce())
  expect((await getProduct('tea-bowl')).stock).toBe(12)
  expect(toasts).toEqual(['Tea bowl is restocked'])
})

test('a delivery whose answer was lost fills the shelf once, though the list shows it by now', async () => {
  await updateProduct('tea-bowl', {stock: 2})
  const form = {productId: 'tea-bowl', productName: 'Tea bowl', onClose: close}
  const {rerender} = show(<RestockForm {...form} currentStock={2} />)
  type('10')
  sandbox.faults.next('*/products/tea-bowl', {lose: true, method: 'PATCH', times: 2})
  press('Restock')
  await vi.waitFor(() => expect(toasts).toHaveLength(1))
  // The list now shows the 12 that the lost try left behind. The form still holds the 2 of its
  // first render, so the next try counts as the same delivery and the shelf does not go to 22.
  rerender(<RestockForm {...form} currentStock={12} />)
  press('Restock')
  await vi.waitFor(() => expect(close).toHaveBeenCalledOnce())
  expect((await getProduct('tea-bowl')).stock).toBe(12)
})

test('whoever cancels has sent nothing', () => {
  show(<ShipOrderForm orderId="order-1" onClose={close} />)
  type('LX 12')
  press('Cancel')
  expect(close).toHaveBeenCalledOnce()
  expect(changes()).toEqual([])
})

test('other work closes the row, and then opens its page', () => {
  show(<DisputeResponseForm disputeId="d1" orderId="o1" onClose={close} />)
  press('Answer the dispute')
  expect(navigate).toHaveBeenCalledWith('Dispute', {orderId: 'o1', disputeId: 'd1'})
  // Vitest numbers calls across all mocks, so the two numbers can be compared.
  expect(close.mock.invocationCallOrder[0]).toBeLessThan(navigate.mock.invocationCallOrder[0])
  cleanup()
  show(<ReturnDecisionForm />)
  press('Decide on the return')
  expect(navigate).toHaveBeenLastCalledWith('ReturnsManagement')
})
