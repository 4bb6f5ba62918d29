import {act} from '@testing-library/react'
import {afterAll, afterEach, expect, test, vi} from 'vitest'
import {startSandbox} from '../../../sandbox/server'
import {callsTo} from '../../../sandbox/test-calls'
import {CHAT_DID} from '../../../sandbox/world/identities'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

// A layout for wide windows, where one bus follows the network's chat for the whole app.
const scope = vi.hoisted(() => ({IS_MIRVAK_V1: false}))
vi.mock('@/env/scope', () => scope)

const {render, waitFor} = await import('@testing-library/react')
const {App, closeApp, signIn, signOut, useBackend} = await import('@/state/queries/testing')
const persisted = await import('@/state/persisted')
const {useUnreadMessageCount} = await import('@/state/messages/queries/unread')
const {useInboxCounts} = await import('./inbox-counts')
const {countInbox} = await import('./inbox-counts')
const {useCurrentConvoId} = await import('./current-convo')
const {useMaybeMessagesEventBus} = await import('./events/provider')
const {MessagesProvider} = await import('./MessagesProvider')

const {amina} = sandbox.accounts
const calls = callsTo(sandbox)

afterEach(closeApp)
afterAll(() => sandbox.close())

let now: ReturnType<typeof useProbe> | undefined

function useProbe() {
  useBackend()
  return {
    ...useUnreadMessageCount(),
    ...useCurrentConvoId(),
    inbox: useInboxCounts(),
    bus: useMaybeMessagesEventBus(),
  }
}

function Probe() {
  now = useProbe()
  return null
}

async function khadijaSays(text: string): Promise<string> {
  const {accessJwt: token} = await calls.signIn('khadija')
  const headers = {'atproto-proxy': `${CHAT_DID}#zudi_chat`}
  const on = sandbox.accounts.khadija.host === 'own' ? 'MIRVAK_SERVICE' : 'ZUDI_SERVICE'
  const ask = (method: string, body?: object) =>
    calls.xrpc(`chat.zudi.convo.${method}`, {token, on, headers, body})
  const {convo} = await ask(`getConvoForMembers?members=${amina.did}`)
  await ask('sendMessage', {convoId: convo.id, message: {text}})
  return convo.id
}

test('the counts follow the log, and leave out the conversation on screen', async () => {
  await persisted.init()
  await persisted.write('session', {accounts: []})
  render(
    <App>
      <MessagesProvider>
        <Probe />
      </MessagesProvider>
    </App>,
  )
  await signIn(amina)
  await waitFor(() => expect(now?.count).toBeGreaterThan(0))
  await waitFor(() => expect(now?.inbox.requests).toBeGreaterThan(1))
  const before = now!.count
  now?.bus?.requestPollInterval(50)
  const convoId = await khadijaSays('أين الوعاء؟')
  await waitFor(() => expect(now?.count).toBe(before + 1), {timeout: 3000})
  act(() => now?.setCurrentConvoId(convoId))
  expect(now?.count).toBe(before)
  await act(async () => signOut())
  await waitFor(() => expect(now).toMatchObject({count: 0, bus: null}))
})

test('the inbox counts what is shown', () => {
  const nothing = {social: '', own: undefined, chats: []}
  expect(countInbox(nothing)).toEqual({notifications: 0, requests: 0})
  const chats = [true, true, false, true].map(isRequest => ({isRequest}))
  expect(countInbox({social: '30+', own: 4, chats})).toEqual({
    notifications: 34,
    requests: 3,
  })
})
