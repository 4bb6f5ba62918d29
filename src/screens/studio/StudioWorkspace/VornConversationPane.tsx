/*
 * Shows the home view while there are no messages and no answer is coming, and the message list
 * otherwise. Each message goes into an entering wrapper that is told whether the message is older
 * than a second. The message being streamed gets the store of live words and the steps, and the
 * others get neither. A retry is handed to the last message alone, and only when its failure is
 * marked as one to try again.
 */
import type {Store} from '@/base/store'
import type {VornChatSummary} from '@/lib/assistant/api/conversations'
import {ThreadList} from '@/screens/assistant/ask/thread/ThreadList'
import {useThreadPlace} from '@/screens/assistant/ask/thread/useThreadPlace'
import {type ChatMessage, keyOf, type TurnStep} from '@/state/studio/chat/message'
import {VornHome} from './home/VornHome'
import {Enter} from './messages/Enter'
import {type RenderCards, VornMessage} from './messages/VornMessage'

const AFTER = {user: 14, vorn: 24}
/** Sent or begun just now. */
const isNew = ({ts}: ChatMessage) => !ts || Date.now() - ts < 1000
/**
 * The first letter of the id is the only mark of such a message, so ids made elsewhere must keep
 * to it; a restored message without an id gets one that begins with h.
 */
const isStreamed = ({id}: ChatMessage) => id.startsWith('s')

interface Props {
  msgs: readonly ChatMessage[]
  /** What is done for the answer that is coming. */
  liveSteps: readonly TurnStep[]
  /** Its words so far. */
  words: Store<string>
  busy: boolean
  renderCards: RenderCards
  onSend: (text: string) => void
  onAgain: () => void
  onSelectConversation: (chat: VornChatSummary) => void
}

/** The studio's conversation with the assistant; before it, what could be asked. */
export function VornConversationPane(props: Props) {
  const {msgs, busy, onSend, onSelectConversation} = props
  // Busy counts too: an answer may be under way while the list is still empty, and then the home
  // view must give way.
  if (!msgs.length && !busy)
    return <VornHome onSend={onSend} onSelectConversation={onSelectConversation} />
  return <Messages {...props} />
}

function Messages({msgs, liveSteps, words, busy, renderCards, onAgain}: Props) {
  const place = useThreadPlace(msgs, busy, keyOf)
  const last = msgs.at(-1)
  return (
    <ThreadList
      place={place}
      testID="vornThread"
      data={msgs}
      keyExtractor={keyOf}
      contentContainerStyle={{paddingHorizontal: 16, paddingTop: 16}}
      renderItem={({item}) => {
        // Both halves are needed: busy alone would mark the user's messages as well, and the
        // prefix alone does not tell whether the answer has ended.
        const isStreaming = busy && isStreamed(item)
        return (
          <Enter
            from={14}
            duration={220}
            isOld={!isNew(item)}
            style={{paddingBottom: item.role === 'user' ? AFTER.user : AFTER.vorn}}
          >
            <VornMessage
              message={item}
              renderCards={renderCards}
              isThinking={isStreaming}
              isStreaming={isStreaming}
              live={isStreaming ? words : undefined}
              liveSteps={isStreaming ? liveSteps : undefined}
              again={item === last && item.failed === 'again' ? onAgain : undefined}
            />
          </Enter>
        )
      }}
    />
  )
}
