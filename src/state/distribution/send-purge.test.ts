/*
 * Follows one purge through a lost answer and a copy that could not be saved, and then sends a
 * different one.
 */
import {afterEach, expect, test, vi} from 'vitest'
import {account} from '@/storage'
import {sendPurge, sentPurge} from './send-purge'

const purge = vi.hoisted(() => vi.fn())
vi.mock('@/lib/distribution/api/requests', () => ({purge}))
afterEach(() => account.removeAll())

const keys = () => purge.mock.calls.map(([{requestKey}]) => requestKey)

test('a purge is known as sent until its copy is saved, and the next one is another', async () => {
  const wish = {scope: 'agent', agentId: 'a1'} as const
  const save = vi.fn().mockRejectedValueOnce(new Error('full')).mockResolvedValue(undefined)
  purge.mockRejectedValueOnce({status: 0}).mockResolvedValue({})
  for (const _ of ['lost', 'not saved']) {
    await sendPurge(wish, save).catch(() => {})
    expect(sentPurge()).toEqual(wish)
  }
  await sendPurge(sentPurge()!, save)
  expect(sentPurge()).toBeUndefined()
  await sendPurge({scope: 'everything'}, save)
  // The copy that could not be saved was not asked for again.
  expect(save.mock.calls[1]).toEqual(save.mock.calls[0])
  // Four calls make three requests: the lost one, its repetition under the same key, and
  // "everything" under a new key. The third call sends nothing, as it still has the answer whose
  // copy failed to save.
  const [first, ...others] = keys()
  expect(others).toEqual([first, expect.not.stringMatching(first)])
})
