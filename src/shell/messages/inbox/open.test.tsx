import {i18n} from '@lingui/core'
import {useQueryClient} from '@tanstack/react-query'
import {render, screen, waitFor} from '@testing-library/react'
import {afterAll, afterEach, expect, test, vi} from 'vitest'
import {startSandbox} from '../../../../sandbox/server'

const openScreen = vi.hoisted(() => vi.fn())
vi.mock('@/state/shell/islands/open-from-island', async original => ({
  ...(await original<object>()),
  openFromIsland: openScreen,
}))
vi.mock('@react-navigation/native', async load => ({
  ...(await load<object>()),
  useIsFocused: () => true,
  useNavigation: () => ({isFocused: () => true, addListener: () => () => {}}),
}))
// The backend may leave out which of the network's conversations they are.
vi.mock('@/state/messages/own/conversations', async load => ({
  ...(await load<object>()),
  useMirvakConvoMapping: () => ({mirvakConversations: []}),
}))
vi.mock('@/screens/messages/search/ConversationSearch', () => ({ConversationSearch: () => null}))
vi.mock('@/screens/messages/list/MessagesList', async () => {
  const {useMirvakItems} = await import('@/state/messages/own/provider')
  return {MessagesList: () => <p data-testid="messages">{useMirvakItems()?.length}</p>}
})

const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {mergeConversations} = await import('@/lib/messages/merge')
const {ConversationBody} = await import('@/screens/messages/conversation/ConversationBody')
const {chatRow} = await import('@/state/messages/inbox-island/rows')
const {useMirvakConversationsQuery} = await import('@/state/messages/own/conversations')
const persisted = await import('@/state/persisted')
const {App, closeApp, signIn, useBackend} = await import('@/state/queries/testing')
const {openChatRow} = await import('./open')

afterEach(closeApp)
afterAll(() => sandbox.close())

const {amina} = sandbox.accounts

/** The first of the inbox's rows that both services have, opened without the network's answer. */
function Row() {
  useBackend()
  const queryClient = useQueryClient()
  const own = useMirvakConversationsQuery().data ?? []
  const rows = mergeConversations([], own).map(chat => chatRow(i18n, chat, amina))
  const row = rows.find(({opensAs, convoId}) => opensAs !== convoId)
  if (!row) return null
  openChatRow(queryClient, row)
  return <ConversationBody convoId={row.opensAs} />
}

test('while the network’s chat is down, a row of the inbox opens by the own one, and is told as read', async () => {
  sandbox.faults.next(/chat\.zudi\.convo/, {status: 502, times: 999})
  await persisted.init()
  await persisted.write('session', {accounts: []})
  render(
    <App>
      <Row />
    </App>,
  )
  await signIn(amina)
  const messages = await screen.findByTestId('messages', {}, {timeout: 5000})
  await waitFor(() => expect(Number(messages.textContent)).toBeGreaterThan(0))
  const isTold = sandbox.requests.some(({path}) => path.endsWith('chat.zudi.convo.updateRead'))
  expect(isTold).toBe(true)
})
