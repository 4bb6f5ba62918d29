import {afterAll, afterEach, beforeEach, expect, test, vi} from 'vitest'
import type {TableOpening} from '@/lib/mariass/match/opening'
import {legalBidsFor, legalPlaysFor} from '@/lib/mariass/view'
import {backendToken} from '../../../../sandbox/http/backend'
import {WebSocket} from '../../../../sandbox/http/ws'
import {startSandbox} from '../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = {...sandbox.settings, IS_DEV: true}
const {MariassLine} = await import('./line')
const {socketUrl} = await import('@/lib/mariass/api/socket')
const {keepTable} = await import('../table')

type Line = InstanceType<typeof MariassLine>

const {mariassTables: tables, accounts, chips} = sandbox
const {amina, youssef, khadija, salma} = accounts
const lines: Line[] = []
const TABLE: TableOpening = {kind: 'create', rules: {target: 51}, name: '', private: true}
let visits = 0

/** What went out, without the beats of the line. */
const sent: {t: string}[] = []

function sits({did}: {did: string}, opening: TableOpening, stakesOn = true) {
  const connect = (token: string) => {
    const socket = new WebSocket(socketUrl(token))
    socket.on('error', () => {})
    const send = socket.send.bind(socket)
    socket.send = (text: string) => {
      const message = JSON.parse(text)
      if (message.t !== 'ping') sent.push(message)
      send(text)
    }
    return socket as never
  }
  const line = new MariassLine(opening, {
    connect,
    token: () => backendToken(did),
    stakesOn: () => stakesOn,
    visit: `v${++visits}`,
  })
  lines.push(line)
  line.start()
  return line
}

const shows = (line: Line, state: object, timeout = 5000) =>
  vi.waitFor(() => expect(line.store.get()).toMatchObject(state), timeout)
const codeOf = (line: Line) => line.store.get().table!.code

beforeEach(() => {
  tables.pace = 0.01
  sent.length = 0
})
afterEach(() => {
  for (const line of lines.splice(0)) line.leave()
  for (const {code, isSeeded} of [...tables.all.values()]) if (!isSeeded) tables.shut(code)
})
afterAll(() => sandbox.close())

/** Does the first thing that is allowed, whenever it can. */
function playing(line: Line) {
  const timer = setInterval(() => {
    const {view, watching, table} = line.store.get()
    if (!view || watching || table?.phase !== 'playing') return
    const [card] = legalPlaysFor(view)
    const [bid] = legalBidsFor(view)
    if (card) line.act({type: 'play', seat: view.me, card})
    else if (bid) line.act({type: 'bid', seat: view.me, action: bid})
    else if (view.phase === 'review') line.act({type: 'settle'})
    else if (view.phase === 'handOver') line.act({type: 'next'})
  }, 20)
  return () => clearInterval(timer)
}

test('four people play a match to its end, through cut lines, and see only their own cards', async () => {
  const host = sits(amina, TABLE)
  await shows(host, {table: {phase: 'waiting', owner: amina.did}})
  const others = [youssef, khadija, salma].map(person =>
    sits(person, {kind: 'join', code: codeOf(host)}),
  )
  await vi.waitFor(() =>
    expect(host.store.get().table!.seats.every(({person}) => person)).toBe(true),
  )
  host.send({t: 'start'})
  const all = [host, ...others]
  for (const line of all) await shows(line, {view: {phase: 'bidding'}})
  expect(new Set(all.flatMap(line => line.store.get().view!.hand.cards)).size).toBe(20)
  expect(JSON.stringify(all[0].store.get().view)).not.toContain('"hands"')

  const stops = all.map(playing)
  const cuts = setInterval(
    () => tables.cut([amina, khadija][Math.floor(Math.random() * 2)].did),
    800,
  )
  const table = tables.all.get(codeOf(host))!
  await vi.waitFor(() => expect(table.phase).toBe('over'), 60_000)
  clearInterval(cuts)
  for (const line of all) {
    await shows(line, {view: {phase: 'matchOver', winner: table.match!.winner}}, 15_000)
  }
  for (const stop of stops) stop()
}, 90_000)

test('a lost answer opens no second table, and takes no second stake', async () => {
  const before = chips.chestOf(amina.did).chips
  tables.losesAnswer = true
  const host = sits(amina, {...TABLE, stake: 100})
  await shows(host, {table: {phase: 'waiting'}})
  const own = [...tables.all.values()].filter(({opening}) => opening.owner === amina.did)
  expect(own).toHaveLength(1)
  host.send({t: 'start'})
  await shows(host, {table: {phase: 'playing'}})
  expect(chips.chestOf(amina.did).chips).toBe(before - 100)
  // Each connection asked once.
  expect(sent.filter(({t}) => t === 'create')).toHaveLength(2)
})

test('who has too few chips hears of it, and may ask again', async () => {
  const line = sits(salma, {kind: 'quick', mode: 'billet', stake: 10_000})
  await shows(line, {refused: 'no_chips', table: null})
  line.tryAgain()
  await vi.waitFor(() => expect(sent.filter(({t}) => t === 'quick')).toHaveLength(2))
  await shows(line, {refused: 'no_chips'})
})

/** A line whose service says what the test has it say. */
function told(opening: TableOpening = TABLE) {
  const socket = {readyState: 1, send() {}, close() {}, onmessage: (_: {data: string}) => {}}
  const line = new MariassLine(opening, {
    connect: () => socket as never,
    token: () => 'token',
    stakesOn: () => true,
    visit: 'v',
  })
  lines.push(line)
  line.start()
  const say = (message: object) => socket.onmessage({data: JSON.stringify(message)})
  say({t: 'welcome', me: {did: amina.did}})
  const sitDown = (more = {}) => say({t: 'table', table: {code: 'TEA34', seats: FREE, ...more}})
  const refuse = (code: string) => {
    say({t: 'error', code})
    return line.store.get()
  }
  return {line, sitDown, refuse}
}
const FREE = [null, null, null, null]

test('any refusal before there is a table brings a new try, and few take the table away', () => {
  const {line, sitDown, refuse} = told()
  expect(refuse('busy')).toMatchObject({refused: 'busy'})
  line.tryAgain()
  sitDown()
  for (const code of ['seat_taken', 'table_full', 'not_yours']) {
    expect(refuse(code)).toMatchObject({notice: {kind: code}, refused: null, table: {}})
  }
  expect(refuse('no_table')).toMatchObject({refused: 'no_table', table: null})
})

test.each([
  ['whoever opened it, where the service is silent', {}, amina.did, true],
  ['whom the service names', {owner: youssef.did, private: false}, youssef.did, false],
])('a table belongs to %s', (_, more, owner, isPrivate) => {
  const {line, sitDown} = told()
  sitDown(more)
  expect(line.store.get().table).toMatchObject({owner, private: isPrivate})
})

test('whoever comes back to their own table can start it, where the service is silent', () => {
  keepTable({code: 'TEA34', owner: amina.did, private: true})
  const {line, sitDown} = told({kind: 'join', code: 'TEA34'})
  sitDown()
  expect(line.store.get().table).toMatchObject({owner: amina.did, private: true})
  sitDown({code: 'MINT42'})
  expect(line.store.get().table).not.toHaveProperty('owner')
  keepTable(null)
})

test('the cards of the last match don’t lie on another table', async () => {
  const own = sits(amina, TABLE)
  await shows(own, {table: {phase: 'waiting'}})
  own.send({t: 'start'})
  await shows(own, {view: {phase: 'bidding'}})
  own.stop()
  const next = sits(amina, {kind: 'join', code: 'TEA34'})
  await shows(next, {table: {code: 'TEA34'}, view: null, clock: null, events: {seq: 0}})
})

test('a card lies on the cloth at once, and comes back when it is refused', async () => {
  tables.pace = 0.05
  const line = sits(youssef, TABLE)
  await shows(line, {table: {phase: 'waiting'}})
  line.send({t: 'start'})
  const bids = setInterval(() => {
    const {view} = line.store.get()
    const bid = view && legalBidsFor(view)[0]
    if (bid) line.act({type: 'bid', seat: view.me, action: bid})
  }, 20)
  await vi.waitFor(() => expect(legalPlaysFor(line.store.get().view!).length).toBeGreaterThan(0), {
    timeout: 15_000,
    interval: 5,
  })
  clearInterval(bids)
  const {view} = line.store.get()
  const [card] = legalPlaysFor(view!)
  tables.nextRefusal = 'illegal_card'
  line.act({type: 'play', seat: view!.me, card})
  expect(line.store.get().view!.hand.cards).not.toContain(card)
  await shows(line, {notice: {kind: 'refused'}})
  expect(line.store.get().view!.hand.cards).toContain(card)
}, 30_000)

test('another phone takes the seat over, and who only watches sees no cards', async () => {
  const first = sits(amina, TABLE)
  await shows(first, {table: {phase: 'waiting'}})
  const code = codeOf(first)
  first.send({t: 'start'})
  await shows(first, {view: {me: 0}})
  const guest = sits(khadija, {kind: 'watch', code})
  await shows(guest, {watching: true, view: {hand: {cards: []}}})
  const second = sits(amina, {kind: 'join', code})
  await shows(second, {table: {code}, view: {me: 0}})
  await shows(first, {ended: 'elsewhere'})
})
