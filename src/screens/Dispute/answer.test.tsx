/*
 * Plays a backend that takes an answer but loses its reply, and checks that `Answer` doesn't send
 * it twice. The mocks share `backend`: its `texts` are what has arrived, and `isAway` makes calls
 * fail. The test sends while away, comes back, renders the page with the arrived message and sends
 * again, then repeats the same words on purpose.
 */
import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {QueryClient, QueryClientProvider} from '@tanstack/react-query'
import {fireEvent, render, screen, waitFor} from '@testing-library/react'
import {expect, test, vi} from 'vitest'
import type {Dispute} from '@/lib/api/mirvak/commerce/disputes'
import {Answer} from './Answer'

/**
 * Hoisted because the mock factories below are moved above the imports and need it there.
 */
const backend = vi.hoisted(() => ({isAway: false, texts: [] as string[]}))
/**
 * Built anew from `backend.texts` on each call, so the page and `getDispute` see whatever has
 * arrived by then.
 */
const dispute = () =>
  ({
    ...{id: 'dispute', orderId: 'order', status: 'seller_responded'},
    messages: backend.texts.map((text, at) => ({
      ...{id: `${at}`, by: 'did:plc:lea', text, images: [], createdAt: '2026-01-01T00:00:00Z'},
    })),
  }) satisfies Dispute

vi.mock('@/components/forms/useLeave', () => ({useLeave: () => {}}))
vi.mock('@/components/single-image/PhotoTiles', () => ({
  PhotoTiles: () => null,
  usePhotosOnWay: () => ({mustWait: () => false}),
}))
vi.mock('@/lib/api/mirvak/commerce/disputes', () => ({
  async getDispute() {
    if (backend.isAway) throw new Error('Away')
    return dispute()
  },
}))
vi.mock('@/state/queries/commerce/disputes', () => ({
  // Empty because a buyer's answer goes through the evidence mutation.
  useRespondToDisputeMutation: () => ({}),
  useSubmitDisputeEvidenceMutation: () => ({
    async mutateAsync({text}: {text: string}) {
      // The text is kept before the error is thrown: it has arrived, though the sender hears of a
      // failure.
      backend.texts.push(text)
      if (backend.isAway) throw new Error('Away')
    },
  }),
}))

test('an answer that arrived unheard is not sent again, though the page shows it by now', async () => {
  i18n.loadAndActivate({locale: 'en', messages: {}})
  const client = new QueryClient()
  const page = () => (
    <QueryClientProvider client={client}>
      <I18nProvider i18n={i18n}>
        <Answer dispute={dispute()} isBuyer />
      </I18nProvider>
    </QueryClientProvider>
  )
  const {rerender} = render(page())
  const field = screen.getByTestId('disputeAnswer') as HTMLTextAreaElement
  const send = async () => {
    fireEvent.click(screen.getByTestId('disputeAnswerSend'))
    // `send` returns once the button is no longer busy, so the steps below don't overlap.
    await waitFor(() => expect(screen.getByTestId('disputeAnswerSend').ariaBusy).not.toBe('true'))
  }
  fireEvent.change(field, {target: {value: 'It is cracked'}})
  backend.isAway = true
  await send()
  await screen.findByTestId('formError')
  backend.isAway = false
  // The page now shows the message before the second try, which is the case where a new count
  // would mislead.
  rerender(page())
  await send()
  await waitFor(() => expect(field.value).toBe(''))
  // The field was emptied as after a success, yet the backend got the words once.
  expect(backend.texts).toEqual(['It is cracked'])

  // The same words can be meant twice.
  fireEvent.change(field, {target: {value: 'It is cracked'}})
  // This time the page knows of one such message before sending, so the count starts at 1 and the
  // words go out.
  rerender(page())
  await send()
  await waitFor(() => expect(field.value).toBe(''))
  expect(backend.texts).toHaveLength(2)
})
