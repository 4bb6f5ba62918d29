/*
 * Runs the assistant's `ask` from end to end against a local sandbox backend, with only the
 * phone's model replaced by a mock. Each test steers the route through shared state: the engine's
 * status picks phone or cloud, the stored record says whether the cloud is allowed, and faults
 * make the sandbox misbehave. The checks then read the answer, the requests that the sandbox noted
 * and the engine's own record. As that state outlives a test, it is put back before each one.
 */
import {i18n} from '@lingui/core'
import {afterAll, beforeEach, expect, test, vi} from 'vitest'
import {backendToken} from '../../../../sandbox/http/backend'
import {startSandbox} from '../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings
i18n.loadAndActivate({locale: 'en', messages: {}})

const model = {complete: vi.fn(), stop: vi.fn(), release: vi.fn(), gpu: false}
const ensureLoaded = vi.fn()
// `vi.mock` is hoisted above the constants, so the inner arrow looks up `ensureLoaded` only when
// it is called.
vi.mock('../model/model', () => ({ensureStarted() {}, ensureLoaded: () => ensureLoaded()}))

/**
 * Static imports would be evaluated before the lines above; loaded this way, these modules find
 * the sandbox's settings and the locale in place.
 */
const {resetAccountData} = await import('@/base/account-scope')
const {getMirvakApiClient} = await import('@/lib/api/mirvak/client')
const {waitingAlerts} = await import('@/platform/alert')
const {preview} = await import('@/platform/preview')
const {device} = await import('@/storage')
const {getEngine, setEngine} = await import('../model/state')
const {queryClient} = await import('../../queries/client')
const {rememberFact} = await import('../memory')
const {ask, isAnswering, stopAsk, whyCloud} = await import('./ask')

const STREAM = '/api/v1/ai/stream'
const PLAIN = '/api/v1/ai/assistant'
const MEMORY = '/api/v1/ai/memory'
/**
 * Reads of the memory are left out, since they accompany a question and would upset the counts of
 * requests.
 */
const asked = (path = '/api/v1/ai') =>
  sandbox.requests.filter(request => request.path.startsWith(path) && request.path !== MEMORY)
const lastBody = () => asked().at(-1)?.body as Record<string, unknown>

const signIn = (name: string) => {
  const {did} = sandbox.accounts[name]!
  getMirvakApiClient().setAuth(did, backendToken(did))
}
/**
 * Presses a button of the first waiting alert. For the consent alert, 0 declines and 1 allows. The
 * queue is emptied before the press, so an alert that the press itself raises would stay.
 */
const answerAlert = (at: number) => {
  const [alert] = waitingAlerts.get()
  waitingAlerts.set([])
  alert?.buttons[at]?.onPress?.()
}

beforeEach(() => {
  sandbox.faults.clear()
  sandbox.requests.length = 0
  ensureLoaded.mockReset().mockResolvedValue(model)
  model.complete.mockReset()
  // With this status `whyCloud` gives "model needs-update", so a plain question goes to the cloud
  // unless a test sets "ready".
  setEngine({status: 'needs-update', hot: false, busy: false, lastAnswer: undefined})
  // A yes without names counts for everybody, so no alert holds up the tests that don't remove it.
  device.set(['aiEngine'], {cloudConsentAt: 1})
  preview.appState.set('active')
  signIn('amina')
})
afterAll(() => sandbox.close())

test.each(['en', 'fr', 'ar'])('words flow in, letter for letter, in "%s"', async lang => {
  const pieces: string[] = []
  const answer = await ask({words: ' tea? ', lang, onToken: piece => pieces.push(piece)})
  expect(pieces.length).toBeGreaterThan(10)
  expect(pieces.join('')).toBe(answer.text)
  // U+FFFD is what a decoder puts for a broken character. It would show up if a letter of several
  // bytes, as in Arabic, were split between two chunks and each were decoded alone.
  expect(answer.text).not.toContain('\uFFFD')
  expect(answer).toMatchObject({from: 'cloud', reason: 'model needs-update', cards: []})
  expect(answer.usage).toEqual({queriesUsed: expect.any(Number)})
  expect(getEngine().lastAnswer).toMatchObject({from: 'cloud', reason: 'model needs-update'})
  expect(lastBody()).toMatchObject({query: 'tea?', context: {tab: 'inbox', language: lang}})
  expect(asked(PLAIN)).toEqual([])
})

test('what a stream cannot carry is asked plainly, and both ways bring the same cards', async () => {
  const onToken = vi.fn()
  const streamed = await ask({words: 'a haircut tomorrow', onToken})
  expect(streamed.cards.map(({type}) => type)).toEqual(['service', 'service'])
  // Pictures make the question go the plain way even though `onToken` is given. Five go in and
  // four are sent; the whole text then comes as a single piece.
  const question = {words: 'a haircut tomorrow', images: ['1', '2', '3', '4', '5'], onToken}
  onToken.mockClear()
  const plain = await ask(question)
  expect(plain).toMatchObject({cards: streamed.cards, text: streamed.text, reason: 'a picture'})
  expect(onToken).toHaveBeenCalledExactlyOnceWith(plain.text)
  expect(lastBody()).toMatchObject({
    images: ['1', '2', '3', '4'],
    supportsInteractiveQuestions: false,
  })
})

test('the assistant can take its words back, stop half-way, and fail', async () => {
  const say = (words: string) => ask({words, onToken: () => {}})
  // "refused" is one of the reasons that `ask` leaves as they are. The failure below has no such
  // reason, so it bears the one for which the cloud was chosen.
  expect(await say('refuse')).toMatchObject({reason: 'refused', text: /^I can’t help/})
  expect(await say('half')).toMatchObject({text: /and then$/})
  sandbox.requests.length = 0
  const failed = await say('fail')
  expect(failed).toMatchObject({text: '', cards: [], reason: 'model needs-update'})
  // As no word had come, the question was tried once more without streaming, and that failed too.
  expect(asked().map(({path}) => path)).toEqual([STREAM, PLAIN])
  expect(getEngine().log.at(-1)).toBe('cloud failed: The assistant is resting')
})

// The last column counts requests. A 429 ends the matter after one, whatever its code; a 500 leads
// to a second, plain request, which the fault on the stream doesn't touch, so only that row has
// text.
test.each([
  [STREAM, 429, 'DAILY_LIMIT', 'daily-limit', 1],
  [STREAM, 429, 'AI_BUDGET', 'ai-budget', 1],
  [STREAM, 429, 'ELSE', 'rate-limited', 1],
  [STREAM, 500, 'ELSE', 'model needs-update', 2],
])('%s answered by %i %s means "%s"', async (path, status, code, reason, requests) => {
  sandbox.faults.next(path, {status, body: {success: false, error: {code}}})
  const answer = await ask({words: 'tea', onToken: () => {}})
  expect(answer.reason).toBe(reason)
  expect(asked()).toHaveLength(requests)
  expect(!!answer.text).toBe(requests === 2)
})

test('a photo that is too large is said to be so', async () => {
  sandbox.faults.next(PLAIN, {status: 413})
  const answer = await ask({words: 'what is it', images: ['x']})
  expect(answer).toMatchObject({reason: 'photo-too-large', text: /too large/})
})

test('events of every kind are put together, whatever stands between them', async () => {
  // Only "Hel" and "lo" count as words. The comment, the carriage returns and the broken JSON do
  // no harm, a second data line after one event is ignored, and so is the last piece, which comes
  // after "done" and lacks a line feed. The "message" card is dropped and the place stays.
  const body = [
    ': a comment\r',
    'event: text\r',
    'data: {"text":"Hel"}\r',
    'event: text',
    'data: {broken',
    'data: {"text":"not this"}',
    'event: text',
    'data: {"text":"lo"}',
    'event: cards',
    'data: {"cards":[{"type":"message","text":"x"},{"type":"place","id":"p"}]}',
    'event: navigate',
    'data: {"tab":"orders"}',
    'event: done',
    'data: {"queriesUsed":3,"left":2}',
    'event: text',
    'data: {"text":"no line feed"}',
  ].join('\n')
  sandbox.faults.next(STREAM, {body})
  const onToken = vi.fn()
  expect(await ask({words: 'tea', onToken})).toEqual({
    text: 'Hello',
    cards: [{type: 'place', id: 'p'}],
    navigate: 'orders',
    from: 'cloud',
    reason: 'model needs-update',
    usage: {queriesUsed: 3, left: 2},
  })
  expect(onToken.mock.calls).toEqual([['Hel'], ['lo']])
})

test('an answer stops at a touch, and a new one takes the place of the old', async () => {
  const pieces: string[] = []
  const slow = ask({words: 'slow', onToken: piece => pieces.push(piece)})
  expect(isAnswering()).toBe(true)
  await vi.waitFor(() => expect(pieces).toHaveLength(2))
  await stopAsk()
  // The two pieces were already handed out, yet the stopped answer itself has no text.
  expect(await slow).toMatchObject({text: '', reason: 'stopped'})
  const first = ask({words: 'slow', onToken: () => {}})
  // The first question must have reached the sandbox before the second is asked, or the test would
  // not show a running stream being replaced.
  await vi.waitFor(() => expect(asked(STREAM)).toHaveLength(2))
  const second = ask({words: 'tea', onToken: () => {}})
  expect((await first).reason).toBe('stopped')
  expect((await second).text).toBeTruthy()
  // Still two: nothing trickled in from the first stream after its stop.
  expect(pieces).toHaveLength(2)
  expect(isAnswering()).toBe(false)
})

test('nothing leaves the phone before the user allows it, and one question is enough', async () => {
  device.remove(['aiEngine'])
  const both = () => Promise.all([ask({words: 'tea'}), ask({words: 'bread'})])
  const declined = both()
  // Nothing is awaited before this check: with a reason for the cloud, `ask` gets as far as the
  // consent without a pause, and both questions share one alert.
  expect(waitingAlerts.get()).toHaveLength(1)
  answerAlert(0)
  expect((await declined).map(({reason}) => reason)).toEqual(['stopped', 'stopped'])
  expect(asked()).toEqual([])
  // A no isn't remembered here: the same questions raise the alert again, and this time it is
  // allowed.
  const allowed = both()
  answerAlert(1)
  expect((await allowed).every(({text}) => text)).toBe(true)
})

test('what was asked by one account is not asked as another', async () => {
  device.remove(['aiEngine'])
  const answer = ask({words: 'my secret'})
  // The reset calls `stopAsk`, which raises the count of stops. When the yes arrives, the count
  // differs from the one noted at the start, so nothing is sent although the cloud is now allowed.
  resetAccountData()
  signIn('lea')
  answerAlert(1)
  expect((await answer).reason).toBe('stopped')
  expect(asked()).toEqual([])
})

test('the first reason that holds sends a question to the cloud', () => {
  const long = 'a'.repeat(601)
  // Several cases meet two conditions at once to pin down the order: the first is darija too, the
  // second has a picture too, the third has hidden context too. The limit is 600 letters: 601 go
  // to the cloud, 600 may stay.
  const cases: [Parameters<typeof whyCloud>[0], string | null][] = [
    [{words: 'wach kayn', cloud: true}, 'the surface asked for the cloud'],
    [{words: 'tea', source: 'library', images: ['x']}, 'a seller surface'],
    [{words: 'tea', images: ['x'], hiddenContext: 'y'}, 'a picture'],
    [{words: 'tea', document: {}}, 'context to read'],
    [{words: 'wach hada mzyan'}, 'darija'],
    [{words: long}, 'long question'],
    [{words: long.slice(1)}, null],
    [{words: 'what does a goat eat'}, null],
    [{words: 'book a table'}, 'needs tools'],
    [{words: 'احجز لي طاولة'}, 'needs tools'],
  ]
  setEngine({status: 'ready'})
  expect(cases.map(([question]) => whyCloud(question))).toEqual(cases.map(([, why]) => why))
  preview.appState.set('background')
  expect(whyCloud({words: 'tea'})).toBe('app in background')
  // The background is checked before the warmth, so the app has to be active again for the next
  // reason to show.
  preview.appState.set('active')
  setEngine({hot: true})
  expect(whyCloud({words: 'tea'})).toBe('phone too warm')
})

test('the phone answers a short question alone, with the end of the conversation', async () => {
  setEngine({status: 'ready'})
  model.complete.mockResolvedValue({text: 'Grass.', tokens: 4, tokPerSec: 12.34, truncated: false})
  // The end of the conversation is kept: "four" and "five" whole, the 6000 letters cut to just
  // under 3000, and "one" and "two" not at all.
  const history = ['one', 'two', 'x'.repeat(6000), 'four', 'five'].map((text, at) => ({
    role: at % 2 ? ('assistant' as const) : ('user' as const),
    text,
  }))
  const answer = await ask({words: 'what does a goat eat', history, lang: 'fr'})
  expect(answer).toMatchObject({from: 'local', reason: 'on this phone', text: 'Grass.'})
  const [system, cut, ...rest] = model.complete.mock.lastCall?.[0] ?? []
  expect(system.content).toContain('French')
  expect(cut.content.length).toBeGreaterThan(2900)
  expect(cut.content.length).toBeLessThan(3000)
  expect(rest.map(({content}: {content: string}) => content)).toEqual([
    'four',
    'five',
    'what does a goat eat',
  ])
  expect(getEngine()).toMatchObject({busy: false, tokPerSec: 12.3})
  expect(asked()).toEqual([])
  // The log may tell how an answer was made, but not what was asked.
  expect(getEngine().log.join()).not.toContain('goat')
})

test('the phone keeps in mind what it was told, and waits no longer than a second for it', async () => {
  setEngine({status: 'ready'})
  model.complete.mockResolvedValue({text: 'Soup.', tokens: 4, tokPerSec: 12, truncated: false})
  const system = async () => {
    await ask({words: 'what shall I cook'})
    return model.complete.mock.lastCall?.[0][0].content as string
  }
  // Facts cached by an earlier question would be used without a request, and the delay would not
  // be felt.
  queryClient.clear()
  sandbox.faults.next(MEMORY, {delayMs: 3000})
  expect(await system()).not.toContain('Keep in mind')
  queryClient.clear()
  await rememberFact('Food', 'no nuts')
  expect(await system()).toContain('Food: no nuts')
  await rememberFact('A long tale', 'x'.repeat(2000))
  // A fact this long is left out altogether, not cut short.
  expect(await system()).not.toContain('xxx')
})

test('when the phone fails, the cloud answers; when it is stopped, nobody does', async () => {
  setEngine({status: 'ready'})
  // An answer without words counts as a failure of the phone. The cloud then steps in, unless the
  // question is `localOnly`, which is why one request is noted after two questions.
  model.complete.mockResolvedValue({text: '', tokens: 0, tokPerSec: null, truncated: false})
  expect(await ask({words: 'goats'})).toMatchObject({from: 'cloud', reason: 'phone failed'})
  expect(await ask({words: 'goats', localOnly: true})).toMatchObject({from: 'local', text: ''})
  expect(asked()).toHaveLength(1)
  // The model is held back while loading so that the stop comes first. Finishing the load
  // afterwards must neither start an answer nor pass the question on to the cloud.
  const loading = Promise.withResolvers<typeof model>()
  ensureLoaded.mockReturnValue(loading.promise)
  const answer = ask({words: 'goats'})
  await stopAsk()
  loading.resolve(model)
  expect(await answer).toMatchObject({from: 'local', reason: 'stopped'})
  expect(asked()).toHaveLength(1)
})

test('blank words, and what may only be answered here, ask nobody', async () => {
  // Without a stored yes, any step towards the cloud would raise an alert. Both questions return
  // before the consent is reached, so no alert waits.
  device.remove(['aiEngine'])
  expect((await ask({words: '  '})).reason).toBe('empty')
  const answer = await ask({words: 'tea', cloud: true, localOnly: true})
  expect(answer).toMatchObject({from: 'local', reason: 'the surface asked for the cloud'})
  expect([waitingAlerts.get(), asked()]).toEqual([[], []])
})
