/*
 * Plays an invented conversation between two people through the rows, composer, receipts and inbox
 * pills of the messages screens. Short tuples become message views, and those become rows that
 * know their neighbours; the rows are drawn under one chat provider whose callbacks do nothing.
 * The reply target and the inbox filter are the state kept here. The tuples are turned into rows
 * again at each render, so their times stay relative to now.
 */
import {useState} from 'react'
import {View} from 'react-native'
import type {AnyMessageView, MessageView} from '@/atproto/lexicon/chat'
import {MINUTE} from '@/base/time'
import {atoms as a} from '@/components/theme'
import type {ConvoItem} from '@/lib/messages/items'
import type {ChatFilter} from '@/lib/messages/merge'
import {messageToView, toRizazadMessageView} from '@/lib/messages/view'
import {ChatComposer} from '../messages/composer/ChatComposer'
import {InboxPills} from '../messages/inbox/InboxPills'
import {RenderItem, UnreadDivider} from '../messages/list/rows'
import {MessageChatProvider} from '../messages/message/context'
import {ReadReceipt} from '../messages/message/ReadReceipt'
import {TypingBubble} from '../messages/typing/TypingBubble'
import {Line, Sample, useSay} from './pieces'

/**
 * Goes to the provider as `userDid` as well, so one's own messages must carry exactly this sender.
 */
const ME = 'did:plc:me'
const OMAR = 'did:plc:omar'

/**
 * `minutesAgo` counts back from now: 1500 is 25 hours ago, and the list runs from the oldest to
 * the newest. `more` is spread last over the message, so it may replace a field set before it.
 */
type Said = [did: string, minutesAgo: number, text: string, more?: object]

/** The rows of a conversation, as its page gets them. */
function rowsOf(said: Said[]): ConvoItem[] {
  // Read once, so that the distances between the messages are exact.
  const now = Date.now()
  const views = said.map(([did, ago, text, more], index) =>
    toRizazadMessageView(
      messageToView({
        id: `m${index}`,
        conversationId: 'gallery',
        sender: {did},
        text,
        createdAt: new Date(now - ago * MINUTE).toISOString(),
        ...more,
      }),
    ),
  ) as unknown as AnyMessageView[]
  // A second pass, since a row needs the view after it as well as the one before. The ends get
  // null.
  return views.map((message, index) => {
    const prevMessage = views[index - 1] ?? null
    const nextMessage = views[index + 1] ?? null
    const row = {key: message.id, message: message as MessageView, prevMessage, nextMessage}
    // A text that ends in “…” becomes a failed pending row, here `m6`. Both readings of it need
    // that mark, or the row would depend on the direction.
    return said[index][2].endsWith('…')
      ? {type: 'pending-message', ...row, failed: true, retry: () => {}}
      : {type: 'message', ...row}
  })
}

/** What a conversation is made of, over given messages. */
export function Talk() {
  const say = useSay()
  const [replyingTo, setReplyingTo] = useState<MessageView>()
  // Used as the first message and as the text its reply quotes. The quote points to `m0`, an id
  // made from the position, so a message put before this one would break the tie.
  const question = say('Who left the pot at my door?', 'من ترك القدر عند بابي؟')
  const rows = rowsOf([
    [OMAR, 1500, question],
    [OMAR, 1499, say('It is a good pot. There are lentils in it.', 'القدر جميل، وفيه عدس.')],
    [ME, 1490, say('Not me.', 'لست أنا.'), {replyTo: {id: 'm0', senderDid: OMAR, text: question}}],
    [ME, 1489, say('But keep the lid.', 'لكن احتفظ بالغطاء.'), {isEdited: true}],
    [OMAR, 30, 'Avec plaisir.', {reactions: {'❤️': [ME, OMAR], '😂': [ME]}}],
    [OMAR, 12, '', {deletedAt: new Date().toISOString()}],
    [ME, 1, say('See you on Friday…', 'نلتقي يوم الجمعة…')],
  ])
  const [filter, setFilter] = useState<ChatFilter>('all')
  const nothing = () => {}
  const chat = {
    backend: 'own' as const,
    userDid: ME,
    convoId: 'gallery',
    members: [{did: OMAR, handle: 'omar.test', displayName: say('Omar', 'عمر')}],
    onReact: nothing,
    onEdit: nothing,
    onDelete: nothing,
    onReport: nothing,
  }
  // Only a row of the type `message` may be replied to here; the check also narrows the union.
  const first = rows[0].type === 'message' ? rows[0].message : undefined
  return (
    <MessageChatProvider value={chat}>
      <View style={{marginHorizontal: -16}}>
        {rows.map(row => (
          <RenderItem key={row.key} item={row} />
        ))}
        <UnreadDivider />
        <View style={[a.px_md, a.py_md]}>
          <TypingBubble />
        </View>
        <ChatComposer
          api={{
            convoId: 'gallery',
            maxLength: 60,
            sendDisabled: false,
            setEmbed: nothing,
            // Sends nothing: the first message becomes the reply target until `onClearReply` takes
            // it away.
            onSendMessage: async () => {
              setReplyingTo(first)
              return true
            },
            replyingTo,
            onClearReply: () => setReplyingTo(undefined),
            onSendMedia: nothing,
          }}
        />
      </View>
      <Line>
        {(['sending', 'delivered', 'read'] as const).map(status => (
          <Sample key={status} label={status}>
            <ReadReceipt status={status} size="sm" />
          </Sample>
        ))}
      </Line>
      <InboxPills active={filter} onSelect={setFilter} />
    </MessageChatProvider>
  )
}
