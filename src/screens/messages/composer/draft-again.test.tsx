/*
 * Renders the whole composer over a kept draft and checks that the field follows when that draft
 * is emptied elsewhere. The parts that don't matter to the field are mocked away, and a fake
 * navigation lets the test decide when the page comes back.
 */
import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {NavigationContext} from '@react-navigation/native'
import {act, render, screen} from '@testing-library/react'
import {expect, test, vi} from 'vitest'
import {keepDraft} from '@/state/messages/drafts'
import type {ComposerApi} from './api'
import {ChatComposer} from './ChatComposer'

vi.mock('expo-image', () => ({Image: () => null}))
vi.mock('./AttachMenu', () => ({AttachMenu: () => null}))
vi.mock('./MessageInputEmbed', () => ({MessageInputEmbed: () => null}))
vi.mock('./StagedPreview', () => ({StagedPreview: () => null}))
vi.mock('../voice/VoiceMessageInput', () => ({VoiceMessageInput: () => null}))
vi.mock('@/state/messages/voice/recording', () => ({useRecordingOf: () => ({})}))
vi.mock('@/state/session', () => ({useSession: () => ({currentAccount: {did: 'did:me'}})}))

const api: ComposerApi = {
  onSendMessage: async () => true,
  sendDisabled: false,
  onClearReply() {},
  setEmbed() {},
  convoId: 'c',
  maxLength: 1000,
}

test('what was sent from the same chat above stands in the field no more', () => {
  // Replaced by the listener that the composer registers. The fake keeps the last one added and
  // ignores the event's name.
  let comeBack = () => {}
  const navigation = {
    addListener(_: string, listener: () => void) {
      comeBack = listener
      return () => {}
    },
  }
  i18n.loadAndActivate({locale: 'en', messages: {}})
  // Has to be kept before render, as the field takes its first text from it.
  keepDraft('did:me', 'c', {text: 'Six bowls'})
  render(
    <I18nProvider i18n={i18n}>
      <NavigationContext value={navigation as never}>
        <ChatComposer api={api} />
      </NavigationContext>
    </I18nProvider>,
  )
  const field = screen.getByTestId<HTMLTextAreaElement>('chatInput')
  expect(field.value).toBe('Six bowls')
  // Stands for the sending from the other page: it empties the draft of the same account and chat
  // behind the mounted composer's back.
  keepDraft('did:me', 'c', {text: ''})
  act(() => comeBack())
  expect(field.value).toBe('')
})
