/*
 * Plays whole turns in assistant rooms against a sandbox backend: asking, stopping, trying again,
 * listing from photos and opening kept conversations. Each test reads the room for what the user
 * sees, the recorded requests for what was sent, and the backend's conversations for what was
 * kept. Faults set on the sandbox delay or break chosen requests, so that something else can
 * happen in the room meanwhile. Account data, consent and requests are set back before each test,
 * as all of them use the same room.
 */
import {i18n} from '@lingui/core'
import {afterAll, afterEach, beforeEach, expect, test, vi} from 'vitest'
import {backendToken} from '../../../../sandbox/http/backend'
import {startSandbox} from '../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings
i18n.loadAndActivate({locale: 'en', messages: {}})

const {resetAccountData} = await import('@/base/account-scope')
const {listConversations, readMessages} = await import('@/lib/assistant/api/conversations')
const {getMirvakApiClient} = await import('@/lib/api/mirvak/client')
const {device} = await import('@/storage')
const {waitingAlerts} = await import('@/platform/alert')
const {openKeptChat} = await import('./open')
const {runListIt} = await import('./photos')
const {getAssistantRoom, startRoom} = await import('./rooms')
const {retryAssistantTurn, runVornTurn, stopAssistantTurn} = await import('./run-turn')

beforeEach(() => {
  // Starts every known room anew, so no messages of the test before are left in it.
  resetAccountData()
  device.set(['aiEngine'], {cloudConsentAt: 1})
  const {did} = sandbox.accounts.tarik!
  getMirvakApiClient().setAuth(did, backendToken(did))
  sandbox.requests.length = 0
})
afterEach(() => sandbox.faults.clear())
afterAll(() => sandbox.close())

const ROOM = 'ask'
const ask = (text: string, more = {}) =>
  runVornTurn({room: ROOM, text, intent: 'general', failText: 'No luck', ...more})
const said = () => getAssistantRoom(ROOM).messages.map(({role, text}) => [role, text])
/**
 * Counts a question whichever path it took, streamed or plain.
 */
const asked = () =>
  sandbox.requests.filter(
    ({method, path}) => method === 'POST' && /\/ai\/(stream|assistant)$/.test(path),
  )

test('a turn stands in the room at once, is kept, and the next one knows it', async () => {
  const first = ask('haircut')
  expect(getAssistantRoom(ROOM)).toMatchObject({
    sending: true,
    messages: [
      {role: 'user', text: 'haircut'},
      {text: '', pendingKind: 'general'},
    ],
  })
  // The first turn is still waiting, so this one is dropped: the room has two messages afterwards,
  // not four.
  await ask('too early')
  await first
  const {messages, sending} = getAssistantRoom(ROOM)
  expect([messages.length, sending, messages[1]!.cards?.length]).toEqual([2, false, 2])
  // The history sent with this question has to hold the first exchange, where the answer's two
  // cards appear as two `refs`.
  await ask('tea?', {hiddenContext: 'Somebody said so', images: ['https://a.test/1.jpg']})
  const {history, hiddenContext, images} = asked().at(-1)!.body as Record<string, unknown>
  expect([history, hiddenContext, images]).toMatchObject([
    [
      {role: 'user', text: 'haircut'},
      {role: 'assistant', refs: [{}, {}]},
    ],
    'Somebody said so',
    ['https://a.test/1.jpg'],
  ])
  // A message is kept without the turn waiting for it, so the backend may have it a little later.
  // The title stays that of the first question, though a second has followed.
  await vi.waitFor(async () => {
    const [chat] = await listConversations()
    expect(chat).toMatchObject({id: getAssistantRoom(ROOM).conversation, title: 'haircut'})
    expect((await readMessages(chat!.id)).map(({role}) => role)).toEqual([
      'user',
      'assistant',
      'user',
      'assistant',
    ])
  })
})

test('what did not work is asked again in its place; what is stopped keeps its words', async () => {
  await ask('fail')
  expect(said()).toEqual([
    ['user', 'fail'],
    ['vorn', 'No luck'],
  ])
  expect(getAssistantRoom(ROOM).messages[1]!.failed).toBe('again')
  await retryAssistantTurn(ROOM)
  // Still two messages: the second try fills the reply that failed and adds no new exchange. More
  // than one request shows that it really asked again.
  expect([said().length, asked().length > 1]).toEqual([2, true])

  // Empties the room, so that `said` shows only what follows.
  startRoom(ROOM)
  const slow = ask('slow')
  // Stopping before the first words have come would leave nothing to keep.
  await vi.waitFor(() => expect(getAssistantRoom(ROOM).answer.words.get()).toBeTruthy())
  stopAssistantTurn(ROOM)
  await slow
  expect(said()).toEqual([
    ['user', 'slow'],
    ['vorn', expect.stringMatching(/^I/)],
  ])
  expect(getAssistantRoom(ROOM).sending).toBe(false)
})

test('an answer that a question elsewhere ends keeps its words, and can be had again', async () => {
  const slow = ask('slow')
  await vi.waitFor(() => expect(getAssistantRoom(ROOM).answer.words.get()).toBeTruthy())
  // Asked in another room, yet it ends the answer still coming into this one.
  const other = runVornTurn({room: 'other', text: 'tea?', intent: 'general', failText: 'No luck'})
  await Promise.all([slow, other])
  const [, broken] = getAssistantRoom(ROOM).messages
  // The words that had come stay first; after a blank line follows the remark about the rest.
  expect(broken).toMatchObject({failed: 'again', text: expect.stringMatching(/^I.*\n\nThe rest/s)})
  const again = retryAssistantTurn(ROOM)
  // Checked before anything is awaited: the broken text goes as soon as the retry begins, while
  // the question stays.
  expect(said()).toEqual([
    ['user', 'slow'],
    ['vorn', ''],
  ])
  stopAssistantTurn(ROOM)
  await again
})

test('without a network the answer says so', async () => {
  // Both paths have to fail, as an answer could still come by the one that works.
  for (const way of ['stream', 'assistant']) {
    sandbox.faults.next(`/api/v1/ai/${way}`, {drop: true})
  }
  await ask('tea?')
  expect(said()[1]![1]).toMatch(/reach the network/)
})

test('a listing that is stopped leaves the conversation before it as it was', async () => {
  await ask('tea?')
  const before = said()
  // Gives the test time to stop the listing while the draft is on its way.
  sandbox.faults.next('/api/v1/ai/list-it', {delayMs: 80})
  const listing = runListIt({room: ROOM, images: ['https://a.test/1.jpg']})
  await vi.waitFor(() => expect(getAssistantRoom(ROOM).sending).toBe(true))
  stopAssistantTurn(ROOM)
  await listing
  // Stopping takes the empty reply out. When the draft comes, `runListIt` no longer finds its
  // reply and writes nothing; the user's words remain.
  expect(said()).toEqual([...before, ['user', 'Make a listing of this.']])
  expect(getAssistantRoom(ROOM).sending).toBe(false)
})

test('photos that nobody has looked at can be sent again', async () => {
  const images = ['https://a.test/1.jpg']
  sandbox.faults.next('/api/v1/ai/list-it', {status: 503})
  // False tells the caller that the photos can be sent again. The fault holds for one request, so
  // the second try gets through.
  expect(await runListIt({room: ROOM, images})).toBe(false)
  expect(said()[1]![1]).toMatch(/Try again/)
  expect(await runListIt({room: ROOM, images})).toBe(true)
})

test('a late answer, and a late conversation, land nowhere else', async () => {
  const old = ask('haircut')
  // Raises the room's number while the answer is on its way. The room is free at once, and the old
  // answer no longer belongs to it.
  startRoom(ROOM)
  expect(getAssistantRoom(ROOM)).toMatchObject({sending: false, messages: []})
  await ask('tea?')
  await old
  expect(said()).toEqual([
    ['user', 'tea?'],
    ['vorn', expect.any(String)],
  ])

  const id = getAssistantRoom(ROOM).conversation!
  sandbox.faults.next(`/api/v1/ai/conversations/${id}/messages`, {delayMs: 80, method: 'GET'})
  const late = openKeptChat(ROOM, id)
  startRoom(ROOM)
  // The room was started anew during the load, so its number differs from the one noted at the
  // beginning, and the messages are not put in.
  expect(await late).toBe(false)
  expect(said()).toEqual([])
  // Here the room still wants the conversation, so the error reaches the caller. The room is first
  // set back from loading, or it would take no question any more.
  await expect(openKeptChat(ROOM, 'gone')).rejects.toThrow()
  const loading = openKeptChat(ROOM, id)
  // It would go into the conversation of before, and leave the screen with it.
  await ask('coffee?')
  expect(said()).toEqual([])
  expect(await loading).toBe(true)
  expect(said()[0]).toEqual(['user', 'tea?'])
})

test('a kept conversation comes back with its cards, and the next question knows them', async () => {
  await ask('haircut')
  const {conversation, messages} = getAssistantRoom(ROOM)
  const cards = messages[1]!.cards!
  // Both messages have to be kept before the room is emptied, or the conversation could come back
  // without its answer.
  await vi.waitFor(async () => expect(await readMessages(conversation!)).toHaveLength(2))
  startRoom(ROOM)
  await openKeptChat(ROOM, conversation!)
  expect(getAssistantRoom(ROOM).messages[1]!.cards).toEqual(cards)
  await ask('the first one')
  // Cards that were loaded are referred to by the same ids as those of a fresh answer.
  expect(asked().at(-1)!.body).toMatchObject({
    history: [{}, {refs: cards.map(({id}) => ({id}))}],
  })
})

test('without the cloud nothing is sent; allowed at the second try, the question is kept, too', async () => {
  // Takes the consent away, so that the turn stops at an alert and waits for a button.
  device.set(['aiEngine'], {})
  const decide = async (turn: Promise<void>, button: number) => {
    await vi.waitFor(() => expect(waitingAlerts.get()).toHaveLength(1))
    const [alert] = waitingAlerts.get()
    // Emptied by hand, so that the next call does not find this alert still waiting.
    waitingAlerts.set([])
    alert!.buttons![button]!.onPress?.()
    await turn
  }
  // Button 0 refuses and button 1, used below, allows.
  await decide(ask('tea?', {images: ['https://a.test/1.jpg']}), 0)
  expect(said()[1]![1]).toMatch(/Nothing was sent/)
  expect(asked()).toEqual([])
  await decide(retryAssistantTurn(ROOM), 1)
  // The photos are kept as a card on the user's message, though the first try was refused and sent
  // nothing.
  await vi.waitFor(async () => {
    const kept = await readMessages(getAssistantRoom(ROOM).conversation!)
    expect(kept.map(({role, cards}) => [role, cards[0]?.type])).toEqual([
      ['user', 'user-images'],
      ['assistant', undefined],
    ])
  })
})
