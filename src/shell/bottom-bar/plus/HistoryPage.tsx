/*
 * Lists the user's conversations with the assistant and opens the one that is pressed. The page
 * shows Waiting until there is a list, then either one ChatRow for each chat or a note that there
 * are none. Each row finds its own icon, age and title.
 */
import {useLingui} from '@lingui/react/macro'
import {Car_Stroke2_Corner2_Rounded as Car} from '@/components/icons/Car'
import {ShoppingBag_Stroke2_Corner0_Rounded as Bag} from '@/components/icons/ShoppingBag'
import {Sparkle_Stroke2_Corner0_Rounded as Sparkle} from '@/components/icons/Sparkle'
import {Ticket_Stroke2_Corner0_Rounded as Ticket} from '@/components/icons/Ticket'
import {SheetNoteText, SheetScroll} from '@/components/MirvakSheet'
import type {VornChatSummary} from '@/lib/assistant/api/conversations'
import {useGetTimeAgo} from '@/lib/strings/time-ago'
import {useVornHistory} from '@/state/assistant/conversations/history'
import {useTickEveryMinute} from '@/state/device/tick'
import {useOpenAssistantChat} from './chats'
import {PlusGroup, PlusHead, PlusListRow} from './kit'
import {Waiting} from './pieces'

/** What a conversation was about, as far as something came of it. */
function chatIcon({action, has_ride}: Pick<VornChatSummary, 'action' | 'has_ride'>) {
  // A ride wins over the action: with has_ride set, a chat whose action is 'buy' still gets the
  // Car. An action not named here, or none, ends at Sparkle.
  if (action === 'ride' || has_ride) return Car
  if (action === 'book') return Ticket
  return action === 'buy' || action === 'order' ? Bag : Sparkle
}

/** The conversations with the assistant. */
export function HistoryPage() {
  const {t} = useLingui()
  // The list is looked at before the error, so a list that is there stays on screen even when an
  // error comes with it.
  const {data: chats, error, refetch} = useVornHistory(true)
  return (
    <SheetScroll>
      <PlusHead title={t`Chats`} />
      {!chats ? (
        <Waiting error={error} retry={() => void refetch()} />
      ) : chats.length ? (
        <PlusGroup>
          {chats.map(chat => (
            <ChatRow key={chat.id} chat={chat} />
          ))}
        </PlusGroup>
      ) : (
        <SheetNoteText>{t`You have not talked with the assistant yet.`}</SheetNoteText>
      )}
    </SheetScroll>
  )
}

function ChatRow({chat}: {chat: VornChatSummary}) {
  const {t} = useLingui()
  const timeAgo = useGetTimeAgo()
  const now = useTickEveryMinute()
  const {open} = useOpenAssistantChat()
  // An empty title falls back too, and the opened chat gets the same words as the row.
  const title = chat.title || t`A conversation`
  return (
    <PlusListRow
      testID={`historyChat-${chat.id}`}
      icon={chatIcon(chat)}
      label={title}
      value={chat.updated_at ? timeAgo(chat.updated_at, now) : undefined}
      hint={t`Opens the conversation`}
      onPress={() => open(chat.id, title)}
    />
  )
}
