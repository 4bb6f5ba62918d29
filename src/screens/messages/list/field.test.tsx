/*
 * Tests the message field against a sandbox server: two tests send a shared post through
 * useComposerApi, and one checks that ConversationFooter keeps its field mounted. The server has
 * to run and its settings be set before the app's modules are loaded, which is why those come
 * through await import and not at the top. Route params and the sendMessage mock are shared by the
 * tests.
 */
import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {cleanup, render, screen} from '@testing-library/react'
import {afterAll, afterEach, expect, test, vi} from 'vitest'
import type {ConvoItem} from '@/lib/messages/items'
import {ConvoStatus, type NetworkConvoState} from '@/state/messages/network/state'
import {startSandbox} from '../../../../sandbox/server'
import type {ChatActions} from './chat-actions'

/**
 * Stands in for the route's params. A test changes embed in place and calls redraw, so that the
 * hook reads the new value.
 */
const params = {embed: ''}
vi.mock('@react-navigation/native', async load => ({
  ...(await load<object>()),
  useRoute: () => ({params}),
  useNavigation: () => ({setParams() {}}),
}))

vi.mock('../requests/ChatStatusInfo', () => ({ChatStatusInfo: () => null}))

/**
 * Port 0 lets the system pick a free one, so that runs side by side don't collide.
 */
const sandbox = await startSandbox({port: 0})
globalThis.__MIRVAK_SETTINGS__ = sandbox.settings

const {closeApp, openApp} = await import('@/state/queries/testing')
const {useAgent} = await import('@/state/session')
const {ConversationFooter} = await import('./ConversationFooter')
const {useComposerApi} = await import('./useComposerApi')

const {amina, youssef} = sandbox.accounts

// Faults are cleared before the app closes, so that none set by one test reaches the next.
afterEach(() => {
  sandbox.faults.clear()
  closeApp()
})
afterAll(() => sandbox.close())

const sendMessage = vi.fn()
const chatActions: ChatActions = {
  backend: 'network',
  items: [],
  isFetchingHistory: false,
  isActive: true,
  sendMessage,
}

test('a post that is shared on a slow network goes out, also when the page is left at once', async () => {
  const app = await openApp(amina, () => {
    const composing = {chatActions, convoId: 'c', setReplyingTo() {}}
    return {agent: useAgent(), api: useComposerApi(composing, () => {})}
  })
  const {data} = await app.now.agent.call('app.zudi.feed.getAuthorFeed', {actor: youssef.did})
  const {uri, cid} = data.feed[0].post
  params.embed = uri
  app.redraw()
  // Holds the request for the post open, which makes sure that the page is gone before the answer
  // comes.
  const held = sandbox.faults.hold('app.zudi.feed.getPosts')
  const sending = app.now.api.onSendMessage('Look')
  await held.arrived
  // Unmounts the page while onSendMessage still waits; the send must finish without it.
  cleanup()
  held.letGo()
  await sending
  const embed = {$type: 'app.zudi.embed.record', record: {uri, cid}}
  // The embed has only the uri and cid of the loaded post. The last argument is the message
  // answered, here none.
  expect(sendMessage).toHaveBeenCalledWith({backend: 'network', text: 'Look', embed}, undefined)
})

test('words go out without a post that can’t be loaded, which stays chosen', async () => {
  const app = await openApp(amina, () => {
    const composing = {chatActions, convoId: 'd', setReplyingTo() {}}
    return useComposerApi(composing, () => {})
  })
  params.embed = `at://${youssef.did}/app.zudi.feed.post/gone`
  app.redraw()
  // Nine failures in a row, so that a repeated request doesn't succeed.
  sandbox.faults.next('app.zudi.feed.getPosts', {status: 500, times: 9})
  expect(await app.now.onSendMessage('Look')).toBe(true)
  // The mock is shared with the test before, so only its last call is looked at.
  expect(sendMessage).toHaveBeenLastCalledWith({backend: 'network', text: 'Look'}, undefined)
  app.redraw()
  // The choice outlasts the failed load, so the post can still be sent later.
  expect(app.now.embedUri).toBe(params.embed)
})

test('the field stays where it is when the first message is sent', () => {
  const convoState = {status: ConvoStatus.Ready} as NetworkConvoState
  const foot = (items: ConvoItem[]) => (
    <I18nProvider i18n={i18n}>
      <ConversationFooter
        convoState={convoState}
        chatActions={{...chatActions, items}}
        hasAcceptOverride={false}
      >
        <input />
      </ConversationFooter>
    </I18nProvider>
  )
  const page = render(foot([]))
  const field = screen.getByRole('textbox')
  // toBe compares the element itself: a field mounted anew would look the same but lose its focus,
  // and with it the keyboard.
  page.rerender(foot([{key: '1'} as ConvoItem]))
  expect(screen.getByRole('textbox')).toBe(field)
})
