import {i18n} from '@lingui/core'
import {afterAll, afterEach, beforeEach, expect, test, vi} from 'vitest'
import {backendToken} from '../../../../sandbox/http/backend'
import {startSandbox} from '../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings
i18n.loadAndActivate({locale: 'en', messages: {}})
vi.mock('./photos', () => ({
  photoForAssistant: async () => ({media: 'image/jpeg', data: 'AAAA'}),
}))

const {resetAccountData} = await import('@/base/account-scope')
const {getMirvakApiClient} = await import('@/lib/api/mirvak/client')
const {waitingAlerts} = await import('@/platform/alert')
const {getAskComposer} = await import('@/state/assistant/ask/composer')
const {device} = await import('@/storage')
const {createTalk} = await import('./talk')

const signIn = (name: string) => {
  const {did} = sandbox.accounts[name]!
  getMirvakApiClient().setAuth(did, backendToken(did))
}
let talk: ReturnType<typeof createTalk>
const said = () => talk.store.get().thread.map(({role, text}) => `${role}: ${text}`)
const last = () => talk.store.get().thread.at(-1)
const settled = () =>
  vi.waitFor(() => {
    expect(talk.answer.store.get().streaming).toBe(false)
    expect(talk.store.get().work).toBeNull()
    expect(last()?.role).toBe('assistant')
  })
/** Of this conversation only: what the one before still had to say may arrive by now. */
const kept = () =>
  sandbox.requests
    .filter(
      ({method, path}) =>
        method === 'POST' && path.endsWith(`/${talk.store.get().chatId}/messages`),
    )
    .map(({body}) => body as {role: string; content: string; cards?: {type: string}[]})
const choose = (label: string) => {
  const [alert] = waitingAlerts.get()
  waitingAlerts.set([])
  alert!.buttons.find(({text}) => text === label)!.onPress!()
}

beforeEach(() => {
  resetAccountData()
  waitingAlerts.set([])
  device.set(['aiEngine'], {cloudConsentAt: 1})
  signIn('amina')
  sandbox.requests.length = 0
  talk = createTalk({setupChoices: () => ['A shop']})
  talk.setRole('seller')
})
afterEach(() => {
  talk.end()
  sandbox.faults.clear()
})
afterAll(() => sandbox.close())

test('all cards are shown, products and services are kept, each after its question', async () => {
  talk.send('  ')
  talk.send('cards')
  talk.send('a second one')
  await settled()
  expect(said()).toEqual(['user: cards', 'assistant: One card of each kind.'])
  expect(last()!.cards!.length).toBeGreaterThan(5)
  await vi.waitFor(() => expect(kept()).toHaveLength(2))
  expect(kept().map(({role}) => role)).toEqual(['user', 'assistant'])
  expect(kept()[1]!.cards!.map(({type}) => type)).toEqual(['product', 'service'])
})

test('a stopped answer stays as far as it came, and a new conversation gets nothing of the old one', async () => {
  talk.send('slow')
  await vi.waitFor(() => expect(talk.answer.words.get()).toBeTruthy())
  talk.stop()
  expect(last()!.text).toMatch(/^I/)
  talk.send('slow')
  await vi.waitFor(() => expect(talk.answer.words.get()).toBeTruthy())
  talk.startChat()
  expect(said()).toEqual([])
  talk.send('tea bowl')
  await settled()
  expect(said()).toHaveLength(2)
})

test.each([
  ['DAILY_LIMIT', /questions/, 'later'],
  ['AI_BUDGET', /budget/, 'again'],
])('%s leaves ways onward, and is not kept', async (code, line, doors) => {
  sandbox.faults.next('/api/v1/ai/stream', {status: 429, body: {error: {code}}})
  talk.send('what now')
  await settled()
  expect(last()).toMatchObject({text: expect.stringMatching(line), doors})
  await vi.waitFor(() => expect(kept().map(({content}) => content)).toContain('what now'))
  expect(kept().some(({content}) => line.test(content))).toBe(false)
  if (doors === 'later') return
  talk.again()
  await settled()
  expect(said()).toEqual(['user: what now', expect.stringMatching(/^assistant: Good question/)])
})

test('photos that could not be read are looked at again, without a second choice', async () => {
  const pick = vi.fn(async () => [{uri: 'file:///bowl.jpg'}])
  sandbox.faults.next('/api/v1/ai/list-it', {status: 503})
  await talk.photoListing('Something to sell', pick)
  expect(last()).toMatchObject({text: expect.stringMatching(/Try again/), doors: 'again'})
  talk.again()
  await settled()
  expect(last()!.listing?.title).toBeTruthy()
  expect([said()[0], said().length, pick.mock.calls.length]).toEqual(['user: A photo', 2, 1])
  await vi.waitFor(() => expect(kept().map(({role}) => role)).toEqual(['user', 'assistant']))
})

test('who asks for a shop is offered one, unless they sell already', async () => {
  talk.send('I want to sell my bowls')
  await settled()
  expect(last()).not.toHaveProperty('start')
  talk.setRole(null)
  for (const start of ['I want to sell my bowls', 'I want to start my own business']) {
    talk.send(start)
    await settled()
    expect(last()).toMatchObject({start})
  }
})

test('a question that was allowed at the second try is kept before its answer', async () => {
  device.set(['aiEngine'], {})
  for (const answer of ['Not now', 'Allow']) {
    if (answer === 'Allow') talk.again()
    else talk.send('tea bowl')
    await vi.waitFor(() => expect(waitingAlerts.get()).toHaveLength(1))
    choose(answer)
    await settled()
  }
  expect(said()).toHaveLength(2)
  await vi.waitFor(() => expect(kept().map(({role}) => role)).toEqual(['user', 'assistant']))
})

test('a choice goes on to the question that offers it, once', async () => {
  talk.send('forms')
  await settled()
  talk.answerQuestion('Prices')
  talk.answerQuestion('Photos')
  await settled()
  talk.answerQuestion('Photos')
  expect(said().filter(line => line.startsWith('user'))).toEqual(['user: forms', 'user: Prices'])
  const question = talk.store.get().thread[1]!.cards!.find(({type}) => type === 'vorn-question')
  expect(question!.answered).toBe('Prices')
})

test('the first words of somebody new begin a shop; declined, they stand in the field again', async () => {
  signIn('tarik')
  device.set(['aiEngine'], {})
  talk.setRole('new')
  for (const [words, isOffered] of [
    ['I sell bowls', true],
    ['Book a haircut for Saturday', false],
  ] as const) {
    talk.send(words, {isOffered})
    expect(talk.store.get().isInSetup).toBe(false)
    await vi.waitFor(() => expect(waitingAlerts.get()).toHaveLength(1))
    choose('Not now')
    await settled()
    talk.startChat()
  }
  talk.send('I sell oysters')
  await vi.waitFor(() => expect(waitingAlerts.get()).toHaveLength(1))
  choose('Not now')
  await vi.waitFor(() => expect(getAskComposer().draft).toBe('I sell oysters'))
  expect(JSON.stringify(sandbox.requests)).not.toContain('oysters')
  expect(talk.store.get()).toMatchObject({isInSetup: true, work: null})

  void talk.sendSetup('I sell oysters')
  await vi.waitFor(() => expect(waitingAlerts.get()).toHaveLength(1))
  choose('Allow')
  await vi.waitFor(() => expect(talk.store.get().work?.steps.length).toBeGreaterThan(0))
  await settled()
  expect(last()!.setup).toMatchObject({failed: null, ask: {choices: expect.any(Array)}})

  // It can be found again by what was said before the yes.
  await vi.waitFor(() =>
    expect(
      kept()
        .map(({role}) => role)
        .join(),
    ).toBe('assistant,user,assistant'),
  )
  expect(kept()[0]!.cards).toEqual([{type: 'setup', sid: expect.any(String)}])

  // The turn was done and its answer lost: a second try does nothing twice.
  sandbox.faults.next(/\/ai\/setup\/.+/, {lose: true})
  void talk.sendSetup('I bring it')
  await settled()
  expect(last()).toMatchObject({doors: 'again', setup: {failed: 'failed'}})
  talk.again()
  await vi.waitFor(() => expect(last()!.text).toMatch(/show me what you sell/))

  // Nobody has to wait for a slow turn.
  sandbox.faults.next(/\/ai\/setup\/.+/, {delayMs: 400})
  void talk.sendSetup('one more thing')
  await vi.waitFor(() => expect(talk.store.get().work?.canStop).toBe(true))
  talk.stop()
  await talk.sendSetup('what now?')
  await settled()
  await new Promise(done => setTimeout(done, 500))
  expect(said().slice(-2)).toEqual(['user: what now?', expect.stringMatching(/Good question/)])
})

test('what is asked after a conversation that could not be read begins one of its own', async () => {
  sandbox.faults.next('/api/v1/ai/conversations/chat-lamps/messages', {status: 500})
  await talk.loadChat('chat-lamps', 'A lamp')
  expect(talk.store.get()).toMatchObject({chatId: null, loading: {hasFailed: true}})
  talk.send('tea bowl')
  await settled()
  await vi.waitFor(() => expect(kept()).toHaveLength(2))
  const paths = sandbox.requests.filter(({method}) => method === 'POST').map(({path}) => path)
  expect(paths).toContain('/api/v1/ai/conversations')
  expect(paths.join()).not.toContain('chat-lamps')
})
