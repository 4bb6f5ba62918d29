/*
 * Sends questions through `createExchange` to a sandbox backend and compares the store with the
 * requests that arrived there. `expanded` and `questionAbout` are checked without any request, as
 * they only build values from what they are given. The sandbox's settings have to be in place
 * before the dynamic imports run.
 */
import {i18n} from '@lingui/core'
import {afterAll, beforeEach, expect, test} from 'vitest'
import {backendToken} from '../../../sandbox/http/backend'
import {startSandbox} from '../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings
i18n.loadAndActivate({locale: 'en', messages: {}})

const {getMirvakApiClient} = await import('@/lib/api/mirvak/client')
const {device} = await import('@/storage')
const {questionAbout} = await import('./quick-entity')
const {createExchange, expanded} = await import('./quick-exchange')

const PLAIN = '/api/v1/ai/assistant'
const BOOK = {documentTitle: 'The Book of Tea', documentAuthor: 'Okakura'}
/**
 * Read anew at each call, as the list of requests grows. Only the path without streaming counts
 * here.
 */
const asked = () =>
  sandbox.requests
    .filter(({method, path}) => method === 'POST' && path === PLAIN)
    .map(({body}) => body as Record<string, unknown> & {history: unknown[]})

beforeEach(() => {
  const {did} = sandbox.accounts.amina!
  getMirvakApiClient().setAuth(did, backendToken(did))
  device.set(['aiEngine'], {cloudConsentAt: 1})
  sandbox.faults.clear()
  // Requests of an earlier test would otherwise be counted by `asked`.
  sandbox.requests.length = 0
})
afterAll(() => sandbox.close())

test('a question in passing recalls the last ten turns, and one at a time is sent', async () => {
  const {store, send} = createExchange(BOOK)
  // Two turns more than are recalled: of 0 to 11, turns 2 to 11 go along.
  const turns = Array.from({length: 12}, (_, at) => ({
    id: String(at),
    role: at % 2 ? ('assistant' as const) : ('user' as const),
    text: `turn ${at}`,
  }))
  store.set(now => ({...now, turns}))
  const first = send(' tea? ', {hidden: 'a garden'})
  await send('and now?')
  expect(store.get()).toMatchObject({isSending: true})
  await first
  const [question, ...more] = asked()
  expect(more).toEqual([])
  expect(question).toMatchObject({query: 'tea?', hiddenContext: 'a garden'})
  expect(question?.turnId).toMatch(/^t\d+[\da-z]+$/)
  expect(question?.history).toHaveLength(10)
  // The question itself is not in the history, which is taken before its turn is added.
  expect(question?.history.at(-1)).toMatchObject({text: 'turn 11'})
  expect(store.get()).toMatchObject({isSending: false, step: null, failed: null})
  expect(store.get().turns.at(-1)).toMatchObject({role: 'assistant', rich: false})
})

test('a question without an answer comes back whole, and can be sent again', async () => {
  const {store, send} = createExchange(BOOK)
  await send('fail', {hidden: 'a garden'})
  const {turns, failed} = store.get()
  // The user's turn is taken out again, so that sending the question once more does not show it
  // twice.
  expect(turns).toEqual([])
  expect(failed).toMatchObject({text: 'fail', hidden: 'a garden'})
  // The exchange does not add the hidden part by itself; whoever sends again has to hand it over.
  await send('a haircut', {hidden: failed?.hidden})
  expect(store.get().failed).toBeNull()
  expect(store.get().turns.at(-1)).toMatchObject({rich: true})
})

test('what comes after the sheet has closed is dropped', async () => {
  const {store, send, close} = createExchange(BOOK)
  // `send` runs up to its first wait at once, so the user's turn is already in the store when the
  // sheet closes.
  const asking = send('tea?')
  close()
  await asking
  expect(store.get().turns.map(({role}) => role)).toEqual(['user'])
})

test('the full conversation goes on from what was said, and takes the open question along', () => {
  const turns = [
    {id: '1', role: 'user' as const, text: 'a'.repeat(7000)},
    {id: '2', role: 'assistant' as const, text: 'b'},
    {id: '3', role: 'user' as const, text: 'and then?'},
  ]
  const now = {turns, isSending: true, step: null, failed: null}
  const {prefill, context} = expanded(now, {...BOOK, hiddenContext: 'a garden'})
  expect(prefill).toBe('and then?')
  const [about, soFar] = String(context?.hiddenContext).split('\n\n')
  expect(about).toBe('a garden')
  // The transcript is cut at 6000 characters. "User: " takes 6 of them, which leaves 5994 of the
  // 7000 letters, and nothing of the two later turns.
  expect(soFar?.split('\n')[1]).toBe(`User: ${'a'.repeat(5994)}`)
  // Without turns, hidden context or a document, just the source is left: empty parts are omitted,
  // not sent as empty strings.
  expect(expanded({...now, turns: [], isSending: false}, {})).toEqual({
    context: {source: 'library'},
  })
})

const name = 'Rikyū'
// The first row shows that a paragraph wins over title and summary, and is trimmed; the last, that
// an author alone gives no hidden part.
test.each([
  [{name, paragraph: ' He swept. ', wikipedia_summary: 'x'}, BOOK, 'He swept.'],
  [{name}, BOOK, 'From "The Book of Tea" by Okakura.'],
  [{name, wikipedia_summary: 'y'}, {documentTitle: 'Tea'}, `From "Tea".\n${name}: y`],
  [{name}, {documentAuthor: 'Okakura'}, undefined],
])('%j in %j is asked about with %j', (entity, book, hidden) => {
  expect(questionAbout(entity, book, false)).toEqual({
    text: 'Tell me about Rikyū',
    ...(hidden && {hidden}),
  })
  expect(questionAbout(entity, book, true).text).toBe('أخبرني عن Rikyū')
})
