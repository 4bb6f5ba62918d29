/*
 * Tries `RoomLine` and the kept matches, first against a sandbox server over real sockets, then
 * with stub sockets and a fake clock. The early tests wait for a state to come about, while the
 * later ones move the clock by exact amounts and call the socket's handlers by hand. All share one
 * sandbox and one store, so lines opened with `comes` are left again after each test.
 */
import {afterAll, afterEach, beforeEach, expect, test, vi} from 'vitest'
import {backendToken} from '../../../../sandbox/http/backend'
import {WebSocket} from '../../../../sandbox/http/ws'
import {startSandbox} from '../../../../sandbox/server'
import type {RoomWish} from './line'

// The document's own events mean nothing to Node's sockets.
vi.stubGlobal(
  'WebSocket',
  class extends WebSocket {
    constructor(url: string) {
      super(url)
      // In Node, an emitter's 'error' that nobody listens to is thrown, which would stop the run
      // when a socket is cut or refused.
      this.on('error', () => {})
    }
  },
)
const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = {...sandbox.settings, IS_DEV: true}
/**
 * Loaded only now, because static imports would run before the sandbox is up and its settings are
 * in place.
 */
const {getMirvakApiClient} = await import('@/lib/api/mirvak/client')
const {signInHolds} = await import('@/lib/games/api/rooms')
const {RoomLine} = await import('./line')
const {askedRoom, keepRoomMatch, keptRoomMatches, noteAskedRoom, roomMatch} = await import('./kept')

const {amina, youssef, khadija} = sandbox.accounts
const lines: InstanceType<typeof RoomLine>[] = []
/**
 * Request keys are kept under this number, so each wish takes a new one; a reused number would ask
 * for an earlier test's room.
 */
let at = 100

function comes({did}: {did: string}, wish: Partial<RoomWish>) {
  const line = new RoomLine({game: 'sig', ...wish}, did, {token: () => backendToken(did)})
  lines.push(line)
  line.start()
  return line
}

type Line = ReturnType<typeof comes>
const shows = (line: Line, state: object) =>
  vi.waitFor(() => expect(line.state.get()).toMatchObject(state), 4000)
const hosted = () => [...sandbox.rooms.all.values()].filter(({host}) => host === amina.did)
const dids = (line: Line) => line.state.get().room?.people.map(({did}) => did)

async function opened() {
  const host = comes(amina, {create: true, public: true, at: at++})
  await shows(host, {status: 'open'})
  return {host, code: host.state.get().room!.code}
}

beforeEach(() => getMirvakApiClient().setAuth(amina.did, backendToken(amina.did)))
// `splice(0)` empties the list as it hands it over, so no line is left twice. Switches and clock
// go back even when a test failed halfway.
afterEach(() => {
  for (const line of lines.splice(0)) line.leave()
  Object.assign(sandbox.rooms, {refusals: 0, holdsAnswers: false, awayLimitMs: 60_000})
  vi.useRealTimers()
})
afterAll(() => sandbox.close())

test('people meet in a room, hear each other, and only the host decides', async () => {
  const {host, code} = await opened()
  const guest = comes(youssef, {code})
  await shows(guest, {status: 'open'})
  // The host's line drops data from anybody it doesn't yet see in the room, so the guest must show
  // up there before speaking.
  await vi.waitFor(() => expect(dids(host)).toEqual([amina.did, youssef.did]))

  const heard: unknown[] = []
  host.onData((data, from) => heard.push([data, from]))
  host.onRtc((data, from) => heard.push([data, from]))
  guest.send({say: 'salam'})
  guest.signal(amina.did, {kind: 'hello'})
  // Khadija isn't in the room, so `signal` drops this before it is sent.
  guest.signal(khadija.did, {kind: 'hello'})
  await vi.waitFor(() =>
    expect(heard).toEqual([
      [{say: 'salam'}, youssef.did],
      [{kind: 'hello'}, youssef.did],
    ]),
  )

  guest.kick(amina.did)
  guest.setTeam(youssef.did, 1)
  host.setTeam(youssef.did, 0)
  await vi.waitFor(() => expect(guest.state.get().room?.people[1].team).toBe(0))
  host.kick(youssef.did)
  await shows(guest, {end: 'kicked'})
  await vi.waitFor(() => expect(dids(host)).toEqual([amina.did]))
})

test('a line that was cut comes back to the same room, and a lost answer opens no second one', async () => {
  // Leaving only sends a word, so the room of the test before may still stand for a moment and
  // would spoil the count.
  await vi.waitFor(() => expect(hosted()).toEqual([]))
  sandbox.rooms.holdsAnswers = true
  const wish = {create: true, at: at++}
  const host = comes(amina, wish)
  await vi.waitFor(() => expect(hosted()).toHaveLength(1))
  sandbox.rooms.holdsAnswers = false
  // The server has the room, but the host never heard its code. The redial therefore sends
  // `create` again, and the same request key leads back to the first room.
  sandbox.rooms.cut(amina.did)
  await shows(host, {status: 'open'})
  expect(hosted()).toHaveLength(1)

  const {room} = host.state.get()
  sandbox.rooms.cut(amina.did)
  await shows(host, {status: 'lost'})
  await shows(host, {status: 'open', room: {code: room!.code}})

  // Nor does it where nobody noted when the room was asked for.
  sandbox.rooms.holdsAnswers = true
  // Without `at` nothing is stored: the key is random, and only the line itself holds it across
  // redials.
  const other = comes(youssef, {create: true})
  const his = () => [...sandbox.rooms.all.values()].filter(one => one.host === youssef.did)
  await vi.waitFor(() => expect(his()).toHaveLength(1))
  sandbox.rooms.holdsAnswers = false
  sandbox.rooms.cut(youssef.did)
  await shows(other, {status: 'open'})
  expect(his()).toHaveLength(1)

  // The app starts anew before it knows the room's code.
  host.close()
  // A new line with the same wish knows no code, and finds the request key in the store under
  // `at`.
  const again = comes(amina, wish)
  await shows(again, {status: 'open', room: {code: room!.code}})
})

test.each([
  'gone',
  'closed',
  'timeout',
  'elsewhere',
  'full',
  'game',
  'limit',
  'busy',
  'kicked',
] as const)('a room that ends with "%s" stays over', async reason => {
  const {host, code} = await opened()
  sandbox.rooms.end(code, reason)
  await shows(host, {end: reason})
  // Longer than the first redial wait of 500 ms, so a line that still dialled would have done so
  // by now.
  await new Promise(done => setTimeout(done, 700))
  expect(host.state.get().end).toBe(reason)
})

test('a second phone takes the place, and a code that nobody has opens nothing', async () => {
  const {host, code} = await opened()
  const other = comes(amina, {code})
  await shows(host, {end: 'elsewhere'})
  await shows(other, {status: 'open'})
  await shows(comes(youssef, {code: 'NOBODY'}), {end: 'gone'})
})

test('whoever is turned away twice asks whether the sign-in holds', async () => {
  expect(await signInHolds()).toBe(true)
  sandbox.rooms.refusals = 3
  const holds = vi.fn(async () => false)
  const line = new RoomLine({game: 'sig', create: true, at: at++}, amina.did, {
    token: () => backendToken(amina.did),
    holds,
  })
  lines.push(line)
  line.start()
  // The second refusal makes the next redial ask `holds` first. Its false ends the line for good,
  // hence a single call.
  await shows(line, {end: 'auth'})
  expect(holds).toHaveBeenCalledTimes(1)
})

test('after a minute without a line the room is given up', async () => {
  vi.useFakeTimers()
  const open = vi.fn((): never => ({close() {}, send() {}, readyState: 0}) as never)
  const line = new RoomLine({game: 'sig', code: 'SAND24'}, amina.did, {token: () => 'a', open})
  line.start()
  // Closes the newest socket every half second; a close of one already dropped is ignored. Dials
  // fall at the soonest at 0, 0.5, 1.5, 3.5, 7.5, 15.5 and so on up to 63.5 s, where the close is
  // the first past 60 s: 12 dials.
  for (let now = 0; now < 80_000 && !line.state.get().end; now += 500) {
    const socket = open.mock.results.at(-1)?.value as {onclose?: () => void}
    socket.onclose?.()
    await vi.advanceTimersByTimeAsync(500)
  }
  expect(line.state.get().end).toBe('timeout')
  // After 0.5, 1, 2, 4, and then every 8 seconds.
  expect(open.mock.calls.length).toBeLessThan(13)
})

test('the time in a pocket is none in which the line could have come back', () => {
  vi.useFakeTimers()
  const open = vi.fn((): never => ({close() {}, send() {}, readyState: 0}) as never)
  const line = new RoomLine({game: 'sig', code: 'SAND24'}, amina.did, {token: () => 'a', open})
  const fail = () => {
    const socket = open.mock.results.at(-1)?.value as {onclose?: () => void}
    socket.onclose?.()
  }
  line.start()
  fail()
  // Meanwhile the phone holds all timers.
  vi.setSystemTime(Date.now() + 120_000)
  // Waking starts the minute anew and dials at once. Counted from the first loss, the next failure
  // would come after 120 s and end the room.
  line.wake()
  fail()
  expect(line.state.get().end).toBeNull()
  line.close()
})

test('a door that never opens is knocked at again', async () => {
  vi.useFakeTimers()
  const open = vi.fn((): never => ({close() {}, send() {}, readyState: 0}) as never)
  const line = new RoomLine({game: 'sig', code: 'SAND24'}, amina.did, {token: () => 'a', open})
  line.start()
  // No handler is ever called here, so only the 15 s limit for entering ends a dial. The second
  // follows at 15.5 s, and the fourth runs out at 63.5 s, past the minute.
  await vi.advanceTimersByTimeAsync(16_000)
  expect(open).toHaveBeenCalledTimes(2)
  await vi.advanceTimersByTimeAsync(60_000)
  expect(line.state.get().end).toBe('timeout')
})

/** A line that stands, and hears only what the test says. */
function standing() {
  vi.useFakeTimers()
  const sockets: Record<string, (event?: object) => void>[] = []
  const open = () => {
    const socket = {close() {}, send() {}, readyState: 1}
    sockets.push(socket as never)
    return socket as never
  }
  const line = new RoomLine({game: 'sig', code: 'SAND24'}, amina.did, {token: () => 'a', open})
  line.start()
  const room = {code: 'SAND24', host: amina.did, people: []}
  // Handlers are set while dialling, so they can be called now; the room message is what makes the
  // status 'open'.
  sockets[0].onopen()
  sockets[0].onmessage({data: JSON.stringify({t: 'room', room})})
  return {line, sockets}
}

test('on another network, a line that doesn’t answer is dialled again at once', async () => {
  const {line, sockets} = standing()
  line.wake()
  sockets[0].onmessage({data: JSON.stringify({t: 'pong'})})
  await vi.advanceTimersByTimeAsync(3000)
  expect([line.state.get().status, sockets.length]).toEqual(['open', 1])
  line.wake()
  // Nothing answers this time: the line is lost after 2 s and dialled again at 2.5 s. The new
  // socket never opens, so the status stays 'lost'.
  await vi.advanceTimersByTimeAsync(3000)
  expect([line.state.get().status, sockets.length]).toEqual(['lost', 2])
  line.close()
})

test('a line that falls silent is lost, and dialled again', async () => {
  const {line, sockets} = standing()
  await vi.advanceTimersByTimeAsync(20_000)
  expect([line.state.get().status, sockets.length]).toEqual(['open', 1])
  // Silence is checked only every 10 s. At 20 s it is within the 25 s allowed, at 30 s it isn't,
  // and the redial follows at 30.5 s.
  await vi.advanceTimersByTimeAsync(12_000)
  expect([line.state.get().status, sockets.length]).toEqual(['lost', 2])
  // What the old one still says counts no more.
  sockets[0].onmessage({data: JSON.stringify({t: 'end', reason: 'gone'})})
  expect(line.state.get().end).toBeNull()
  line.close()
})

test('matches and asks are kept for six hours', () => {
  vi.useFakeTimers({now: 1_000_000_000})
  keepRoomMatch('OLD', {turn: 1})
  vi.advanceTimersByTime(1000)
  keepRoomMatch('NEW', {turn: 2})
  noteAskedRoom(7, 'x')
  expect(askedRoom('7')).toBe('x')
  expect(keptRoomMatches().map(({code}) => code)).toEqual(['NEW', 'OLD'])
  // OLD is now 21,599,999 ms old, one short of the limit. The next millisecond reaches it and
  // drops OLD, while NEW is a second younger.
  vi.advanceTimersByTime(21_600_000 - 1001)
  expect(roomMatch('OLD')).toEqual({turn: 1})
  vi.advanceTimersByTime(1)
  expect([roomMatch('OLD'), roomMatch('NEW')]).toEqual([null, {turn: 2}])
  keepRoomMatch('NEW', null)
  expect(keptRoomMatches()).toEqual([])
})
