/*
 * Tests how a room's lines merge what was typed here with what the backend lists. The backend is a
 * list in memory, and each post waits in asked until a test answers or refuses it, so lists and
 * answers can arrive in whatever order a case needs.
 */
import {expect, test} from 'vitest'
import {resetAccountData} from '@/base/account-scope'
import type {LiveChatLine} from '@/lib/live/api/streaming/chat'
import {createLines, keyOf} from './lines'

const OWN = 'did:plc:me'

/** A backend that answers when it is told to. */
function open() {
  const listed: LiveChatLine[] = []
  let said = 0
  const asked: {answer: () => void; refuse: () => void}[] = []
  const say = (did: string, text: string, clientId?: string) => {
    const line: LiveChatLine = {
      id: `line-${said++}`,
      did,
      kind: 'chat',
      text,
      clientId,
      createdAt: '2026-12-24T10:00:00.000Z',
    }
    listed.push(line)
    return line
  }
  const room = createLines(
    OWN,
    ({message, clientId}) =>
      new Promise((answer, refuse) => {
        // A clientId that is listed already gets its existing line back, so sending again after a
        // lost answer adds no second one.
        const known = () => listed.find(line => line.clientId === clientId)
        asked.push({
          answer: () => answer(known() ?? say(OWN, message, clientId)),
          refuse: () => refuse(new Error('Failed to fetch')),
        })
      }),
  )
  const list = () => room.list([...listed])
  const shown = () =>
    room.store
      .get()
      .map(({text, isPending, hasFailed}) => text + (isPending ? ' …' : hasFailed ? ' ✗' : ''))
  // A timer runs after the promise callbacks that are already queued, so a delivery has moved on
  // by then.
  const settled = () => new Promise(resolve => setTimeout(resolve))
  return {room, asked, listed, say, list, shown, settled}
}

test('an own line stands at once, and is confirmed where it stands', async () => {
  const {room, asked, say, list, shown, settled} = open()
  say('did:plc:a', 'one')
  list()
  room.send('mine')
  await settled()
  say('did:plc:b', 'two')
  list()
  expect(shown()).toEqual(['one', 'mine …', 'two'])

  asked[0].answer()
  await settled()
  const confirmed = ['one', 'mine', 'two']
  expect(shown()).toEqual(confirmed)
  // A list that was made before the line reached the backend, and one after it.
  room.list([])
  // Lines that a list has brought before go when a later list lacks them. The own one stays, since
  // no list has had it yet.
  expect(shown()).toEqual(['mine'])
  list()
  expect(shown().filter(text => text === 'mine')).toHaveLength(1)
})

test('an own line stands once where the lists don’t tell what it was called here', async () => {
  const {room, asked, listed, say, shown, settled} = open()
  const list = () => room.list(listed.map(line => ({...line, clientId: undefined})))
  list()
  room.send('mine')
  await settled()
  // The list can be there before the answer.
  say(OWN, 'mine', room.store.get()[0]!.clientId)
  list()
  asked[0].answer()
  await settled()
  expect(shown()).toEqual(['mine'])
  say('did:plc:b', 'two')
  const key = keyOf(room.store.get()[0]!)
  // The first list replaces the own line with the listed one, and the second has to find it again
  // in that new form.
  for (const _ of [1, 2]) {
    list()
    expect(shown()).toEqual(['mine', 'two'])
  }
  expect(keyOf(room.store.get()[0]!)).toBe(key)
})

test('a refused line stays, and goes out once however its answer was lost', async () => {
  const {room, asked, say, list, listed, shown, settled} = open()
  list()
  room.send('hello')
  room.send('again')
  await settled()
  // Lines are posted one at a time: the second waits until the first is answered or refused.
  expect(asked).toHaveLength(1)
  asked[0].refuse()
  await settled()
  expect(shown()).toEqual(['hello ✗', 'again …'])

  const [{id, clientId}] = room.store.get()
  // It was heard after all.
  say(OWN, 'hello', clientId)
  room.retry(id)
  // The first retry has cleared hasFailed, so this one finds nothing to send.
  room.retry(id)
  asked[1].answer()
  await settled()
  // The third post is the retry of the first line, which queued up behind the second.
  asked[2].answer()
  await settled()
  list()
  expect(shown()).toEqual(['hello', 'again'])
  expect(asked).toHaveLength(3)
  expect(listed).toHaveLength(2)
})

test('deleted lines go, and only what came since is new', () => {
  const {room, say, listed, list, shown} = open()
  say('did:plc:a', 'old')
  say('did:plc:b', 'rude')
  list()
  room.note('You can talk now')
  listed.splice(1, 1)
  say('did:plc:c', 'fresh')
  list()
  expect(shown()).toEqual(['old', 'You can talk now', 'fresh'])
  // What the first list brings was said before one came; notes and lines from later lists are new.
  expect(room.store.get().map(({isNew}) => isNew)).toEqual([false, true, true])
})

test('a line that still waits when somebody else comes to the phone is not said in their name', async () => {
  const {room, asked, settled} = open()
  room.send('hello')
  room.send('again')
  await settled()
  resetAccountData({left: OWN, entered: 'did:plc:b'})
  asked[0].refuse()
  await settled()
  // The refusal frees the queue, but the second line is not posted after the account has changed.
  expect(asked).toHaveLength(1)
})
