/*
 * Checks what a chat tells somebody who listens instead of looking: the labels of bubbles and
 * inbox rows, and what is announced as messages arrive. Components are rendered inside a small
 * made-up chat between "me" and Youssef. Announcements are read from `preview.announced`, a shared
 * list that is emptied before each test. `isFocused` is shared as well and decides whether the
 * screen counts as being in front.
 */
import {i18n} from '@lingui/core'
import {I18nProvider} from '@lingui/react'
import {cleanup, render, screen} from '@testing-library/react'
import type {ReactNode} from 'react'
import {afterEach, beforeEach, expect, test, vi} from 'vitest'
import type {ConvoItem} from '@/lib/messages/items'
import {preview} from '@/platform/preview'

/**
 * Read by the mock at each call, so a test can change it between two renders.
 */
let isFocused = true
// The rest of the module stays real; only the focus is replaced.
vi.mock('@react-navigation/native', async load => ({
  ...(await load<object>()),
  useIsFocused: () => isFocused,
}))
vi.mock('expo-image', () => ({Image: () => null}))
vi.mock('./embeds/MessageEmbeds', () => ({MessageEmbeds: () => null}))

/**
 * Loaded once the mocks above are in place, so these components get the replaced focus, images and
 * embeds.
 */
const {ChatRow} = await import('./inbox/ChatRow')
const {Arrivals} = await import('./list/Arrivals')
const {ActionsWrapper} = await import('./message/ActionsWrapper')
const {MessageChatProvider} = await import('./message/context')
const {MessageItem} = await import('./message/MessageItem')

// With an empty catalogue Lingui falls back to the words in the source, which is what the tests
// look for.
i18n.loadAndActivate({locale: 'en', messages: {}})
beforeEach(() => {
  isFocused = true
  // Emptied in place, as others hold the same array; a new one would not be seen by them.
  preview.announced.length = 0
})
afterEach(cleanup)

const nothing = () => {}
const chat = {
  backend: 'own' as const,
  userDid: 'me',
  members: [{did: 'y', handle: 'y.test', displayName: 'Youssef'}],
  onReact: nothing,
  onEdit: nothing,
  onDelete: nothing,
  onReport: nothing,
}
/**
 * `more` comes last and so overrides the common chat, as the test of a blocked person does with
 * `isUnheard`.
 */
const within = (content: ReactNode, more?: object) => (
  <I18nProvider i18n={i18n}>
    <MessageChatProvider value={{...chat, ...more}}>{content}</MessageChatProvider>
  </I18nProvider>
)

type Said = Extract<ConvoItem, {type: 'message'}>
/**
 * One id serves as key, id and revision, and the time is the same for all of them. Which message
 * is newer can thus be told only by its place in the list. `_mirvak` is left out altogether when
 * `more` is not given.
 */
const say = (id: string, did: string, text: string, more?: object) => {
  const message = {id, rev: id, text, sender: {did}, sentAt: '2026-01-01T10:00:00Z'}
  const own = more && {_mirvak: more}
  const alone = {prevMessage: null, nextMessage: null}
  return {type: 'message', key: id, message: {...message, ...own}, ...alone} as Said
}

// In the second case both marks are set, and "Forwarded" is heard before "Edited". The third has
// no text, so the kind of its embed takes that place.
test.each([
  ['y', 'Mint?', undefined, 'Youssef: Mint?'],
  ['me', 'Yes', {isEdited: true, isForwarded: true}, 'You: Yes, Forwarded, Edited'],
  ['y', '', {originalEmbed: {type: 'voice'}}, 'Youssef: Voice message'],
])('a bubble of "%s" tells whose it is', (did, text, more, name) => {
  const {message} = say('1', did, text, more)
  const isFromSelf = did === 'me'
  render(
    within(
      <ActionsWrapper
        message={message}
        isFromSelf={isFromSelf}
        onReply={nothing}
        onForward={nothing}
      >
        {text}
      </ActionsWrapper>,
    ),
  )
  screen.getByRole('group', {name})
})

test('what others say is heard as it comes, and nothing that was said before', () => {
  const {rerender} = render(within(<Arrivals items={[]} />))
  let items: ConvoItem[] = []
  const show = (...next: ConvoItem[]) => {
    items = next
    rerender(within(<Arrivals items={items} />))
    // Taking the entries out as they are returned leaves each check with the announcements of its
    // own render only.
    return preview.announced.splice(0)
  }
  const old = say('0', 'y', 'Old')
  const first = say('1', 'y', 'Hello')
  const mine = say('2', 'me', 'Hi')
  // The first messages to fill an empty list are what the chat opened with, not news.
  expect(show(first)).toEqual([])
  // An older message put in front of the last one is history being loaded, and stays silent.
  expect(show(old, first)).toEqual([])
  expect(show(...items, mine)).toEqual([])
  // Two come at once, and only the one from the other person is spoken.
  expect(show(...items, say('3', 'y', 'Mint?'), say('4', 'me', 'Yes'))).toEqual(['Youssef: Mint?'])
  const event = {originalEmbed: {type: 'system'}}
  // A system event is silent although its sender is not the reader.
  expect(show(...items, say('5', 'y', '', event))).toEqual([])
  // One's own last words are deleted: what stood before them is no news.
  expect(show(old, first)).toEqual([])
  // A plain variable causes no render; it takes effect with the next `show`. Message 6 comes while
  // the screen is out of focus and is not made up for later: after the return only 7 is heard.
  isFocused = false
  expect(show(...items, say('6', 'y', 'Are you there?'))).toEqual([])
  isFocused = true
  expect(show(...items, say('7', 'y', 'Well?'))).toEqual(['Youssef: Well?'])
})

test('of somebody whom the reader blocks, a group shows and says one line', () => {
  const item = say('1', 'y', 'You fool')
  // The reader's own answer quotes the blocked words, so they could leak through the quote as well
  // as through the message itself.
  const answer = say('2', 'me', 'Stop', {replyTo: {id: '1', text: 'You fool', senderDid: 'y'}})
  const row = {onReply: nothing, onForward: nothing, onScrollToMessage: nothing}
  const rows = (items: Said[]) =>
    within(
      <>
        <Arrivals items={items} />
        {items.map(one => (
          <MessageItem key={one.key} item={one} isHighlighted={false} isGroupChat {...row} />
        ))}
      </>,
      {isUnheard: (did: string) => did === 'y'},
    )
  // Starts with one message, since what fills an empty list is not announced; only then do the
  // other two count as arrivals.
  const {container, rerender} = render(rows([say('0', 'me', 'Hi')]))
  rerender(rows([say('0', 'me', 'Hi'), item, answer]))
  expect(preview.announced).toEqual(['From somebody you blocked'])
  expect(screen.getAllByText('From somebody you blocked')).toHaveLength(2)
  // Looks through the whole text, and so covers both the blocked message and its quote in the
  // answer.
  expect(container.textContent).not.toContain('fool')
})

test('a chat is read with all that its row shows', () => {
  // `more` stands after `preview`, so a preview given there replaces the default one whole.
  const row = (more: object) => (
    <I18nProvider i18n={i18n}>
      <ChatRow to="/" title="Youssef" face={null} preview={{text: 'And the cousin.'}} {...more} />
    </I18nProvider>
  )
  const {rerender} = render(row({isUnread: true, isMuted: true, isPinned: true}))
  screen.getByRole('link', {name: 'Youssef, unread, And the cousin., Muted, Pinned'})
  // Five and a half minutes read as 5m, which leaves the test half a minute to run before it would
  // turn to 6m.
  const at = new Date(Date.now() - 5.5 * 60_000).toISOString()
  // `text` gets only the first part, so the full sentence in the label shows that it was put
  // together from `parts`. The dot in the pattern below lets any one character stand between "5m"
  // and "ago".
  const parts = ['You: the ', 'jeep', ' is here']
  rerender(row({preview: {text: parts[0], parts, at}}))
  screen.getByRole('link', {name: /^Youssef, You: the jeep is here, 5m.ago$/})
})
