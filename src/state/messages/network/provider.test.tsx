import {act} from '@testing-library/react'
import {afterAll, afterEach, expect, test, vi} from 'vitest'
import {createStore} from '@/base/store'
import {startSandbox} from '../../../../sandbox/server'
import {callsTo} from '../../../../sandbox/test-calls'
import {CHAT_DID} from '../../../../sandbox/world/identities'

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const isFocused = createStore(true)
vi.mock('@react-navigation/native', () => ({useIsFocused: () => isFocused.useValue()}))
const isInSight = createStore(true)
vi.mock('@/state/shell/in-sight', () => ({useIsInSight: () => isInSight.useValue()}))

const {App, closeApp, signIn, useBackend} = await import('@/state/queries/testing')
const persisted = await import('@/state/persisted')
const {render} = await import('@testing-library/react')
const {queryClient} = await import('@/state/queries/client')
const {RQKEY} = await import('@/state/messages/queries/network-convo')
const {hasLeft, markLeft} = await import('@/state/messages/queries/left')
const {useAgent} = await import('@/state/session')
const {NetworkConvoProvider, useNetworkConvo} = await import('./provider')

const {amina} = sandbox.accounts
const calls = callsTo(sandbox)

afterEach(() => {
  isFocused.set(true)
  sandbox.faults.clear()
  closeApp()
})
afterAll(() => sandbox.close())

/** Most of it is here at once. On a busy machine everything takes its time. */
const until = (check: () => unknown, timeout = 25_000) =>
  vi.waitFor(
    () => {
      if (!check()) throw new Error('Not yet')
    },
    {timeout, interval: 20},
  )

const pass = (time: number) => new Promise(resolve => setTimeout(resolve, time))

async function leaWrites() {
  const {accessJwt: token} = await calls.signIn('lea')
  const headers = {'atproto-proxy': `${CHAT_DID}#zudi_chat`}
  const ask = (method: string, body?: object) =>
    calls.xrpc(`chat.zudi.convo.${method}`, {token, on: 'ZUDI_SERVICE', headers, body})
  const {convo} = await ask(`getConvoForMembers?members=${amina.did}`)
  const say = (text: string) => ask('sendMessage', {convoId: convo.id, message: {text}})
  return {convoId: convo.id as string, say}
}

const asked = (method: string) =>
  sandbox.requests.filter(({path}) => path.endsWith(`chat.zudi.convo.${method}`)).length

let now: ReturnType<typeof useNetworkConvo> | undefined

function Page() {
  now = useNetworkConvo()
  return null
}

function Screen({convoId}: {convoId: string}) {
  useBackend()
  const {did} = useAgent()
  return did ? (
    <NetworkConvoProvider convoId={convoId}>
      <Page />
    </NetworkConvoProvider>
  ) : null
}

async function open(convoId: string) {
  await persisted.init()
  await persisted.write('session', {accounts: []})
  render(
    <App>
      <Screen convoId={convoId} />
    </App>,
  )
  await signIn(amina)
  await until(() => now?.status === 'ready')
}

const has = (text: string) =>
  now?.items.some(item => item.type === 'message' && item.message.text === text)

test('an open conversation follows what is written elsewhere, and is read as it comes', async () => {
  const {convoId, say} = await leaWrites()
  await say('Tu es là ?')
  await open(convoId)
  await until(() => asked('updateRead') >= 1)
  // Where the own chat serves, nobody asks for messages, and nobody follows the log.
  expect(asked('getLog')).toBe(0)

  await act(async () => now?.fetchMessageHistory?.())
  await until(() => has('Tu es là ?'))
  await say('Je suis au port.')
  await until(() => has('Je suis au port.'))
  const unread = () => queryClient.getQueryData<{unreadCount: number}>(RQKEY(convoId))?.unreadCount
  await until(() => asked('updateRead') > 1 && unread() === 0)
  await act(async () => isInSight.set(false))
  const read = asked('updateRead')
  await say('Sous la feuille')
  await until(() => has('Sous la feuille'))
  expect(asked('updateRead')).toBe(read)
  await act(async () => isInSight.set(true))
  await until(() => asked('updateRead') > read)

  // Whoever leaves it hears of the last things at once, and then hardly ever.
  await act(async () => isFocused.set(false))
  await pass(300)
  const before = asked('getLog')
  await say('Et toi ?')
  await pass(4500)
  expect(asked('getLog')).toBe(before)

  sandbox.faults.next('chat.zudi.convo.getLog', {status: 503, times: 99})
  await act(async () => isFocused.set(true))
  await until(() => now?.items.at(-1)?.type === 'error')
  sandbox.faults.clear()
  // It comes back by itself: no other request has to go out for that.
  await until(() => has('Et toi ?') && now?.items.at(-1)?.type === 'message')
}, 60_000)

test('whoever writes in a chat that they had deleted has it back among the others', async () => {
  const {convoId} = await leaWrites()
  await open(convoId)
  markLeft(convoId, 'rev')
  act(() => now?.sendMessage?.({text: 'Encore moi'}))
  await until(() => !hasLeft(convoId))
})
