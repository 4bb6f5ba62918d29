import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {cleanup, fireEvent, render, screen} from '@testing-library/react'
import type {ReactNode} from 'react'
import {afterEach, expect, test, vi} from 'vitest'
import type {MessageView} from '@/atproto/lexicon/chat'
import {groupReactionsByEmoji} from '@/lib/messages/reaction-groups'
import {MessageChatProvider} from '../message/context'
import {TypingIndicator} from '../typing/TypingIndicator'
import EnhancedReactions from './EnhancedReactions'
import {ReactionPickerWithContext, ReactionsSummary} from './summaries'

vi.mock('expo-image', () => ({Image: () => null}))

i18n.loadAndActivate({locale: 'en', messages: {}})
afterEach(cleanup)

const nothing = () => {}
const members = [{did: 'a', handle: 'a.test', displayName: 'Amina'}]
const chat = {
  backend: 'own' as const,
  userDid: 'me',
  members,
  onReact: nothing,
  onEdit: nothing,
  onDelete: nothing,
  onReport: nothing,
}
const show = (content: ReactNode) =>
  render(
    <I18nProvider i18n={i18n}>
      <MessageChatProvider value={chat}>{content}</MessageChatProvider>
    </I18nProvider>,
  ).container

/** "👍a" is a thumb by a. */
const reactionsOf = (...all: string[]) =>
  all.map(one => {
    const [value, ...did] = [...one]
    return {value, sender: {did: did.join('')}, createdAt: ''}
  })
const reacted = (...all: string[]) => ({reactions: reactionsOf(...all)}) as MessageView

test('the emoji of most people comes first; equal ones keep their order', () => {
  const counts = (...all: string[]) =>
    groupReactionsByEmoji(reactionsOf(...all), members).map(({emoji, count}) => emoji + count)
  expect(counts('👍a', '😂b', '👍c')).toEqual(['👍2', '😂1'])
  expect(counts('😂b', '👍a')).toEqual(['😂1', '👍1'])
  expect(groupReactionsByEmoji(undefined, members)).toEqual([])
})

test('a pill of one toggles, a pill of several tells whose they are', () => {
  const press = vi.fn()
  const container = show(
    <EnhancedReactions
      message={reacted('👍a', '😂b', '👍c')}
      convoMembers={members}
      isFromSelf={false}
      onReactionPress={press}
    />,
  )
  expect(container.textContent).toBe('👍2😂')
  fireEvent.click(screen.getByText('👍'))
  expect(press).not.toHaveBeenCalled()
  fireEvent.click(screen.getByText('😂'))
  expect(press).toHaveBeenCalledExactlyOnceWith('😂')
})

test.each([
  [['👍a', '😂a', '🔥a', '🙏a', '👏a', '👍b'], '👍😂🔥+2'],
  [['👍a', '😂a', '🔥a'], '👍😂🔥'],
  [[], ''],
])('%j in short is %s', (all, text) => {
  expect(show(<ReactionsSummary reactions={reactionsOf(...all)} />).textContent).toBe(text)
})

test('an emoji names those who chose it', () => {
  const entry = (emoji: string) => (
    <ReactionPickerWithContext
      message={reacted('👍me', '👍x', '👍a')}
      convoMembers={members}
      emoji={emoji}
      onSelect={nothing}
    />
  )
  expect(show(entry('👍')).textContent).toBe('👍You, Unknown, Amina3')
  expect(show(entry('😂')).textContent).toBe('😂Nobody has used it yet')
})

test.each([
  [[], ''],
  [['Omar'], 'Omar is typing'],
  [['Omar', 'Lina'], 'Omar and Lina are typing'],
  [['Omar', 'Lina', 'Sami'], 'Omar and 2 others are typing'],
  [['Omar', 'Lina', 'Sami', 'Nour', 'Zed'], 'Omar and 4 others are typing'],
])('%j: %s', (names, text) => {
  expect(show(<TypingIndicator typingUserNames={names} />).textContent).toBe(text)
})
