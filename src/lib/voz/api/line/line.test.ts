/*
 * Tests the table line in two ways. The first half plays against a sandbox service in this
 * process, with real sockets that are cut, shut or restarted while people create, join and leave
 * tables. The tests after that mostly use scripted(), whose fake socket lets a test speak for the
 * service and step through time with fake timers. Both read the outcome from getSnapshot(), the
 * real ones by polling until it matches. Lines are collected in `lines`, so that the clean-up
 * after each test can make them leave.
 */
import {afterAll, afterEach, beforeEach, expect, test, vi} from 'vitest'
import {movesFor} from '@/lib/voz/engine/moves'
import {backendToken} from '../../../../../sandbox/http/backend'
import {WebSocket} from '../../../../../sandbox/http/ws'
import {startSandbox} from '../../../../../sandbox/server'
import type {SigTableAsk, SigTableSnapshot} from './types'

/**
 * Port 0 lets the system choose a free one.
 */
const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = {
  ...sandbox.settings,
  IS_DEV: true,
  APPLICATION_ID: 'com.mirvak.games',
}
/**
 * Imported dynamically, because static imports would run before the settings above are in place.
 */
const {SigTableLine} = await import('./line')
const {sigSocketUrl} = await import('../socket')
const {phoneWakes} = await import('./phone-wakes')
const {preview} = await import('@/platform/preview')

type Line = InstanceType<typeof SigTableLine>

const {sigTables, accounts} = sandbox
const {amina, youssef, khadija} = accounts
const lines: Line[] = []

/** A socket of this process's own kind, which dies as quietly as a phone's. */
function connect(token: string) {
  const socket = new WebSocket(sigSocketUrl(token))
  // A failed connection is expected here; without a listener its error event would be thrown.
  socket.on('error', () => {})
  return socket as never
}

function sits({did}: {did: string}, ask: SigTableAsk) {
  const line = new SigTableLine(ask, {connect, token: () => backendToken(did)})
  // Noted before the start, so the line is cleaned up even if the test fails later.
  lines.push(line)
  line.start()
  return line
}

/**
 * Compares only the fields that are named, and tries again until they match or the timeout ends.
 */
const shows = (line: Line, state: Partial<SigTableSnapshot> | object, timeout = 5000) =>
  vi.waitFor(() => expect(line.getSnapshot()).toMatchObject(state), timeout)
/**
 * Needs a table in the snapshot, so tests wait with shows() first.
 */
const codeOf = (line: Line) => line.getSnapshot().table!.code

/**
 * The creator gets seat 0 of a table with one seat on each side.
 */
async function opened(person = amina) {
  const line = sits(person, {to: 'create', sides: [1, 1]})
  await shows(line, {table: {phase: 'waiting'}})
  return line
}

// Set anew each time, since some tests raise it to 1.
beforeEach(() => {
  sigTables.pace = 0.01
})
afterEach(() => {
  for (const line of lines.splice(0)) line.leave()
  // The values are copied first, so that removing a table doesn't disturb the loop. Seeded tables
  // stay for the tests that join them.
  for (const {code, isSeeded} of [...sigTables.all.values()]) if (!isSeeded) sigTables.vanish(code)
})
afterAll(() => sandbox.close())

/** Shows each state for a moment, and plays the first thing that is allowed. */
function playing(line: Line) {
  // Each tick takes one step at most: it settles what is shown, or else acts if it is this
  // player's turn and no earlier act awaits its answer.
  const timer = setInterval(() => {
    const {shown, settled, answering, table} = line.getSnapshot()
    if (!shown || table?.phase !== 'playing') return
    if (!settled) return line.settle(shown.key)
    const {me} = shown.view
    const {turn, phase} = shown.state
    if (me === null || turn !== me || answering !== null) return
    // Outside the moving phase the list is empty, so `move` is undefined and a throw is sent.
    const [move] = phase === 'moving' ? movesFor(shown.state) : []
    line.act(
      move
        ? {
            type: 'move',
            seat: me,
            piece: move.piece,
            steps: move.steps,
            ...(move.back && {back: true}),
          }
        : {type: 'throw', seat: me},
    )
  }, 2)
  return () => clearInterval(timer)
}

test('two people play a match to its end, and lines that are cut lose nothing', async () => {
  const host = await opened()
  const guest = sits(youssef, {to: 'join', code: codeOf(host)})
  await shows(host, {table: {seats: [{person: {did: amina.did}}, {person: {did: youssef.did}}]}})
  host.send({t: 'start'})
  await shows(guest, {table: {phase: 'playing'}})
  const stops = [host, guest].map(playing)
  // Every 900 ms one of the two, picked at random, loses the socket in the middle of play.
  const cuts = setInterval(() => sigTables.cut(Math.random() < 0.5 ? amina.did : youssef.did), 900)
  const table = sigTables.get(codeOf(host))
  await vi.waitFor(() => expect(table.phase).toBe('over'), 60_000)
  // The cuts end before the two lines are compared with the service's table, so that both can
  // catch up with the last state.
  clearInterval(cuts)
  await vi.waitFor(() => {
    for (const line of [host, guest]) {
      expect(line.newest()?.pieces).toEqual(table.match!.pieces)
      expect(line.getSnapshot().result).toMatchObject({winner: table.match!.winner})
    }
  }, 15_000)
  for (const stop of stops) stop()
}, 90_000)

test('who sits elsewhere is asked, and only once they say so goes', async () => {
  const host = await opened()
  const first = codeOf(host)
  // stop() drops the socket but does not give up the seat, which is why the next line is asked to
  // choose.
  host.stop()
  const again = sits(amina, {to: 'join', code: 'MINT'})
  await shows(again, {choice: {seated: first, asked: 'MINT', watch: false}, table: null})
  // Confirms the move: the choice goes away and the asked table appears.
  again.go()
  await shows(again, {choice: null, table: {code: 'MINT'}})
  again.leave()

  const other = await opened()
  other.stop()
  // Whoever wants any table is led back to their own.
  await shows(sits(amina, {to: 'quick'}), {table: {code: codeOf(other)}})
})

test('a change of the table outlives a lost line, and is made once', async () => {
  const host = await opened()
  const guest = sits(youssef, {to: 'join', code: codeOf(host)})
  await shows(host, {table: {seats: [{}, {person: {did: youssef.did}}]}})
  // The loss must show before the asks below, so that they are made while nothing can be sent.
  sigTables.cut(amina.did)
  await shows(host, {status: 'lost'})
  expect(host.send({t: 'kick', did: youssef.did})).toBe(true)
  // Kept as two parts, one for the sides and one for the name; both have to arrive after the
  // redial.
  expect(host.send({t: 'layout', sides: [2, 1], name: 'Tea'})).toBe(true)
  await shows(guest, {ended: 'kicked'})
  await shows(host, {table: {sides: [2, 1], name: 'Tea'}, error: null})
})

test.each([
  [4001, 'replaced'],
  [4002, 'upgrade'],
])('a line that is closed with %i stays closed', async (code, ended) => {
  const line = await opened()
  sigTables.shut(amina.did, code)
  await shows(line, {ended, status: 'closed'})
  // start() must not revive a line that has ended; reconnect() does, and clears the reason.
  line.start()
  expect(line.getSnapshot().status).toBe('closed')
  line.reconnect()
  await shows(line, {status: 'open', ended: null})
})

test('a restart is waited for, and a table that is gone ends the line', async () => {
  const line = await opened()
  sigTables.restart(50)
  // The value is a point in time, not a span, and becomes null once the line is open again.
  await vi.waitFor(() => expect(line.getSnapshot().restarting).toBeGreaterThan(Date.now()))
  await shows(line, {status: 'open', restarting: null, table: {phase: 'waiting'}})
  sigTables.vanish(codeOf(line))
  // The line may still be asking for its seat: then it is told so by the answer.
  await shows(line, {ended: expect.stringMatching(/^(closed|gone)$/)})
  await shows(sits(khadija, {to: 'join', code: 'NONE'}), {ended: 'refused', endCode: 'no_table'})
})

test('whoever takes the line back finds the table as it is by then', async () => {
  const line = await opened()
  const code = codeOf(line)
  line.send({t: 'start'})
  await shows(line, {table: {phase: 'playing'}, shown: {}})
  // The first time the table still exists, so the player returns to seat 0. The second time it
  // vanishes in between, and the answer must be a refusal rather than the table as it was last
  // seen.
  sigTables.shut(amina.did, 4001)
  await shows(line, {ended: 'replaced'})
  line.reconnect()
  await shows(line, {ended: null, table: {code}, shown: {view: {me: 0}}})
  sigTables.shut(amina.did, 4001)
  await shows(line, {ended: 'replaced'})
  sigTables.vanish(code)
  line.reconnect()
  await shows(line, {ended: 'refused', endCode: 'no_table'})
})

test('a seat that was left is taken back, and somebody who watches takes one of the house', async () => {
  sigTables.pace = 1
  const host = await opened()
  host.send({t: 'layout', sides: [2, 2]})
  await shows(host, {table: {sides: [2, 2]}})
  // Seats are listed side by side: with two on each, team 1 begins at index 2.
  const guest = sits(youssef, {to: 'join', code: codeOf(host), team: 1})
  await shows(guest, {table: {seats: [{}, {}, {person: {did: youssef.did}}, {}]}})
  host.send({t: 'start'})
  await shows(host, {table: {phase: 'playing'}})
  // Leaving during play marks the seat as left instead of emptying it, and coming back removes the
  // mark.
  guest.leave()
  await shows(host, {table: {seats: [{}, {}, {left: true}, {}]}})

  // Their seat does not keep them from playing elsewhere, and waits for them.
  const away = sits(youssef, {to: 'create', sides: [1, 1]})
  await shows(away, {table: {phase: 'waiting'}})
  expect(codeOf(away)).not.toBe(codeOf(host))
  away.leave()
  const back = sits(youssef, {to: 'join', code: codeOf(host)})
  await shows(back, {shown: {view: {me: 2}}})
  expect(host.getSnapshot().table?.seats[2].left).toBeUndefined()

  const watcher = sits(khadija, {to: 'join', code: codeOf(host)})
  await shows(watcher, {shown: {view: {me: null}}})
  // Seat 3 has no person in it and can be taken. Seat 0 is the host's, so asking for it brings an
  // error.
  watcher.send({t: 'sit', seat: 3})
  await shows(watcher, {shown: {view: {me: 3}}})
  watcher.send({t: 'sit', seat: 0})
  await shows(watcher, {error: {code: 'seat_taken'}})
  // The table outlives its owner: it passes to a player who is still seated.
  host.leave()
  await shows(back, {table: {owner: youssef.did}})
})

test('somebody who goes does not wind the clock of somebody else', async () => {
  sigTables.pace = 1
  const host = await opened()
  const guest = sits(youssef, {to: 'join', code: codeOf(host)})
  await shows(host, {table: {seats: [{}, {person: {did: youssef.did}}]}})
  host.send({t: 'start'})
  await shows(host, {clock: {seat: expect.any(Number)}})
  const {seat, endsAt} = host.getSnapshot().clock
  // The one who leaves is the one whose clock is not running.
  const other = seat === 0 ? guest : host
  const stays = seat === 0 ? host : guest
  // A clock wound anew at the leaving would end about 300 ms later, twice the 150 ms that are
  // allowed below.
  await new Promise(resolve => setTimeout(resolve, 300))
  other.leave()
  await shows(stays, {
    table: {seats: expect.arrayContaining([expect.objectContaining({left: true})])},
  })
  await new Promise(resolve => setTimeout(resolve, 100))
  expect(Math.abs(stays.getSnapshot().clock.endsAt! - endsAt!)).toBeLessThan(150)
})

/** A line whose service is a test: it says what it is told to, when it is told to. */
function scripted(ask: SigTableAsk = {to: 'join', code: 'AAAA'}) {
  const sent: Record<string, unknown>[] = []
  const socket = {
    readyState: 0,
    // Closing reports nothing back, so a test that wants a loss calls onclose itself.
    close() {},
    onopen: () => {},
    onmessage: (_: {data: string}) => {},
    onclose: (_: object) => {},
    send: (text: string) => sent.push(JSON.parse(text)),
  }
  // Each dial gets the same object, and the connection puts fresh handlers on it. Calls on
  // `socket` therefore reach the latest dial, and the mock counts the dials.
  const connect = vi.fn(() => socket as never)
  const line = new SigTableLine(ask, {connect, token: () => 'token'})
  lines.push(line)
  line.start()
  socket.readyState = 1
  socket.onopen()
  const says = (message: object) => socket.onmessage({data: JSON.stringify(message)})
  const table = {
    code: 'AAAA',
    phase: 'playing',
    private: true,
    seats: [],
    spectators: [],
    sides: [],
  }
  // The connection is private to the line; the cast reaches it so that a test can wake it as if
  // the app had come to the front.
  const {connection} = line as unknown as {connection: {wake(why: string): void}}
  return {line, says, sent, table, socket, connect, wake: () => connection.wake('front')}
}

const view = {seats: [], pieces: [], turn: 0, phase: 'throwing', me: null}
/**
 * The event gives the state a motion that has to be settled before the next one is shown.
 */
const state = (seq: number, isMoving = true) => ({
  t: 'state',
  view,
  seq,
  events: isMoving ? [{type: 'tamenka', seat: 0}] : [],
})

test('states are shown one after the other, old ones never, and too many at once', () => {
  const {line, says, table} = scripted()
  const seqs = () => {
    const {shown, waiting, settled} = line.getSnapshot()
    return [shown?.seq, waiting, settled]
  }
  says({t: 'table', table})
  // The first state has nothing before it to move from, so it counts as settled at once.
  says(state(3))
  expect(seqs()).toEqual([3, 0, true])
  says(state(4))
  expect(seqs()).toEqual([4, 0, false])
  // 5 waits behind 4, and the repeated 4 is dropped, so one is waiting.
  says(state(5))
  says(state(4))
  expect(seqs()).toEqual([4, 1, false])
  const {key} = line.getSnapshot().shown!
  line.settle(key)
  // The second call carries the key of a state that is no longer shown, and must not settle 5.
  line.settle(key)
  expect(seqs()).toEqual([5, 0, false])
  // Seven states, 6 to 12, leave just one waiting. After the next settle 12 is shown, already
  // settled, and those between are skipped.
  for (let seq = 6; seq < 13; seq++) says(state(seq))
  expect(seqs()).toEqual([5, 1, false])
  line.settle(line.getSnapshot().shown!.key)
  expect(seqs()).toEqual([12, 0, true])
  // Another table counts anew.
  says({t: 'table', table: {...table, code: 'BBBB'}})
  // 1 is lower than 12, yet it is shown, because the code of the table has changed.
  says(state(1))
  expect(seqs()).toEqual([1, 0, true])
})

test.each([
  ['over', 5],
  ['throwing', 4],
])('a table that closes under a moving throw, with “%s” to come, still shows %i', (phase, last) => {
  const {line, says, table} = scripted()
  says({t: 'table', table})
  says(state(3))
  says(state(4))
  // 4 is still moving when 5 comes and the table closes. If 5 ends the match it is shown after 4
  // has settled; otherwise it is dropped and 4 stays.
  says({...state(5), view: {...view, phase}})
  says({t: 'left', reason: 'closed'})
  line.settle(line.getSnapshot().shown!.key)
  expect(line.getSnapshot()).toMatchObject({ended: 'closed', shown: {seq: last}, waiting: 0})
})

test('a way back to the own seat that is refused for now is asked for again', () => {
  vi.useFakeTimers()
  const {says, sent} = scripted({to: 'quick'})
  // The welcome names a table to resume, which turns the quick ask into a join of that table.
  says({t: 'welcome', me: {did: 'did:me'}, resume: 'AAAA'})
  says({t: 'error', code: 'rate_limited'})
  // Time enough for the second join; the list below would also show a third.
  vi.advanceTimersByTime(3100)
  expect(sent.filter(({t}) => t === 'join')).toEqual([
    {t: 'join', code: 'AAAA'},
    {t: 'join', code: 'AAAA'},
  ])
  vi.useRealTimers()
})

test('a throw that a tunnel swallowed can be made again as soon as the line is back', () => {
  vi.useFakeTimers()
  const {line, says, table, socket} = scripted()
  const seats = [{team: 0, person: {did: 'did:me'}}]
  says({t: 'table', table: {...table, seats}})
  says({...state(3), view: {...view, seats, me: 0}})
  expect(line.act({type: 'throw', seat: 0})).toBe(true)
  // The throw is remembered by the number of the state it was made on, 3.
  expect(line.getSnapshot().answering).toBe(3)
  socket.onclose({code: 1006})
  // The first redial has to fall within these 700 ms. Before it, onopen would still belong to the
  // dropped socket and change nothing.
  vi.advanceTimersByTime(700)
  socket.onopen()
  expect(line.getSnapshot().answering).toBeNull()
  vi.useRealTimers()
})

test('what makes no sense changes nothing', () => {
  const {line, says, table} = scripted()
  says({t: 'table', table})
  const before = line.getSnapshot()
  // The array is turned away by the connection itself; the objects get through to the line, which
  // has to refuse them.
  for (const nonsense of [{t: 'table'}, {t: 'state', view: {}, seq: 9}, {t: 'nothing'}, [1]]) {
    says(nonsense)
  }
  // Compares identity: not even an equal copy may take the snapshot's place.
  expect(line.getSnapshot()).toBe(before)
})

test('a kept change goes out again on the next line, until a pong proves that it was read', () => {
  vi.useFakeTimers()
  const {line, says, sent, table} = scripted()
  says({t: 'table', table})
  line.send({t: 'kick', did: 'did:a'})
  // The same person gives the same key, `kick:did:a`, so the repeated ask sends nothing more.
  line.send({t: 'kick', did: 'did:a'})
  const kicks = () => sent.filter(({t}) => t === 'kick').length
  expect(kicks()).toBe(1)
  says({t: 'error', code: 'rate_limited'})
  vi.advanceTimersByTime(3000)
  // The refusal names no message, so the kick that is still unproven goes out a second time.
  expect(kicks()).toBe(2)
  vi.advanceTimersByTime(3000)
  says({t: 'pong'})
  says({t: 'pong'})
  // After the pongs the kick is no longer kept, so this refusal can't bring a third one.
  says({t: 'error', code: 'rate_limited'})
  vi.advanceTimersByTime(4000)
  expect(kicks()).toBe(2)
  vi.useRealTimers()
})

test('a wake during a dial that fails brings the next one at once', () => {
  vi.useFakeTimers()
  const {socket, connect, wake} = scripted()
  socket.readyState = 0
  // By now nobody is dialled for eight seconds after a failure.
  for (let tries = 0; tries < 5; tries++) {
    socket.onclose({code: 1006})
    vi.advanceTimersToNextTimer()
  }
  // One dial by scripted() and one after each of the five failures.
  expect(connect).toHaveBeenCalledTimes(6)
  // The handshake is still running, so the wake is only remembered. The failure that follows plans
  // a long wait, but the relook survives it and dials within two seconds.
  wake()
  socket.onclose({code: 1006})
  vi.advanceTimersByTime(2000)
  expect(connect).toHaveBeenCalledTimes(7)
  vi.useRealTimers()
})

test('the first change of the network since the table was opened wakes its line', async () => {
  vi.useFakeTimers()
  const wake = vi.fn()
  const stop = phoneWakes(wake)
  // Moves no time, but lets pending promises finish before the network changes.
  await vi.advanceTimersByTimeAsync(0)
  preview.network.set('cellular')
  vi.advanceTimersByTime(1000)
  expect(wake).toHaveBeenCalledWith('network')
  stop()
  // Put back after stop(), because the preview is shared with other tests.
  preview.network.set('wifi')
  vi.useRealTimers()
})

test('neither somebody without a name nor an empty seat takes the table away', () => {
  const {line, says, table} = scripted()
  const nameless = {did: 'did:a', name: null, avatar: null}
  // An empty seat and a null one both stay in the list without a person, so the seat numbers hold.
  // Among the spectators, an entry without a person is left out.
  const seats = [{person: nameless}, {}, null]
  says({t: 'table', table: {...table, seats, spectators: [nameless, {}]}})
  const person = {...nameless, name: ''}
  expect(line.getSnapshot().table).toMatchObject({
    seats: [{person}, {person: null}, {person: null}],
    spectators: [person],
  })
})

test('two wakes look once whether anybody is there, and nobody is lost who answers', () => {
  vi.useFakeTimers()
  const {line, says, sent, table, wake} = scripted()
  says({t: 'table', table})
  const pings = () => sent.filter(({t}) => t === 'ping').length
  wake()
  wake()
  expect(pings()).toBe(1)
  says({t: 'pong'})
  // Longer than the probe waits. The pong has ended the probe, so nothing is lost; the same time
  // after the unanswered wake below costs the line its socket.
  vi.advanceTimersByTime(4100)
  expect(line.getSnapshot().status).toBe('open')
  wake()
  vi.advanceTimersByTime(4100)
  expect(line.getSnapshot().status).not.toBe('open')
  vi.useRealTimers()
})
