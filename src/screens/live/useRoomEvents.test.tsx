import {QueryClient, QueryClientProvider} from '@tanstack/react-query'
import {act, cleanup, renderHook} from '@testing-library/react'
import type {PropsWithChildren} from 'react'
import {afterEach, expect, test, vi} from 'vitest'
import type {Frame} from '@/lib/live/streaming/SignalingClient'
import {PINNED_RQKEY, STREAM_RQKEY} from '@/state/live/queries/keys'
import type {LiveSession} from '@/state/live/session/useLiveSession'
import {useRoomEvents} from './useRoomEvents'

vi.mock('@/state/session', () => ({useSession: () => ({currentAccount: {did: 'did:me'}})}))
afterEach(cleanup)

test('after a gap in the line all that it may have said is asked for anew', () => {
  const client = new QueryClient()
  const kept = [STREAM_RQKEY('s'), PINNED_RQKEY('s')]
  for (const key of kept) client.setQueryData(key, {})
  const wrapper = ({children}: PropsWithChildren) => (
    <QueryClientProvider client={client}>{children}</QueryClientProvider>
  )
  const heard = new Map<string, (frame: Frame) => void>()
  const on = (type: string, handler: (frame: Frame) => void) => {
    heard.set(type, handler)
    return () => {}
  }
  const session = {phase: 'live', streamId: 's', on} as unknown as LiveSession
  const onChatOpen = vi.fn()
  const {result} = renderHook(
    () => useRoomEvents({session, isHost: false, onReaction() {}, onChatOpen}),
    {wrapper},
  )
  const say = (frame: Frame) => act(() => heard.get(frame.type)!(frame))
  say({type: 'viewer-muted', viewerDid: 'did:me'})
  say({type: 'chat-settings-changed', chatEnabled: false})
  expect([result.current.isMuted, onChatOpen.mock.lastCall]).toEqual([true, [false]])
  say({type: 'reconnected'})
  expect([result.current.isMuted, onChatOpen.mock.lastCall]).toEqual([false, [undefined]])
  expect(kept.map(key => client.getQueryState(key)?.isInvalidated)).toEqual([true, true])
})
