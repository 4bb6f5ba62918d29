/*
 * Drives answers, kept conversations and the hooks of the home conversation against a sandbox
 * backend, with faults or a mocked fetch where something has to go wrong. The tests begin with a
 * single answer, go on to what keptConversation sends, and end with both joined to the words of
 * the bar. Each starts as the same user, with the cloud allowed and the request log emptied, so
 * that counts and positions in the log can be checked.
 */
import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {act, cleanup, renderHook, waitFor} from '@testing-library/react'
import {afterAll, afterEach, beforeEach, expect, test, vi} from 'vitest'
import {backendToken} from '../../../../sandbox/http/backend'
import {startSandbox} from '../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings
i18n.loadAndActivate({locale: 'en', messages: {}})

/**
 * Static imports would be evaluated before the lines above have run. Loaded this way, the modules
 * find the sandbox's settings already in place.
 */
const {resetAccountData} = await import('@/base/account-scope')
const {getMirvakApiClient} = await import('@/lib/api/mirvak/client')
const kept = await import('@/lib/assistant/api/conversations')
const {waitingAlerts} = await import('@/platform/alert')
const {device} = await import('@/storage')
const {askGreeting} = await import('@/state/assistant/ask/greeting/state')
const {getHomeChatTitle} = await import('@/state/assistant/ask/home-chat-title')
const {getAction, replaceAction} = await import('@/state/home/explore/action')
const {setStage} = await import('@/state/shell/spine/stage')
const {getSpineSearch, setSpineSearch} = await import('@/state/search/search')
const {createAnswer} = await import('./answer')
const {keptConversation} = await import('./keep')
const {missingAnswer} = await import('./missing')
const {useConversation} = await import('./useConversation')
const {useConversationFlow} = await import('./useConversationFlow')

const signIn = (name: string) => {
  const {did} = sandbox.accounts[name]!
  getMirvakApiClient().setAuth(did, backendToken(did))
}
const CHATS = '/api/v1/ai/conversations'
/**
 * Matches by the beginning of the path: CHATS alone finds new conversations and their messages,
 * CHATS with a slash only the messages.
 */
const sent = (path: string) =>
  sandbox.requests.filter(one => one.method === 'POST' && one.path.startsWith(path))

beforeEach(() => {
  resetAccountData()
  // Without cloudConsentOf the yes holds for any account, so no test meets the consent alert
  // unless it removes this record first.
  device.set(['aiEngine'], {cloudConsentAt: 1})
  signIn('tarik')
  sandbox.requests.length = 0
})
afterEach(() => {
  cleanup()
  // A fault that was set but not used up would otherwise hit a request of the next test.
  sandbox.faults.clear()
})
afterAll(() => sandbox.close())

test('only the last question is answered, and a conversation that was in the cloud stays there', async () => {
  const answer = createAnswer()
  const first = answer.send('slow', [])
  // The second question has to come in the middle of the first answer, so this waits until words
  // are there.
  await vi.waitFor(() => expect(answer.words.get()).toBeTruthy())
  const second = answer.send('tea?', [])
  // send empties the words before its first await, so this holds without waiting. Pieces of the
  // first answer that still come are dropped, as it is no longer the current one.
  expect(answer.words.get()).toBe('')
  await Promise.all([first, second])
  const {streaming, state} = answer.store.get()
  expect([streaming, state.done, state.text]).toEqual([false, true, answer.words.get()])
  expect(state.text).toMatch(/^Good question/)

  // Nothing is streaming any more, so abort has to return early; otherwise it would wipe the
  // finished answer.
  answer.abort()
  expect(answer.store.get().state.done).toBe(true)
  sandbox.faults.next('/api/v1/ai/stream', {status: 429, body: {error: {code: 'AI_BUDGET'}}})
  // An empty history would set isCloud back, while one turn keeps it as the last answer left it.
  // The code then passes two tables: AI_BUDGET becomes 'ai-budget' in the stream and 'budget' in
  // answerState.
  await answer.send('more', [{role: 'user', text: 'tea?'}])
  expect(answer.store.get().state).toMatchObject({error: true, limit: 'budget'})
  const stopped = answer.send('slow', [])
  // abort empties the state at once. When send ends later, it must see that it was cancelled and
  // not write a finished or failed answer over that.
  answer.abort()
  await stopped
  expect(answer.store.get()).toMatchObject({streaming: false, state: {done: false, error: false}})
})

test('what was read of an answer stays when its line breaks and the second way fails, too', async () => {
  // The first pull gives one piece and the second breaks the line, so words have been passed on
  // when the stream fails.
  const pieces = ['event: text\ndata: {"text": "Start with the"}\n\n']
  const body = new ReadableStream({
    pull(stream) {
      const piece = pieces.shift()
      if (piece) stream.enqueue(new TextEncoder().encode(piece))
      else stream.error(new TypeError('network error'))
    },
  })
  // Only the first fetch, the stream, gets this body. The plain request after it reaches the
  // sandbox, which drops it.
  vi.spyOn(globalThis, 'fetch').mockResolvedValueOnce(new Response(body))
  sandbox.faults.next('/api/v1/ai/assistant', {drop: true})
  const answer = createAnswer()
  await answer.send('tea?', [])
  const {state} = answer.store.get()
  // Neither way brought a text, so the words shown are `begun`: the pieces that onToken had
  // gathered.
  expect([state.error, answer.words.get()]).toEqual([true, 'Start with the'])
  expect(missingAnswer(state)).toEqual({
    text: expect.stringMatching(/^Start with the\n\nWe can’t reach the network/),
    failed: 'again',
  })
})

test('messages are kept one after the other, in one conversation', async () => {
  // Holds up the making of the conversation, so that the other two messages are handed over while
  // it has no id yet.
  sandbox.faults.next(CHATS, {delayMs: 60, method: 'POST'})
  const onCreated = vi.fn()
  const talk = keptConversation({onCreated})
  const card = {type: 'product', id: 'tea-bowl'}
  // Of these 70 characters 60 come back as the title. The 'other' of the later calls goes nowhere,
  // because the first call has named the conversation.
  const long = 'x'.repeat(70)
  await Promise.all([
    talk.keep(long, 'user', 'one'),
    talk.keep('other', 'assistant', 'two', [card]),
    talk.keep('other', 'user', 'three', []),
  ])
  const [chat, ...others] = await kept.listConversations()
  expect([chat, others]).toMatchObject([{title: long.slice(0, 60)}, []])
  expect(onCreated).toHaveBeenCalledExactlyOnceWith(chat?.id)
  const messages = await kept.readMessages(chat!.id)
  expect(messages.map(({content, cards}) => [content, cards])).toEqual([
    ['one', []],
    ['two', [card]],
    ['three', []],
  ])
  await kept.dropConversation(chat!.id)
  expect(await kept.listConversations()).toEqual([])
  await expect(kept.readMessages('..')).rejects.toThrow('Not an id')
})

test('nothing is kept before the user allows the cloud, nor when the answer is no', async () => {
  device.remove(['aiEngine'])
  const {ensureCloudConsent} = await import('../consent')
  const decide = async (button: number) => {
    const decided = ensureCloudConsent()
    // Button 0 is "Not now" and button 1 is "Allow", in the order in which consent.ts lists them.
    // The waiting alerts are emptied afterwards, so that the next call finds its own at the front.
    waitingAlerts.get()[0]?.buttons[button]?.onPress?.()
    waitingAlerts.set([])
    await decided
  }
  const talk = keptConversation()
  // Awaited only after the decision, since nothing else in this test would answer the question.
  const dropped = talk.keep('no', 'user', 'no')
  await decide(0)
  await dropped
  expect(sent(CHATS)).toEqual([])

  // The question that had its "no" is asked again.
  talk.keepUnkept()
  // The second call must add nothing: the bodies below show one conversation and one message.
  talk.keepUnkept()
  await decide(1)
  const bodies = () => sent(CHATS).map(({body}) => body)
  const kept = [{title: 'no'}, {role: 'user', content: 'no'}]
  await vi.waitFor(() => expect(bodies()).toEqual(kept))

  // One that was passed over doesn't come behind the next one.
  device.remove(['aiEngine'])
  const passed = talk.keep('passed', 'user', 'passed')
  await decide(0)
  await passed
  const next = talk.keep('next', 'user', 'next')
  await decide(1)
  await next
  talk.keepUnkept()
  await talk.keep('last', 'user', 'last')
  // The first two requests belong to 'no'. Behind them come only 'next' and 'last': once a newer
  // message was kept, keepUnkept no longer brings back 'passed'.
  expect(bodies().slice(2)).toMatchObject([{content: 'next'}, {content: 'last'}])
})

test('a question begins another conversation where its own was deleted elsewhere', async () => {
  const onCreated = vi.fn()
  const talk = keptConversation({id: 'gone', onCreated})
  // A late answer whose conversation is gone is let go and begins no new one. Only a question of
  // the user's does that.
  await talk.keep('tea', 'assistant', 'A late answer')
  expect(onCreated).not.toHaveBeenCalled()
  await talk.keep('tea', 'user', 'And sugar?')
  expect(onCreated).toHaveBeenCalledOnce()
  expect(sent(CHATS).at(-1)?.body).toEqual({role: 'user', content: 'And sugar?'})
})

test('another account keeps nothing of the one before', async () => {
  // The account changes while the first request is on its way. Once that is let go, neither of the
  // two messages may follow it under the new account.
  const held = sandbox.faults.hold(CHATS)
  const talk = keptConversation()
  const both = Promise.all([talk.keep('a', 'user', 'a'), talk.keep('b', 'user', 'b')])
  await held.arrived
  signIn('lea')
  held.letGo()
  await both
  expect(sent(`${CHATS}/`)).toEqual([])
})

/**
 * The flow is fed with what useConversation returns, and both results are merged into one.
 * `riding` is a prop, so that a test can leave and come back by rendering again.
 */
const talkOnHome = () =>
  renderHook(
    ({riding}) => {
      const conversation = useConversation()
      return {...conversation, ...useConversationFlow({riding, ...conversation})}
    },
    {
      initialProps: {riding: true},
      wrapper: ({children}) => <I18nProvider i18n={i18n}>{children}</I18nProvider>,
    },
  )
/**
 * act lets the effects run before it returns, so the thread can be read on the next line.
 */
const say = (words: string) => act(() => setSpineSearch({query: words, submitted: words}))

test('words from the bar become a conversation, which begins with the greeting', async () => {
  askGreeting.set(now => ({...now, open: true, text: 'Good evening'}))
  const {result} = talkOnHome()
  say(' a haircut ')
  const thread = () => result.current.thread.map(({role, text}) => `${role}: ${text}`)
  expect(thread()).toEqual(['assistant: Good evening', 'user: a haircut'])
  expect(getSpineSearch()).toMatchObject({query: '', submitted: ''})
  expect(getHomeChatTitle()).toBe('a haircut')
  await waitFor(() => expect(result.current.thread).toHaveLength(3))
  expect(result.current.thread[2]?.cards).toHaveLength(2)
  const [asked] = sent('/api/v1/ai/stream')
  // The greeting stands in the thread, yet it is not sent as a turn of the history.
  expect(asked?.body).toMatchObject({history: []})
  await waitFor(() => expect(sent(`${CHATS}/`)).toHaveLength(2))

  // Both ways have to fail: after a 500 from the stream alone, askCloud would still get its answer
  // by the plain request.
  for (const way of ['stream', 'assistant']) sandbox.faults.next(`/api/v1/ai/${way}`, {status: 500})
  say('more')
  await waitFor(() => expect(thread().at(-1)).toMatch(/No answer came/))
  // The failure is not kept.
  expect(sent(`${CHATS}/`)).toHaveLength(3)

  // The failed entry goes and the question stays, so the thread grows from four to five with the
  // new answer. One more message is kept, not two, as 'more' was kept the first time.
  act(() => result.current.again())
  expect(thread().at(-1)).toBe('user: more')
  await waitFor(() => expect(result.current.thread).toHaveLength(5))
  expect(thread().at(-1)).not.toMatch(/No answer came/)
  await waitFor(() => expect(sent(`${CHATS}/`)).toHaveLength(4))
  act(() => result.current.clear())
  expect([thread(), getHomeChatTitle()]).toEqual([[], ''])
})

test('what was read of an answer stays when one leaves, or asks something else meanwhile', async () => {
  const {result, rerender} = talkOnHome()
  say('slow')
  await waitFor(() => expect(result.current.chat.words.get()).toBeTruthy())
  const read = result.current.chat.words.get().trim()
  // Leaving ends the answer under way. The part already read stays as a failed entry, which
  // again() can repeat.
  rerender({riding: false})
  rerender({riding: true})
  expect(result.current.thread).toEqual([
    {role: 'user', text: 'slow'},
    {
      role: 'assistant',
      text: `${read}\n\nThe rest of the answer did not come. Try again?`,
      failed: 'again',
    },
  ])
  act(() => result.current.again())
  await waitFor(() => expect(result.current.chat.words.get()).toBeTruthy())
  const readAgain = result.current.chat.words.get().trim()
  // Here the part that was read stays without the line about the missing rest and without
  // `failed`, because another question follows it.
  say('tea?')
  expect(result.current.thread).toEqual([
    {role: 'user', text: 'slow'},
    {role: 'assistant', text: readAgain},
    {role: 'user', text: 'tea?'},
  ])
  await waitFor(() => expect(result.current.thread).toHaveLength(4), {timeout: 10_000})
})

test('the business area and searching sentences keep what is typed to them', () => {
  const {result} = talkOnHome()
  setStage({business: 'lines'})
  // Had the flow taken these words, `submitted` would be empty by now, as it is after the haircut
  // above.
  say('tea')
  setStage({business: ''})
  expect(getSpineSearch().submitted).toBe('tea')
  replaceAction({key: 'stay', slots: {}, editing: null, inTab: true})
  say('tea and bread')
  expect(getSpineSearch().submitted).toBe('tea and bread')

  replaceAction({key: 'ride', slots: {}, editing: null, inTab: true})
  // A ride reads the words as a value for its `at` slot, so they don't enter the thread.
  say('at 8pm')
  expect(getAction()?.slots.at?.value.iso).toBeTruthy()
  expect(result.current.thread).toEqual([])
  // These words do go into the thread, and their reply stands there as soon as act returns,
  // without any waiting.
  say('whatever')
  expect(result.current.thread.map(({role}) => role)).toEqual(['user', 'assistant'])
})
