import {cleanup, renderHook} from '@testing-library/react'
import {afterEach, expect, test, vi} from 'vitest'
import type {RoomLine} from './lines'
import {useShutOut} from './useShutOut'

const remove = vi.hoisted(() => vi.fn(async (_: {did: string}) => {}))
const welcome = vi.hoisted(() => new Set<string>())
vi.mock('@/state/live/queries/chat', () => ({
  useBlockViewerMutation: () => ({mutateAsync: remove}),
}))
vi.mock('@/state/live/queries/guests', () => ({
  useStreamGuestsQuery: (id?: string) => ({
    data: id && [
      {guestDid: 'did:rude:hand', status: 'requested'},
      {guestDid: 'did:rude:gone', status: 'left'},
      {guestDid: 'did:kind:hand', status: 'requested'},
    ],
  }),
}))
vi.mock('@/state/people/queries/my-accounts/avoided', () => ({
  useIsBlocked: () => (did: string) => did.startsWith('did:rude') && !welcome.has(did),
}))
afterEach(cleanup)

const line = (did: string, kind = 'chat') => ({did, kind}) as RoomLine

test('whom the host blocks is removed once, when they write or raise a hand', async () => {
  const said = [line('did:rude:writes'), line('did:kind:writes'), line('did:rude:gives', 'gift')]
  const {rerender} = renderHook(({isHost, lines}) => useShutOut('s', isHost, lines), {
    initialProps: {isHost: false, lines: said},
  })
  expect(remove).not.toHaveBeenCalled()
  remove.mockRejectedValueOnce(new Error('No network'))
  rerender({isHost: true, lines: said})
  await vi.waitFor(() => expect(remove).toHaveBeenCalledTimes(2))
  rerender({isHost: true, lines: [...said, line('did:rude:writes'), line('did:rude:late')]})
  expect(remove.mock.calls.map(([{did}]) => did)).toEqual([
    'did:rude:writes',
    'did:rude:hand',
    // The first try has failed.
    'did:rude:writes',
    'did:rude:late',
  ])

  // The host takes the block back, and blocks them again.
  const next = () => rerender({isHost: true, lines: said})
  welcome.add('did:rude:writes')
  next()
  welcome.clear()
  remove.mockClear()
  next()
  expect(remove.mock.calls.map(([{did}]) => did)).toEqual(['did:rude:writes'])
})
