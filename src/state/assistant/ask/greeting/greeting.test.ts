import {i18n, type MessageDescriptor} from '@lingui/core'
import {afterAll, beforeEach, expect, test, vi} from 'vitest'
import {backendToken} from '../../../../../sandbox/http/backend'
import {startSandbox} from '../../../../../sandbox/server'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings
i18n.loadAndActivate({locale: 'en', messages: {}})

const {resetAccountData} = await import('@/base/account-scope')
const {getMirvakApiClient} = await import('@/lib/api/mirvak/client')
const {ask} = await import('@/state/assistant/engine/ask')
const {currentHold, setRiding} = await import('@/state/home/explore/ask')
const {account, device} = await import('@/storage')
const {closeAskGreeting, greetingFallback, openAskGreeting, setGreetingWaiting} = await import(
  './greeting'
)
const {greetingPrompt} = await import('./prompt')
const {greetingLine, isAskGreetingOpen} = await import('./state')

const {did} = sandbox.accounts.amina!
const signIn = () => getMirvakApiClient().setAuth(did, backendToken(did))
const streams = () => sandbox.requests.filter(({path}) => path === '/api/v1/ai/stream')
const open = (more = {}) =>
  openAskGreeting({did, name: 'Amina', lang: 'en', fallback: 'Hello', ...more})
const wrote = () => vi.waitFor(() => expect(account.get([did, 'askGreeting'])).toBeTruthy())

beforeEach(() => {
  resetAccountData()
  account.removeAll()
  device.set(['aiEngine'], {cloudConsentAt: 1})
  signIn()
  sandbox.requests.length = 0
})
afterAll(() => sandbox.close())

test('a line is written once, and greets for the same thing and the same person alone', async () => {
  setGreetingWaiting(['2 orders wait for you'])
  open()
  expect(greetingLine()).toBe('Hello')
  await wrote()
  expect(greetingLine()).toBe('Hello')
  closeAskGreeting()
  open()
  expect(greetingLine()).toBe('Hello Amina. 2 orders wait for you: shall we begin with that?')
  expect(streams()).toHaveLength(1)
  closeAskGreeting()

  setGreetingWaiting([])
  open()
  expect(greetingLine()).toBe('Hello')
  closeAskGreeting()
  setGreetingWaiting(['2 orders wait for you'])
  open({did: 'did:example:else'})
  expect(greetingLine()).toBe('Hello')
})

test('nothing is sent without consent, and nothing while somebody waits for an answer', async () => {
  device.set(['aiEngine'], {})
  open()
  await new Promise(done => setTimeout(done, 50))
  expect(streams()).toEqual([])

  resetAccountData()
  signIn()
  device.set(['aiEngine'], {cloudConsentAt: 1})
  const answer = ask({words: 'what now', onToken() {}})
  open()
  expect((await answer).text).toMatch(/^Good question/)
  expect(streams()).toHaveLength(1)
})

test('a line that a question has cut short greets nobody', async () => {
  setGreetingWaiting(['2 orders'])
  sandbox.faults.next('/api/v1/ai/stream', {delayMs: 1000})
  open()
  await vi.waitFor(() => expect(streams()).toHaveLength(1))
  await ask({words: 'what now', onToken() {}})
  await new Promise(done => setTimeout(done, 1200))
  expect(account.get([did, 'askGreeting'])).toBeUndefined()
  closeAskGreeting()
})

test('it gives the stage back that it took, and no other', () => {
  open()
  expect(currentHold()).toBe('ask')
  closeAskGreeting({keepHold: true})
  expect([isAskGreetingOpen(), currentHold()]).toEqual([false, 'ask'])
  setRiding(true, 'ride')
  open()
  closeAskGreeting()
  expect(currentHold()).toBe('ride')
})

test('the fallback names what presses most, and greets by the first name', () => {
  const translate = ({message = '', values = {}}: MessageDescriptor) =>
    message.replace(/\{(\w+)\}/g, (_, name) => String(values[name]))
  const at = (hour: number) => new Date(2030, 0, 5, hour)
  expect(greetingFallback(translate, '  Amina Haddad ', at(11))).toMatch(/^Good morning, Amina\./)
  expect(greetingFallback(translate, '', at(12))).toMatch(/^Good afternoon\./)
  setGreetingWaiting(['an order is waiting for you'])
  expect(greetingFallback(translate, 'Amina', at(19))).toBe(
    'Good evening, Amina. An order is waiting for you.',
  )
  expect(greetingPrompt({name: '', now: at(9), waiting: []})).toMatch(
    /^It is morning \(9:00\) where the person is\. You do not know their name\. Nothing is waiting on them\. Greet them in ONE short line of at most nine words and offer help, the way/,
  )
})
