import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {QueryClient, QueryClientProvider} from '@tanstack/react-query'
import {cleanup, fireEvent, render, screen, waitFor} from '@testing-library/react'
import type {PropsWithChildren} from 'react'
import {afterEach, expect, test, vi} from 'vitest'
import {CreateDraftForm} from './CreateDraftForm'

const backend = vi.hoisted(() => ({
  isAway: false,
  /** It hears one more draft, and is away from then on. */
  goesAway: false,
  refuses: false,
  drafts: ['old'],
}))
const bowl = {id: 'bowl', title: 'Bowl', price: 100, currency: 'MAD'}

vi.mock('@/state/shell/toasts', () => ({show: () => {}}))
vi.mock('@/components/edit-sheet/EditSheet', () => ({
  useEditUnsaved() {},
  EditBody: ({
    children,
    isSaving,
    onSave,
  }: PropsWithChildren<{isSaving: boolean; onSave(): void}>) => (
    <>
      <button type="button" disabled={isSaving} onClick={onSave}>
        Save
      </button>
      {children}
    </>
  ),
}))
vi.mock('./ProductChoice', () => ({
  ProductChoice: ({onChoose}: {onChoose(product: object): void}) => (
    <button type="button" onClick={() => onChoose(bowl)}>
      Bowl
    </button>
  ),
  ProductRow: () => null,
}))
vi.mock('@/state/shop/queries/products', () => ({
  useProductVariantsQuery: () => ({data: [], isSuccess: true}),
}))
vi.mock('@/lib/orders/api/draft-orders', () => ({
  async getDraftOrders() {
    if (backend.isAway) throw new Error('Away')
    const createdAt = (id: string) => (id === 'old' ? '2020-01-01' : new Date().toISOString())
    return backend.drafts.map(id => ({id, productId: 'bowl', createdAt: createdAt(id)}))
  },
}))
vi.mock('@/state/orders/queries/draft-orders', () => ({
  useCreateDraftOrderMutation: () => ({
    async mutateAsync() {
      if (backend.refuses) throw new Error('Sold out')
      backend.drafts.push('new')
      backend.isAway ||= backend.goesAway
      if (backend.isAway) throw new Error('Away')
    },
  }),
}))

i18n.loadAndActivate({locale: 'en', messages: {}})
afterEach(cleanup)

function open(known?: string[]) {
  const client = new QueryClient()
  const onDone = vi.fn()
  const form = (now = known) => (
    <QueryClientProvider client={client}>
      <I18nProvider i18n={i18n}>
        <CreateDraftForm known={now} onDone={onDone} />
      </I18nProvider>
    </QueryClientProvider>
  )
  const {rerender} = render(form())
  fireEvent.click(screen.getByText('Bowl'))
  return {
    onDone,
    save: () => fireEvent.click(screen.getByText('Save')),
    readAnew: () => rerender(form([...backend.drafts])),
  }
}

test('a draft that was made unheard is not made again, though the list shows it by now', async () => {
  const {onDone, save, readAnew} = open(['old'])
  backend.isAway = true
  save()
  await screen.findByTestId('formError')
  backend.isAway = false
  readAnew()
  save()
  await waitFor(() => expect(onDone).toHaveBeenCalled())
  expect(backend.drafts).toEqual(['old', 'new'])
})

test('where nobody knows what was there, an older draft hides no refusal', async () => {
  const {onDone, save} = open()
  backend.refuses = true
  save()
  await screen.findByTestId('formError')
  expect(onDone).not.toHaveBeenCalled()
})

test('nor is a draft made again that was made unheard before the list had come', async () => {
  Object.assign(backend, {refuses: false, goesAway: true, drafts: ['old']})
  const {onDone, save} = open()
  save()
  await screen.findByTestId('formError')
  Object.assign(backend, {isAway: false, goesAway: false})
  save()
  await waitFor(() => expect(onDone).toHaveBeenCalled())
  expect(backend.drafts).toEqual(['old', 'new'])
})

test('nor when the app ended before its answer, and the form stands there as it was', async () => {
  Object.assign(backend, {goesAway: true, drafts: ['old']})
  const {save} = open(['old'])
  save()
  await screen.findByTestId('formError')
  cleanup()
  Object.assign(backend, {isAway: false, goesAway: false})
  const again = open(['old', 'new'])
  again.save()
  await waitFor(() => expect(again.onDone).toHaveBeenCalled())
  expect(backend.drafts).toEqual(['old', 'new'])
})

test('a draft that was corrected after its answer was lost is made, too', async () => {
  backend.drafts = ['old']
  const {onDone, save} = open(['old'])
  backend.isAway = true
  save()
  await screen.findByTestId('formError')
  backend.isAway = false
  fireEvent.change(screen.getByTestId('draftQuantity'), {target: {value: '3'}})
  save()
  await waitFor(() => expect(onDone).toHaveBeenCalled())
  expect(backend.drafts).toEqual(['old', 'new', 'new'])
})
