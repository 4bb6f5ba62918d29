import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {QueryClient, QueryClientProvider} from '@tanstack/react-query'
import {act, cleanup, fireEvent, render, screen} from '@testing-library/react'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {POLL_RQKEY} from '@/state/live/queries/keys'
import {PollCard} from './PollCard'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => {
  cleanup()
  vi.useRealTimers()
})
i18n.loadAndActivate({locale: 'en', messages: {}})

const SECOND = 1000

/** A poll that ends in so many seconds, as a viewer has it. */
function open(id: string, seconds: number) {
  const queryClient = new QueryClient()
  const endsAt = new Date(Date.now() + seconds * SECOND).toISOString()
  const options = [
    {text: 'Blue', votes: 2},
    {text: 'Green', votes: 1},
  ]
  const poll = {id, question: 'Which glaze?', options, endsAt, myVote: null}
  queryClient.setQueryData(POLL_RQKEY('live'), poll)
  return render(
    <QueryClientProvider client={queryClient}>
      <I18nProvider i18n={i18n}>
        <PollCard streamId="live" isHost={false} isCompact={false} room={336} />
      </I18nProvider>
    </QueryClientProvider>,
  )
}
const isThere = () => !!screen.queryByTestId('livePoll')
const pass = (seconds: number) => act(() => vi.advanceTimersByTimeAsync(seconds * SECOND))

test('the result stands for a moment, then the picture is free', async () => {
  open('glaze', 60)
  await pass(62)
  expect(screen.getByTestId('pollVotes').textContent).toContain('Over')
  await pass(15)
  expect(isThere()).toBe(false)
  cleanup()
  open('long over', -60)
  expect(isThere()).toBe(false)
})

test('a poll ends also when the phone’s clock is set back meanwhile', async () => {
  open('glaze', 60)
  vi.setSystemTime(Date.now() - 600 * SECOND)
  await pass(62)
  expect(screen.getByTestId('pollVotes').textContent).toContain('Over')
})

test('a poll that was put away stays away when one comes back to the room', () => {
  open('glaze', 60)
  fireEvent.click(screen.getByTestId('pollClose'))
  expect(isThere()).toBe(false)
  cleanup()
  open('glaze', 60)
  expect(isThere()).toBe(false)
  cleanup()
  open('the next one', 60)
  expect(isThere()).toBe(true)
})
