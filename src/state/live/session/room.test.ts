/*
 * Plays a line's state changes by hand on a fake clock and watches when `enterRoom` gives the room
 * up. Each 'authenticated' starts a wait of 12 seconds, which 'reconnected' or another state
 * change calls off.
 */
import {afterEach, expect, test, vi} from 'vitest'
import type {LineState, SignalingClient} from '@/lib/live/streaming/SignalingClient'
import {enterRoom} from './room'
import {Run} from './run'

vi.mock('@/lib/live/api/streaming/streams', () => ({
  // A stream still 'live' leads to `onLost` when the wait runs out; an ended one would lead to
  // `onOver`.
  getStream: async () => ({stream: {status: 'live'}}),
}))
vi.mock('@/lib/live/streaming/MediasoupClient', () => ({
  MediasoupClient: class {
    loadDevice = async () => {}
    renegotiateTransports = async () => {}
    setOnRemoteStreamsChanged() {}
    setOnTransportLost() {}
    close() {}
  },
}))

vi.useFakeTimers()
const run = new Run()
afterEach(() => run.end())

test('two short gaps in a row are no end, and a room that lets nobody in again is one', async () => {
  const handlers = new Map<string, () => void>()
  let moveTo = (_state: LineState) => {}
  const line = {
    joinRoom: async () => {},
    on: (type: string, handler: () => void) => handlers.set(type, handler),
    onStateChange(listener: typeof moveTo) {
      moveTo = listener
      return () => {}
    },
  } as unknown as SignalingClient
  const onLost = vi.fn()
  await enterRoom(run, {
    did: 'did:me',
    streamId: 's',
    roomId: 'r',
    line: Promise.resolve(line),
    onLost,
    onLine() {},
    sent: () => undefined,
    onRemote() {},
    onReconnecting() {},
    onOver() {},
  })

  moveTo('authenticated')
  await vi.advanceTimersByTimeAsync(8000)
  // Drops the first wait after 8 of its 12 seconds; left running, it would fire during the next
  // 20.
  moveTo('disconnected')
  moveTo('authenticated')
  handlers.get('reconnected')!()
  await vi.advanceTimersByTimeAsync(20_000)
  expect(onLost).not.toHaveBeenCalled()

  // No 'reconnected' follows this time, so the wait runs out after 12 seconds.
  moveTo('authenticated')
  await vi.advanceTimersByTimeAsync(20_000)
  expect(onLost).toHaveBeenCalledOnce()
})
