/*
 * Plays the server and the phone around a real SignalingClient. Each dial makes a Socket that the
 * test opens, answers or closes by hand, and the mocked platform modules leave the client's
 * listeners in phone, so a test can report a network or app change itself. connected() takes a
 * line through dial, open and auth-success. After a redial, last() means the newest socket, so
 * frames said there no longer reach the one before. Timers are faked, and waits pass only when a
 * test advances them.
 */
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import type {Network} from '@/platform/network'

const phone = vi.hoisted(() => ({
  network: undefined as ((network: Network) => void) | undefined,
  state: undefined as ((state: string) => void) | undefined,
}))
vi.mock('@/platform/network', () => ({
  readNetwork: async (): Promise<Network> => ({type: 'cellular', isConnected: true}),
  onNetworkChange(listener: typeof phone.network) {
    phone.network = listener
    return {remove() {}}
  },
}))
vi.mock('@/platform/app-state', () => ({
  onAppStateChange(listener: typeof phone.state) {
    phone.state = listener
    // Removing does nothing, so phone.state still reaches a client after disconnect(), which must
    // then refuse to dial by itself.
    return {remove() {}}
  },
}))

/** The server's end of each dial. */
class Socket {
  /**
   * The client compares readyState with WebSocket.OPEN, which is this stub. Without the field each
   * send would be dropped.
   */
  static readonly OPEN = 1
  static readonly all: Socket[] = []
  readyState = 0
  readonly sent: Record<string, unknown>[] = []
  onopen?: () => void
  onclose?: () => void
  onmessage?: (event: {data: unknown}) => void
  constructor(readonly url: string) {
    Socket.all.push(this)
  }
  send = (text: string) => this.sent.push(JSON.parse(text))
  /**
   * The client clears its handlers before it closes a socket, so only a close from the server's
   * side gets back to it.
   */
  close = () => this.onclose?.()
  open() {
    this.readyState = Socket.OPEN
    this.onopen?.()
  }
  say = (frame: object) => this.onmessage?.({data: JSON.stringify(frame)})
}

const {SignalingClient} = await import('./SignalingClient')
const last = () => Socket.all.at(-1)!

beforeEach(() => {
  vi.useFakeTimers()
  vi.stubGlobal('WebSocket', Socket)
  // Half makes the jitter zero: 0.5 * 2 - 1 = 0, so each pause is exactly its base.
  vi.spyOn(Math, 'random').mockReturnValue(0.5)
  Socket.all.length = 0
})
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
  vi.unstubAllGlobals()
})

function connected(token: string | (() => string) = 'token') {
  const line = new SignalingClient('wss://live.example/ws')
  line.connect('did:plc:amina', token)
  last().open()
  last().say({type: 'auth-success'})
  return line
}

test.each([
  ['wss://a.example/ws', 'wss://a.example/ws/streaming'],
  ['wss://a.example/ws/', 'wss://a.example/ws/streaming'],
  ['wss://a.example/socket', 'wss://a.example/socket'],
])('the address %s', (given, dialled) => {
  expect(new SignalingClient(given).url).toBe(dialled)
})

test('an error without an id fails all that wait; one with an id fails its own alone', async () => {
  const line = connected()
  const asks = ['a', 'b', 'c'].map(type => line.request({type}, `${type}-done`))
  const ends = Promise.allSettled(asks)
  // The auth frame is sent[0], so a, b and c are 1, 2 and 3, and this names b alone.
  last().say({type: 'error', requestId: last().sent[2]!.requestId, error: 'No b'})
  last().say({type: 'error', error: 'Down'})
  expect((await ends).map(end => end.status === 'rejected' && end.reason.message)).toEqual([
    'Down',
    'No b',
    'Down',
  ])
})

test('a reply of another type goes to those who listen, and its request waits on', async () => {
  const line = connected()
  const heard = vi.fn()
  line.on('other', heard)
  const first = line.request({type: 'ask'}, 'done')
  const second = line.request({type: 'ask'}, 'done')
  second.catch(() => {})
  last().say({type: 'other', requestId: last().sent[1]!.requestId})
  expect(heard).toHaveBeenCalledOnce()
  // Without an id, a reply goes to the oldest request that expects its type. The first one still
  // waits, since a reply of another type doesn't settle it.
  last().say({type: 'done', n: 1})
  expect(await first).toMatchObject({n: 1})
  const late = expect(second).rejects.toThrow('Signaling timeout waiting for done (r1)')
  await vi.advanceTimersByTimeAsync(10_000)
  await late
})

test('it dials again after 1, 2, 4, 8, 16 and 30 s, and at once when the network is back', () => {
  connected()
  const pauses: number[] = []
  // No new socket is opened here, as opening resets the count. The sixth pause would be 32 s and
  // is capped at 30.
  for (let tries = 0; tries < 7; tries++) {
    const before = Date.now()
    const dialled = Socket.all.length
    last().close()
    while (Socket.all.length === dialled) vi.advanceTimersToNextTimer()
    pauses.push(Date.now() - before)
  }
  expect(pauses).toEqual([1000, 2000, 4000, 8000, 16_000, 30_000, 30_000])

  last().close()
  const dialled = Socket.all.length
  phone.network!({type: 'wifi', isConnected: true})
  expect(Socket.all).toHaveLength(dialled + 1)
  last().close()
  phone.state!('active')
  expect(Socket.all).toHaveLength(dialled + 2)
})

test('after a tunnel it doesn’t wait for the dead socket, reads a new token and is in the room', async () => {
  let token = 'first'
  const line = connected(() => token)
  const joined = line.joinRoom('room')
  last().say({type: 'room-joined'})
  await joined
  const back = vi.fn()
  line.on('reconnected', back)
  phone.network!({type: 'none', isConnected: false})
  expect(Socket.all).toHaveLength(1)
  token = 'second'
  // The old socket is still held, so only the change from none to cellular brings this dial.
  phone.network!({type: 'cellular', isConnected: true})
  expect(Socket.all).toHaveLength(2)
  last().open()
  // Joining again waits for auth-success, so the token goes alone.
  expect(last().sent).toEqual([{type: 'auth', payload: {token: 'second'}}])
  last().say({type: 'auth-success'})
  last().say({type: 'room-joined'})
  await vi.advanceTimersByTimeAsync(0)
  expect(back).toHaveBeenCalledWith(expect.objectContaining({roomId: 'room'}))
})

test('a line that died in a pocket is dialled anew, and one that answers stays', async () => {
  const line = connected()
  const joined = line.joinRoom('room')
  last().say({type: 'room-joined'})
  await joined
  phone.state!('active')
  last().say({type: 'producers', producers: []})
  // Longer than the 4 s allowed for silence, shorter than the request's own 10 s limit.
  await vi.advanceTimersByTimeAsync(5000)
  expect(Socket.all).toHaveLength(1)
  phone.state!('active')
  await vi.advanceTimersByTimeAsync(5000)
  expect(Socket.all).toHaveLength(2)
})

test('a refused or unanswered token ends in another dial, and a closed line in none', async () => {
  const line = new SignalingClient('wss://live.example/ws')
  const states: string[] = []
  line.onStateChange(state => states.push(state))
  line.connect('did:plc:amina', 'token')
  last().open()
  last().say({type: 'error', error: 'Unauthorized'})
  expect(states).toEqual(['connecting', 'connected', 'error', 'disconnected'])
  vi.advanceTimersByTime(1000)
  last().open()
  // 10 s without an answer to the token, then the first pause of 1 s, as opening had reset the
  // count.
  vi.advanceTimersByTime(11_000)
  expect(Socket.all).toHaveLength(3)

  // The third socket never opened, so this frame isn't sent, yet the request is held and
  // disconnect() rejects it.
  const waits = expect(line.request({type: 'ask'}, 'done')).rejects.toThrow('Disconnected')
  line.disconnect()
  await waits
  phone.state!('active')
  vi.advanceTimersByTime(60_000)
  expect(Socket.all).toHaveLength(3)
})

test('the log has nothing of what a broken message carries', async () => {
  const {logger} = await import('@/logger')
  const warn = vi.spyOn(logger, 'warn').mockImplementation(() => {})
  connected()
  // The closing braces are missing, so parsing throws. The log keeps what stands before "payload".
  last().onmessage!({data: '{"type":"auth","payload":{"token":"secret"'})
  expect(warn).toHaveBeenCalledWith('SignalingClient: bad message', expect.anything())
  // Looks through the whole call, since a parser's error text can quote its input.
  expect(JSON.stringify(warn.mock.calls)).not.toContain('secret')
})
