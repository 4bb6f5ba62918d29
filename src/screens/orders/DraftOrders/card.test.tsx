import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {QueryClientProvider} from '@tanstack/react-query'
import {cleanup, fireEvent, render, screen} from '@testing-library/react'
import type {PropsWithChildren} from 'react'
import {afterAll, afterEach, beforeEach, expect, test, vi} from 'vitest'
import {startSandbox} from '../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const told = vi.hoisted(() => [] as string[])
vi.mock('@/state/shell/toasts', () => ({
  show: () => told.push('done'),
  showError: () => told.push('failed'),
}))
vi.mock('@/state/shell/ask-first', () => ({askFirst: async () => true}))
vi.mock('@/components/orders/OrderCard', () => ({
  OrderCard: ({children}: PropsWithChildren) => children,
}))
vi.mock('@/state/shell/navigation/deduped', () => ({
  useNavigationDeduped: () => ({navigate: () => {}}),
}))

const {closeApp, openApp, useBackend} = await import('@/state/queries/testing')
const {queryClient} = await import('@/state/queries/client')
const {completeDraftOrder, createDraftOrder, deleteDraftOrder} = await import(
  '@/lib/orders/api/draft-orders'
)
const {DraftCard} = await import('./DraftCard')

beforeEach(async () => {
  told.length = 0
  const app = await openApp(sandbox.accounts.amina, () => {
    useBackend()
    return true
  })
  await app.find(now => now)
})
afterEach(() => {
  cleanup()
  closeApp()
  sandbox.faults.clear()
})
afterAll(() => sandbox.close())

const lose = (path: string, method: string) => async () =>
  sandbox.faults.next(path, {lose: true, method})

test.each<[string, string, (id: string) => Promise<unknown>, string]>([
  ['completeDraft', 'another phone has deleted it', deleteDraftOrder, 'failed'],
  ['deleteDraft', 'another phone has made it an order', completeDraftOrder, 'failed'],
  ['completeDraft', 'the answer is lost', lose('*/complete', 'POST'), 'done'],
  ['deleteDraft', 'the answer is lost', lose('*/draft-orders/*', 'DELETE'), 'done'],
])('%s tells what became of the draft when %s', async (button, _, happens, outcome) => {
  const draft = await createDraftOrder({productId: 'tea-bowl', quantity: 1})
  await happens(draft.id)
  render(
    <QueryClientProvider client={queryClient}>
      <I18nProvider i18n={i18n}>
        <DraftCard draft={draft} />
      </I18nProvider>
    </QueryClientProvider>,
  )
  fireEvent.click(screen.getByTestId(button))
  await vi.waitFor(() => expect(told).toEqual([outcome]))
})
