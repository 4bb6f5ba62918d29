import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {useQueryClient} from '@tanstack/react-query'
import {Envelope_Open_Stroke2_Corner0_Rounded as Envelope} from '@/components/icons/Envelope'
import {Message_Stroke2_Corner0_Rounded as Message} from '@/components/icons/Message'
import {PersonGroup_Stroke2_Corner2_Rounded as Group} from '@/components/icons/PersonGroup'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {Count} from '@/components/studio-kit/Count'
import {matches} from '@/lib/strings/find'
import {useGetTimeAgo} from '@/lib/strings/time-ago'
import {useTickEveryMinute} from '@/state/device/tick'
import type {InboxData} from '@/state/messages/inbox-island/data'
import {INBOX} from '@/state/messages/inbox-island/inbox'
import type {InboxChat} from '@/state/messages/inbox-island/rows'
import {useTellingHandle} from '@/state/messages/namesakes'
import {openFromIsland} from '@/state/shell/islands/open-from-island'
import {openChatRow} from '../open'
import {Figure, Line} from './Line'
import {AVATAR, ListState, MarkCircle, Page, REST_LINES} from './Page'

export interface PageProps {
  data: InboxData
  /** What somebody looks for. */
  query: string
}

/** The conversations. */
export function InboxPage({data: {chats}, query}: PageProps) {
  const {t} = useLingui()
  const rows = chats.rows.filter(({name, members}) =>
    matches(query, name, ...members.map(member => member.name)),
  )
  const {requests} = chats
  const all = !chats.isPending && (
    <Line
      key="all"
      testID="inboxAllMessages"
      face={<MarkCircle icon={Message} />}
      title={t`All messages`}
      second={t`New message, search, groups`}
      hint={t`Opens the messages`}
      onPress={() => openFromIsland(INBOX, 'Messages')}
    />
  )
  const lines = [
    // The way to a new chat stands first; what somebody looks for comes before it.
    query === '' && all,
    ...rows.map(chat => <ChatLine key={chat.key} chat={chat} />),
    requests > 0 && !query && (
      <Line
        key="requests"
        testID="inboxRequests"
        face={<MarkCircle icon={Envelope} />}
        title={t`Message requests`}
        second={t`${plural(requests, {one: '# person', other: '# people'})}`}
        hint={t`Opens the requests`}
        onPress={() => openFromIsland(INBOX, 'Messages', {filter: 'requests'})}
      />
    ),
    query !== '' && all,
  ].filter(line => line !== false)
  return (
    <Page
      index={0}
      rows={rows}
      rest={
        <>
          <ListState
            {...chats}
            count={rows.length}
            failed={t`Some chats could not be loaded.`}
            empty={query ? t`No chat matches.` : t`The people who write to you appear here.`}
          />
          {lines.slice(0, REST_LINES)}
        </>
      }
      more={lines.slice(REST_LINES)}
    />
  )
}

function ChatLine({chat}: {chat: InboxChat}) {
  const {t} = useLingui()
  const queryClient = useQueryClient()
  const timeAgo = useGetTimeAgo()
  const now = useTickEveryMinute()
  const {name, avatar, group, preview, unread, time, partner} = chat
  const handle = useTellingHandle(partner)
  return (
    <Line
      testID={`inboxChat-${chat.key}`}
      face={
        group && !avatar ? (
          <MarkCircle icon={Group} />
        ) : (
          <UserAvatar size={AVATAR} type={group ? 'list' : 'user'} avatar={avatar} name={name} />
        )
      }
      title={name}
      second={[handle, preview]}
      isNew={unread > 0}
      end={
        <>
          {time > 0 && <Figure>{timeAgo(time, now, {format: 'short'})}</Figure>}
          <Count count={unread} accessibilityLabel={t`${unread} unread`} />
        </>
      }
      hint={t`Opens the chat with ${name}`}
      onPress={() => openChatRow(queryClient, chat)}
    />
  )
}
