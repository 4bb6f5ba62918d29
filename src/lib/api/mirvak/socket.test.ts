import {createServer, type Server as HttpServer} from 'node:http'
import type {AddressInfo} from 'node:net'
import {Server, type Socket} from 'socket.io'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {WebSocketServer} from '../../../../sandbox/http/ws'
import {MirvakWebSocketClient} from './socket'

interface Arrival {
  did: unknown
  token: unknown
}

let http: HttpServer
let io: Server
let arrivals: Arrival[]
let received: [string, unknown][]
let live: Socket
let client: MirvakWebSocketClient

beforeEach(async () => {
  arrivals = []
  received = []
  http = createServer()
  io = new Server(http, {path: '/ws', wsEngine: WebSocketServer, pingInterval: 100})
  io.use((socket, next) => {
    next(socket.handshake.auth.token === 'bad' ? new Error('Unauthorized') : undefined)
  })
  io.on('connection', socket => {
    live = socket
    const {did, token} = socket.handshake.auth
    arrivals.push({did, token})
    socket.onAny((event, payload) => received.push([event, payload]))
  })
  await new Promise<void>(resolve => http.listen(0, '127.0.0.1', resolve))
  client = new MirvakWebSocketClient(`ws://127.0.0.1:${(http.address() as AddressInfo).port}/ws`)
})

afterEach(async () => {
  client.disconnect()
  await io.close()
})

test('a connect without token waits, and the token opens exactly one connection', async () => {
  client.connect('did:plc:a')
  expect(client.connectionState).toBe('disconnected')
  client.updateToken('t1')
  expect(await client.waitForConnection()).toBe(true)
  client.connect('did:plc:a', 't1')
  client.updateToken('t2')
  await expect.poll(() => received).toEqual([['refresh_token', {token: 't2'}]])
  expect(arrivals).toEqual([{did: 'did:plc:a', token: 't1'}])
})

test('another account gets a connection of its own, with nothing of the first', async () => {
  client.connect('did:plc:a', 'a')
  await client.waitForConnection()
  client.joinConversation('secret')
  const first = live
  client.forgetAccount()
  client.connect('did:plc:b', 'b')
  await client.waitForConnection()
  await expect.poll(() => first.connected).toBe(false)
  expect(arrivals.at(-1)).toEqual({did: 'did:plc:b', token: 'b'})
  expect(live.handshake.query.did).toBe('did:plc:b')
  client.sendTyping('open', true)
  await expect.poll(() => received.at(-1)?.[0]).toBe('typing')
  expect(received.filter(([event]) => event === 'join_conversation')).toHaveLength(1)
})

test('after the transport came back: one notice, handlers attached once, the conversation joined', async () => {
  vi.spyOn(Math, 'random').mockReturnValue(0.5)
  const heard = vi.fn()
  const back = vi.fn()
  const broken = vi.fn(() => {
    throw new Error('in a handler')
  })
  client.on('message', heard)
  client.on('message', heard)
  client.onReconnect(broken)
  client.onReconnect(back)
  client.connect('did:plc:a', 't')
  await client.waitForConnection()
  client.joinConversation('c1')
  await expect.poll(() => received).toHaveLength(1)

  live.conn.close()
  await expect.poll(() => client.connectionState).toBe('reconnecting')
  expect(await client.waitForConnection(8000)).toBe(true)
  await expect.poll(() => received).toHaveLength(2)
  expect(received.at(-1)).toEqual(['join_conversation', {conversationId: 'c1'}])
  live.emit('message', {text: 'hi'})
  await expect.poll(() => heard.mock.calls).toEqual([[{text: 'hi'}]])
  expect(back).toHaveBeenCalledOnce()
  expect(broken).toHaveBeenCalledOnce()
  vi.restoreAllMocks()
})

test('while the connection lasts the server is heard from', async () => {
  const heard = vi.fn()
  client.onAlive(heard)
  client.connect('did:plc:a', 'a')
  await expect.poll(() => heard.mock.calls.length).toBeGreaterThan(1)
})

test('an expired token is told once and ends the connection until a new one comes', async () => {
  const expired = vi.fn()
  const off = client.on('token_expired', expired)
  client.connect('did:plc:a', 't')
  await client.waitForConnection()
  const late = vi.fn()
  client.on('token_expired', late)
  live.emit('token_expired', {})
  await expect.poll(() => client.connectionState).toBe('disconnected')
  expect([expired.mock.calls.length, late.mock.calls.length]).toEqual([1, 1])

  off()
  client.connect('did:plc:a')
  client.updateToken('t2')
  expect(await client.waitForConnection()).toBe(true)
  live.emit('token_expired', {})
  await expect.poll(() => late).toHaveBeenCalledTimes(2)
  expect(expired).toHaveBeenCalledOnce()
})

test('a connection that the server refuses or closes is an error until told to connect again', async () => {
  client.connect('did:plc:a', 'bad')
  expect(await client.waitForConnection()).toBe(false)
  expect(client.connectionState).toBe('error')
  client.updateToken('good')
  expect(await client.waitForConnection()).toBe(true)
  live.disconnect()
  await expect.poll(() => client.connectionState).toBe('error')
  client.connect('did:plc:a', 'good')
  expect(await client.waitForConnection()).toBe(true)
})
