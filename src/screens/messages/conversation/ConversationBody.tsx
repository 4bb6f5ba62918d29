/*
 * Opens a conversation between two by an id of either chat service. An id with a cached entry, or
 * one that has the form of an own id, goes to OwnConversation, and the rest go to
 * NetworkConversation. Both give Talk the other member and a function that wraps the message list
 * in its service, or puts a loader or an error in its place. Talk draws the head outside that
 * function, so the head doesn't wait for the members. On the network's path ChatRouter makes the
 * final choice of service, once the recipients are known.
 */
import {useLingui} from '@lingui/react/macro'
import {useNavigation} from '@react-navigation/native'
import {useQueryClient} from '@tanstack/react-query'
import {useEffect, useRef, useState} from 'react'
import {View} from 'react-native'
import {createStore} from '@/base/store'
import {atoms as a} from '@/components/theme'
import type {MirvakConversation} from '@/lib/messages/api/types'
import {isOwnConvoId} from '@/lib/messages/choice'
import {createSanitizedDisplayName} from '@/lib/strings/display-names'
import {useAppState} from '@/platform/app-state'
import {NetworkConvoProvider, useNetworkConvo} from '@/state/messages/network/provider'
import {useOwnConversationsPart} from '@/state/messages/own/conversations'
import {MirvakConvoProvider} from '@/state/messages/own/provider'
import {useOwnConversationQuery} from '@/state/messages/queries/own-convo'
import {useMarkConvoRead} from '@/state/messages/queries/read'
import {useSession} from '@/state/session'
import {giveWay} from '@/state/shell/navigation/go-back'
import {useIsInFront} from '@/state/shell/navigation/in-front'
import type {ScreenNavigation} from '@/state/shell/navigation/params'
import {ChatHeadPlain} from '../head/HeadFrame'
import {useConversationSurface} from '../head/surface'
import {AcceptOverrideProvider} from '../list/accept-override'
import {MessagesList, type MessagesListHandle} from '../list/MessagesList'
import type {Member} from '../message/context'
import {ConversationSearch} from '../search/ConversationSearch'
import {UnderSearch} from '../search/under'
import {ChatRouter, Failed, Waiting} from './ChatRouter'
import {useOther} from './useOther'

/** What an opener of an own conversation may have left of it. */
interface Opened {
  /**
   * May differ from the id in the cache key, which can be the network's.
   */
  mirvakConvoId: string
  members: Member[]
}

/** A conversation between two, by its id on either chat service. */
export function ConversationBody({convoId}: {convoId: string}) {
  const queryClient = useQueryClient()
  // An entry leaves the cache after a while, and the page is still there.
  const [opened] = useState(() => queryClient.getQueryData<Opened>(['mirvak-only-convo', convoId]))
  if (opened || isOwnConvoId(convoId)) {
    // Opened as n1 with an entry that names m1, the page runs on m1 and keeps n1 as mirrored. When
    // both ids are the same, mirrored is null and the network's id is looked for later, in the
    // loaded data or in the list.
    const id = opened?.mirvakConvoId ?? convoId
    return (
      <OwnConversation convoId={id} opened={opened} mirrored={id === convoId ? null : convoId} />
    )
  }
  return (
    <NetworkConvoProvider convoId={convoId}>
      <NetworkConversation convoId={convoId} />
    </NetworkConvoProvider>
  )
}

interface TalkProps {
  convoId: string
  isMirvak: boolean
  other: Member | undefined
  /** There is nobody to name in the head. */
  hasFailed: boolean
  /** Puts the service that serves the conversation around its messages. */
  children: (messages: React.ReactNode) => React.ReactNode
}

/** The head stands from the start on, whatever is still to be found out about the rest. */
function Talk({convoId, isMirvak, other, hasFailed, children}: TalkProps) {
  const {t} = useLingui()
  // May be absent: ChatChrome, for one, provides a surface on native alone. Then no head is drawn
  // here, except the plain one after a failure.
  const {renderHead} = useConversationSurface()
  const {profile, moderation, blocked} = useOther(other)
  // Made once and shared by the list and the search. As a store it can change without a render of
  // Talk.
  const [hasScrolled] = useState(() => createStore(false))
  const [hasAcceptOverride, setAcceptOverride] = useState(false)
  // Set by the search itself. While it is open, the list is hidden from screen readers and the
  // head learns of it through UnderSearch.
  const [isSearching, setSearching] = useState(false)
  const list = useRef<MessagesListHandle>(null)
  return (
    <View style={a.flex_1}>
      <AcceptOverrideProvider value={{hasAcceptOverride, setAcceptOverride}}>
        {children(
          <>
            <View aria-hidden={isSearching} style={a.flex_1}>
              <MessagesList
                ref={list}
                hasScrolled={hasScrolled}
                blocked={blocked}
                isGroupChat={false}
              />
            </View>
            <ConversationSearch list={list} hasScrolled={hasScrolled} onOpen={setSearching} />
          </>,
        )}
      </AcceptOverrideProvider>
      <UnderSearch value={isSearching}>
        {hasFailed ? (
          <ChatHeadPlain title={t`Chat`} />
        ) : (
          renderHead?.({profile, moderation, convoId, isMirvak})
        )}
      </UnderSearch>
    </View>
  )
}

function NetworkConversation({convoId}: {convoId: string}) {
  const {recipients, error} = useNetworkConvo()
  const other = recipients?.[0]
  // An error counts as a failure only while there are no recipients. One that comes later leaves
  // the head as it is.
  return (
    <Talk convoId={convoId} isMirvak={false} other={other} hasFailed={!recipients && !!error}>
      {messages => {
        // Asked before the error, so that a later error doesn't unmount a chat that is already
        // open, along with what it holds.
        if (recipients) {
          return (
            <ChatRouter
              rizazadConvoId={convoId}
              otherMemberDids={recipients.map(({did}) => did)}
              otherUserName={other ? createSanitizedDisplayName(other) : ''}
            >
              {messages}
            </ChatRouter>
          )
        }
        return error ? (
          <Failed about={convoId} error={error.exception} onRetry={error.retry} />
        ) : (
          <Waiting />
        )
      }}
    </Talk>
  )
}

interface OwnProps {
  convoId: string
  opened: Opened | undefined
  /** The network's conversation by which it was opened. */
  mirrored: string | null
}

/** One that the network's chat doesn't know, or isn't asked about. */
function OwnConversation({convoId, opened, mirrored}: OwnProps) {
  const userDid = useSession().currentAccount?.did ?? ''
  const navigation = useNavigation<ScreenNavigation>()
  // With an opened entry the flag is false, and the members come from that entry.
  const {data, error, refetch} = useOwnConversationQuery(convoId, !opened)
  useReadMirrored(convoId, mirrored ?? data?.rizazadConvoId)
  const isGroup = (data as MirvakConversation | undefined)?.type === 'group'
  // Whether it is a group is known only from the loaded data, so the move to the group's page has
  // to wait for it. It runs in an effect because a render must not navigate.
  useEffect(() => {
    if (isGroup) giveWay(navigation, 'GroupConversation', {conversation: convoId})
  }, [isGroup])
  const members = opened?.members ?? data?.members
  // Undefined until the members are known, and also when the user is the only member.
  const other = members?.find(({did}) => did !== userDid)
  return (
    <Talk convoId={convoId} isMirvak other={other} hasFailed={!members && !!error}>
      {messages => {
        // A group stays on the loader until its own page takes over, so its messages are never
        // mounted here as a talk between two. An error shows only while this branch holds; once
        // the members are there, it is passed over.
        if (!members || isGroup) {
          return error ? (
            <Failed about={convoId} error={error} onRetry={() => void refetch()} />
          ) : (
            <Waiting />
          )
        }
        return (
          <MirvakConvoProvider
            convoId={convoId}
            userDid={userDid}
            memberDids={members.map(({did}) => did)}
          >
            {messages}
          </MirvakConvoProvider>
        )
      }}
    </Talk>
  )
}

/** The own chat alone is asked here: what is read counts as read where it came from, too. */
function useReadMirrored(convoId: string, known: string | null | undefined) {
  // Picks out just the two values that matter here, and null when no network conversation is
  // known. The id from the caller goes before the one in the list, but the newest message can come
  // from the list alone.
  const listed = useOwnConversationsPart(all => {
    const own = all.find(({id}) => id === convoId)
    const origin = known ?? own?.rizazadConvoId
    return origin ? {origin, newest: own?.lastMessage?.id} : null
  })
  const mirrored = known ?? listed?.origin
  const isShown = useIsInFront()
  // Both are needed: a page that is covered by another, or an app in the background, must not mark
  // anything as read.
  const isInFront = useAppState() === 'active' && isShown
  const markConvoRead = useMarkConvoRead()
  // The newest message's id isn't used inside, but has to stay among the dependencies: when it
  // changes from a to b on an open page, the network's conversation is marked as read again.
  // Coming back to the front does the same.
  useEffect(() => {
    if (mirrored && isInFront) void markConvoRead(mirrored)
  }, [mirrored, isInFront, listed?.newest])
}
