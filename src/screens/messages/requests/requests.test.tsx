import {fireEvent, render, screen, waitFor} from '@testing-library/react'
import type {ReactNode} from 'react'
import {afterAll, afterEach, expect, test, vi} from 'vitest'
import {SafeAreaProvider} from '@/platform/safe-area'
import {startSandbox} from '../../../../sandbox/server'

vi.mock('expo-image', () => ({Image: () => null}))
vi.mock('@react-navigation/native', async load => ({
  ...(await load<object>()),
  useFocusEffect() {},
  useIsFocused: () => true,
  useNavigation: () => ({isFocused: () => true, canGoBack: () => true}),
}))
vi.mock('../inbox/ChatListItem', () => ({
  ChatListItem: ({children}: {children: ReactNode}) => children,
}))

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const persisted = await import('@/state/persisted')
const {App, closeApp, signIn, useBackend} = await import('@/state/queries/testing')
const {MessagesInboxScreenInner} = await import('./MessagesInboxScreen')

afterEach(closeApp)
afterAll(() => sandbox.close())

function Requests() {
  useBackend()
  return <MessagesInboxScreenInner />
}

test('a request whose sender is gone can only be deleted', async () => {
  const {did, handle} = sandbox.accounts.amina
  const sender = {did: 'did:plc:gone', handle: 'missing.invalid'}
  const convo = {id: 'gone', rev: '1', muted: false, unreadCount: 0, status: 'request'}
  const body = {convos: [{...convo, members: [{did, handle}, sender]}]}
  sandbox.faults.next('chat.zudi.convo.listConvos', {status: 200, body, times: 99})
  await persisted.init()
  await persisted.write('session', {accounts: []})
  render(
    <App>
      <SafeAreaProvider>
        <Requests />
      </SafeAreaProvider>
    </App>,
  )
  await signIn(sandbox.accounts.amina)
  const remove = await screen.findByTestId('deleteChat', {}, {timeout: 5000})
  expect(screen.queryByTestId('acceptChat')).toBeNull()
  fireEvent.click(remove)
  await waitFor(() => {
    expect(sandbox.requests.some(({path}) => path.endsWith('leaveConvo'))).toBe(true)
  })
})
