import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {QueryClient, QueryClientProvider} from '@tanstack/react-query'
import {cleanup, fireEvent, render, screen, waitFor} from '@testing-library/react'
import {afterEach, expect, test, vi} from 'vitest'
import type {Dispute} from '@/lib/orders/api/disputes'
import type {CommerceOrder} from '@/lib/trade/api/types'
import {Answer} from './Answer'
import {Ending} from './Ending'

const backend = vi.hoisted(() => ({
  isAway: false,
  status: 'open',
  said: [] as [text: string, ...images: string[]][],
  ending: '',
  /** What an earlier dispute, or a return, has brought the buyer. */
  back: 0,
  /** What that was can’t be read. */
  isLost: false,
  hear(text = '', images: string[] = []) {
    backend.said.push([text, ...images])
    if (backend.isAway) throw new Error('Away')
  },
}))
const dispute = () =>
  ({
    id: 'dispute',
    orderId: 'order',
    status: backend.status,
    messages: backend.said.map(([text, ...images], at) => ({
      id: `${at}`,
      by: 'did:plc:lea',
      text,
      images,
      createdAt: '2026-01-01T00:00:00Z',
    })),
  }) satisfies Dispute

vi.mock('@/components/forms/useLeave', () => ({useLeave: () => {}}))
vi.mock('@/components/single-image/PhotoTiles', () => ({
  PhotoTiles: ({onChange}: {onChange(next: () => string[]): void}) => (
    <button type="button" onClick={() => onChange(() => ['jug.jpg'])}>
      Photo
    </button>
  ),
  usePhotosOnWay: () => ({mustWait: () => false}),
}))
vi.mock('@/state/shell/ask-first', () => ({askFirst: async () => true}))
vi.mock('@/lib/orders/api/disputes', () => ({
  async getDispute() {
    if (backend.isAway) throw new Error('Away')
    return dispute()
  },
}))
vi.mock('@/state/orders/queries/disputes', () => ({
  useRespondToDisputeMutation: () => ({
    async mutateAsync({text}: {text: string}) {
      backend.status = 'seller_responded'
      backend.hear(text)
    },
  }),
  useSubmitDisputeEvidenceMutation: () => ({
    mutateAsync: async ({text, images}: {text?: string; images: string[]}) =>
      backend.hear(text, images),
  }),
  useSureResolveDisputeMutation: () => ({
    mutateAsync: async ({outcome}: {outcome: string}) => Object.assign(backend, {ending: outcome}),
  }),
}))
vi.mock('@/state/orders/useTroubleOf', () => ({
  useTroubleOf: () => ({
    left: 240 - backend.back,
    isAllBack: backend.back === 240,
    isKnown: !backend.isLost,
    retry: backend.isLost ? () => {} : undefined,
  }),
}))

i18n.loadAndActivate({locale: 'en', messages: {}})
afterEach(() => {
  cleanup()
  Object.assign(backend, {
    isAway: false,
    status: 'open',
    said: [],
    ending: '',
    back: 0,
    isLost: false,
  })
})

const ORDER = {id: 'order', total: 240, currency: 'MAD', paidAt: '2026-01-01'} as CommerceOrder

function open(isBuyer: boolean, order = ORDER) {
  const client = new QueryClient()
  const page = () => (
    <QueryClientProvider client={client}>
      <I18nProvider i18n={i18n}>
        <Answer dispute={dispute()} isBuyer={isBuyer} />
        <Ending dispute={dispute()} order={order} isBuyer={isBuyer} />
      </I18nProvider>
    </QueryClientProvider>
  )
  const {rerender} = render(page())
  const field = screen.getByTestId<HTMLTextAreaElement>('disputeAnswer')
  const send = async () => {
    fireEvent.click(screen.getByTestId('disputeAnswerSend'))
    await waitFor(() => expect(screen.getByTestId('disputeAnswerSend').ariaBusy).not.toBe('true'))
  }
  return {
    field,
    send,
    write: (value: string) => fireEvent.change(field, {target: {value}}),
    addPhoto: () => fireEvent.click(screen.getByText('Photo')),
    readAnew: () => rerender(page()),
    async sendUnheard() {
      backend.isAway = true
      await send()
      await screen.findByTestId('formError')
      backend.isAway = false
      rerender(page())
    },
  }
}

test('an answer that arrived unheard is not sent again, though the page shows it by now', async () => {
  const {field, write, send, sendUnheard, readAnew} = open(true)
  write('It is cracked')
  await sendUnheard()
  await send()
  await waitFor(() => expect(field.value).toBe(''))
  expect(backend.said).toEqual([['It is cracked']])

  // The same words can be meant twice.
  write('It is cracked')
  readAnew()
  await send()
  await waitFor(() => expect(field.value).toBe(''))
  expect(backend.said).toHaveLength(2)
})

test('the photos of a first answer follow it, though it arrived unheard', async () => {
  const {write, addPhoto, send, sendUnheard} = open(false)
  write('It was whole')
  addPhoto()
  await sendUnheard()
  await send()
  await waitFor(() => expect(backend.said).toEqual([['It was whole'], ['', 'jug.jpg']]))
})

test('a photo that is added after an answer was lost is sent', async () => {
  const {write, addPhoto, send, sendUnheard} = open(true)
  write('It is cracked')
  await sendUnheard()
  addPhoto()
  await send()
  await waitFor(() => expect(backend.said.at(-1)).toEqual(['It is cracked', 'jug.jpg']))
})

test.each([
  ['the shop', false, 'grantReplacement', 'replacement'],
  ['the buyer', true, 'withdrawDispute', 'withdrawn'],
])('%s settles nothing over words that are still to be sent', async (_, isBuyer, id, ending) => {
  const {write, field, send} = open(isBuyer)
  const settle = () => fireEvent.click(screen.getByTestId(id))
  write('A new one comes on Monday')
  settle()
  await send()
  await waitFor(() => expect(field.value).toBe(''))
  expect(backend.ending).toBe('')
  settle()
  await waitFor(() => expect(backend.ending).toBe(ending))
})

test('what went back before is not offered again', () => {
  backend.back = 100
  open(false)
  expect(screen.getByTestId('grantRefund').textContent).toMatch(/^Refund \D*140\D*$/)
  cleanup()
  backend.back = 240
  open(false)
  expect(screen.queryByTestId('grantRefund')).toBeNull()
})

test('no money goes back as long as nobody knows what is left, and another one can be sent', () => {
  backend.isLost = true
  open(false)
  const isOff = (id: string) => screen.getByTestId<HTMLButtonElement>(id).disabled
  const buttons = ['grantReplacement', 'grantPart', 'grantRefund']
  expect(buttons.map(isOff)).toEqual([false, true, true])
  expect(screen.getByText('Try again')).toBeTruthy()
})

test('nobody sends another lesson', () => {
  open(false, {...ORDER, fulfillmentType: 'service'})
  expect(screen.getByTestId('grantRefund')).toBeTruthy()
  expect(screen.queryByTestId('grantReplacement')).toBeNull()
})
