import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import {PERSON_TURN_MS} from '@/lib/ronda/limits'
import {RondaHost} from './host'
import {RondaWatcher, viewOf} from './watch'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

const HOST = 'did:plc:host'
const GUEST = 'did:plc:guest'
const OTHER = 'did:plc:other'

/** A live whose server carries everything as text. */
function openRoom() {
  const phones = new Map<string, RondaWatcher>()
  const said: {to: string; message: Record<string, unknown>}[] = []
  const carry = <T>(message: T): T => JSON.parse(JSON.stringify(message))
  const host = new RondaHost({
    sendGame: message => {
      said.push({to: 'all', message: carry(message) as Record<string, unknown>})
      for (const phone of phones.values()) phone.hear(carry(message))
    },
    sendGameTo: (to, message) => {
      said.push({to, message: carry(message) as Record<string, unknown>})
      phones.get(to)?.hear(carry(message))
    },
  })
  for (const did of [GUEST, OTHER]) {
    phones.set(did, new RondaWatcher(did, message => host.hear(carry(message), did)))
  }
  host.know({hostDid: HOST, names: ['Amina', 'Youssef'], avatars: [null, null]})
  const [guest, other] = [GUEST, OTHER].map(did => phones.get(did)!)
  return {host, guest, other, said, phones}
}

/** With the guest on turn. */
function seated() {
  const room = openRoom()
  const {host, guest} = room
  host.offer(GUEST)
  guest.sit()
  host.deal()
  const {table} = host.store.get().game!
  const {turn, hands} = table.store.get().state.hand
  if (turn === 0) table.play(hands[0][0])
  const match = () => table.store.get()
  const message = (fields: object) => {
    const {key, seq} = guest.store.get().table!
    const card = match().state.hand.hands[1][0]
    return {g: 'ronda', v: 1, key, seq, id: 'a', card, ...fields}
  }
  const answered = () => guest.store.get().table!.answered
  return {...room, table, match, message, answered}
}

test('only who was asked sits down, sees their own cards, and plays them', () => {
  const {host, guest, other, said} = openRoom()
  host.deal()
  host.offer(GUEST)
  expect(other.store.get().offer).toBeNull()
  host.hear({g: 'ronda', v: 1, sit: guest.store.get().offer}, OTHER)
  expect(host.guest).toBeNull()
  guest.sit()
  expect(host.guest).toBe(GUEST)

  const {table} = host.store.get().game!
  const {turn, hands} = table.store.get().state.hand
  if (turn === 0) table.play(hands[0][0])
  const {hand} = table.store.get().state
  const mine = viewOf(guest.store.get(), GUEST)!
  expect(guest.store.get().clockUntil).toBe(table.store.get().clockUntil)
  expect(mine).toMatchObject({me: 1, hand: {cards: hand.hands[1], turn: 1}})
  expect(viewOf(other.store.get(), OTHER)!.hand.cards).toEqual([])
  const open = said.filter(({to}) => to === 'all').map(({message}) => message.view)
  for (const card of hand.stock) expect(JSON.stringify(open)).not.toContain(`"${card}"`)

  expect(guest.play(mine.hand.cards[0])).toBe(true)
  expect(table.store.get().state.hand.hands[1]).toHaveLength(2)
  expect(guest.store.get().pending).toBeNull()
})

test.each([
  ['of a step ago', GUEST, {seq: -1}, true],
  ['of a card that is not theirs', GUEST, {card: 'stock'}, true],
  ['with a name of 33 letters', GUEST, {id: 'x'.repeat(33)}, false],
  ['of a stranger', OTHER, {}, false],
  ['of another game', GUEST, {key: 'old'}, false],
])('a play %s changes nothing', (_, from, fields, isAnswered) => {
  const {host, match, message, answered} = seated()
  const {state} = match()
  const card = 'card' in fields ? {card: state.hand.stock[0]} : {}
  host.hear(message({...fields, ...card}), from)
  expect(match().state).toBe(state)
  expect(answered()).toBe(isAnswered ? 'a' : null)
})

test('a guest who comes back without cards asks for them', () => {
  const {host, match, said} = seated()
  const back = new RondaWatcher(GUEST, message => host.hear(message, GUEST))
  back.hear(said.findLast(({to}) => to === 'all')!.message)
  expect(viewOf(back.store.get(), GUEST)!.hand.cards).toEqual([])
  const before = said.length
  vi.advanceTimersByTime(1000)
  const hand = said.slice(before).find(({to}) => to === GUEST)!
  expect(hand.message.cards).toEqual(match().state.hand.hands[1])
  back.hear(hand.message)
  expect(viewOf(back.store.get(), GUEST)!.hand.cards).toHaveLength(3)
  back.stop()
})

test('who lets two turns go by has left, and the host can ask somebody else', () => {
  const {host, table, match, other} = seated()
  for (let turn = 0; turn < 2; turn++) {
    expect(host.guest).toBe(GUEST)
    vi.advanceTimersByTime(PERSON_TURN_MS + 5000)
    const {phase, hand} = match().state
    if (phase === 'playing' && hand.turn === 0) table.play(hand.hands[0][0])
  }
  expect(host.guest).toBeNull()
  host.offer(OTHER)
  other.sit()
  expect(host.guest).toBe(OTHER)
  host.stop()
})

test('an offer reaches a guest whose table opens late, and so does an answer that was lost', () => {
  const {host, phones} = openRoom()
  phones.delete(GUEST)
  host.offer(GUEST)
  let isLost = true
  const late = new RondaWatcher(GUEST, message => isLost || host.hear(message, GUEST))
  phones.set(GUEST, late)
  vi.advanceTimersByTime(10_000)
  expect(late.store.get().offer).toBeTruthy()
  late.sit()
  expect(host.guest).toBeNull()
  isLost = false
  vi.advanceTimersByTime(5000)
  expect(host.guest).toBe(GUEST)
  expect(late.store.get().offer).toBeNull()
  host.stop()
})

test('an offer lapses on both phones', () => {
  const {host, guest} = openRoom()
  host.offer(GUEST)
  vi.advanceTimersByTime(30_001)
  expect(guest.store.get().offer).toBeNull()
  expect(host.store.get().seat.state).toBe('free')
})

test('a damaged table is not drawn, and pictures come from safe places', () => {
  const {guest, said} = seated()
  const {message} = said.findLast(({to}) => to === 'all')!
  const {table} = guest.store.get()
  const view = message.view as {hand: object}
  for (const broken of [{}, {...view, hand: {}}, {...view, hand: {...view.hand, table: ['X9']}}]) {
    guest.hear({...message, view: broken})
    expect(guest.store.get().table).toBe(table)
  }
  guest.hear({...message, avatars: ['http://tracker.test/a.png', 'https://cdn.test/b.png']})
  expect(guest.store.get().table!.avatars).toEqual([null, 'https://cdn.test/b.png'])
})
