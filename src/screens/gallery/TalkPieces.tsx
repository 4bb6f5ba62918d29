/*
 * Draws reaction summaries, reaction pickers, typing indicators and recording levels from fixed
 * data. One message, built when the module loads, feeds each of the reaction samples, while the
 * names come from `say` at render. The provider and the reaction samples get the same member list,
 * and the callbacks do nothing, so a press leaves the data as it was.
 */
import {View} from 'react-native'
import type {MessageView} from '@/atproto/lexicon/chat'
import {ACCENT, atoms as a} from '@/components/theme'
import {generateDefaultWaveform} from '@/lib/messages/waveform'
import {MessageChatProvider} from '../messages/message/context'
import {
  CompactReactionsRow,
  ReactionPickerWithContext,
  ReactionsSummary,
} from '../messages/reactions/summaries'
import {TypingIndicator, TypingIndicatorCompact} from '../messages/typing/TypingIndicator'
import {Levels} from '../messages/voice/Levels'
import {Sample, useSay} from './pieces'

const ME = 'did:plc:me'
const OMAR = 'did:plc:omar'
/**
 * Reacts without being in `convoMembers`, so the samples also meet a did that has no name there.
 */
const NOBODY = 'did:plc:nobody'
/**
 * Who chose what, by emoji. Flattened below to one reaction for each person: 2 + 2 + 1 + 1 + 1
 * makes seven reactions of five kinds. The picker is also given 😮, which nobody here chose.
 */
const REACTED = {'❤️': [ME, OMAR], '😂': [ME, NOBODY], '👏': [OMAR], '🔥': [OMAR], '🙏': [OMAR]}

/**
 * A fixed moment, so the message is the same at each load.
 */
const sentAt = new Date(0).toISOString()
const message: MessageView = {
  id: 'm',
  rev: 'm',
  text: '',
  sentAt,
  sender: {did: OMAR},
  reactions: Object.entries(REACTED).flatMap(([value, dids]) =>
    dids.map(did => ({value, sender: {did}, createdAt: sentAt})),
  ),
}

/** What no page has a place for yet. */
export function TalkPieces() {
  const say = useSay()
  // Both lists need the same people in the same order, as the names are taken by position. They
  // are then shown in groups of one, two and three; the size of a group is its key, so no two
  // groups may be equally long.
  const [omar, lina, sami] = say(['Omar', 'Lina', 'Sami'], ['عمر', 'لينا', 'سامي'])
  const convoMembers = [{did: OMAR, handle: 'omar.test', displayName: omar}]
  const nothing = () => {}
  const chat = {
    backend: 'own' as const,
    userDid: ME,
    members: convoMembers,
    onReact: nothing,
    onEdit: nothing,
    onDelete: nothing,
    onReport: nothing,
  }
  return (
    <MessageChatProvider value={chat}>
      <View style={a.gap_md}>
        <Sample label="Reactions in short">
          <CompactReactionsRow message={message} convoMembers={convoMembers} />
          <ReactionsSummary reactions={message.reactions ?? []} />
        </Sample>
        <Sample label="An emoji with those who chose it">
          {['❤️', '😂', '👏', '😮'].map(emoji => (
            <ReactionPickerWithContext
              key={emoji}
              emoji={emoji}
              message={message}
              convoMembers={convoMembers}
              onSelect={nothing}
            />
          ))}
        </Sample>
        <Sample label="Typing">
          <TypingIndicatorCompact />
          {[[omar], [omar, lina], [omar, lina, sami]].map(names => (
            <TypingIndicator key={names.length} typingUserNames={names} />
          ))}
        </Sample>
        <Sample label="While a voice is recorded">
          <Levels levels={generateDefaultWaveform(50)} color={ACCENT} />
        </Sample>
      </View>
    </MessageChatProvider>
  )
}
