/*
 * Shows one group's conversation behind the age check and loads the group before anything that
 * needs it. The conversation id comes in by the route, the query yields the group, and the two
 * providers around the inner view are built from it, so the message list and the search can count
 * on its members. Until then a waiting view, or an error with a retry, stands in. The list and the
 * search work together through a ref, a scroll store and one list of people, all made in the inner
 * view.
 */
import {useLingui} from '@lingui/react/macro'
import {useRef, useState} from 'react'
import {View} from 'react-native'
import {createStore} from '@/base/store'
import {AgeRestrictedScreen} from '@/components/age/AgeRestrictedScreen'
import {useAgeAssuranceCopy} from '@/components/age/network/copy'
import * as Layout from '@/components/Layout'
import {atoms as a, useTheme} from '@/components/theme'
import {IS_NATIVE} from '@/env'
import type {MirvakConversation} from '@/lib/messages/api/types'
import {enforceLen} from '@/lib/strings/text'
import {useEnableKeyboardControllerScreen} from '@/platform/keyboard/controller'
import {buildGroupChatStubConvoState} from '@/state/messages/groups/stub'
import {NetworkConvoStateProvider} from '@/state/messages/network/provider'
import {MirvakConvoProvider} from '@/state/messages/own/provider'
import {useGroupQuery} from '@/state/messages/queries/group'
import {useSession} from '@/state/session'
import {useMinimalShell} from '@/state/shell/minimal-mode'
import type {ScreenProps} from '@/state/shell/navigation/params'
import {ChatChrome} from '../conversation/ChatChrome'
import {Waiting} from '../conversation/ChatRouter'
import {useOnScreen} from '../conversation/MessagesConversationScreen'
import {GroupChatHead, GroupMessagesListHeader} from '../head/GroupChatHead'
import {ChatHeadLoading, ChatHeadPlain, useChatHeadHeight} from '../head/HeadFrame'
import {MessagesList, type MessagesListHandle} from '../list/MessagesList'
import {ConversationSearch} from '../search/ConversationSearch'
import {UnderSearch} from '../search/under'
import {GroupError} from './GroupError'
import {useEverybody} from './people'

/**
 * Counts for the message field's placeholder alone; the heads get the whole group and so the uncut
 * name.
 */
const LONGEST_NAME = 20

type Props = ScreenProps<'GroupConversation'>

export function GroupConversationScreen({route}: Props) {
  const {t} = useLingui()
  const {chatsInfoText} = useAgeAssuranceCopy()
  const {conversation} = route.params
  // The key ties all state below to one conversation: when the route's id changes, React mounts
  // afresh, so an open search or the scroll store of one group does not carry over to the next.
  return (
    <AgeRestrictedScreen screenTitle={t`Group`} infoText={chatsInfoText}>
      <GroupConversation key={conversation} conversation={conversation} />
    </AgeRestrictedScreen>
  )
}

function GroupConversation({conversation}: Props['route']['params']) {
  const {t} = useLingui()
  const headHeight = useChatHeadHeight()
  const {bg} = useTheme().atoms
  const userDid = useSession().currentAccount?.did ?? ''
  const {group, error, retry} = useGroupQuery(conversation)
  useEnableKeyboardControllerScreen(true)
  useMinimalShell()
  useOnScreen(conversation)
  // The group is asked for before the error, so a failed refetch leaves the conversation up as
  // long as the query still hands out the group. The error's padding by the head's height keeps it
  // clear of the head.
  return (
    <Layout.Screen
      testID="groupConvoScreen"
      noInsetTop={IS_NATIVE}
      style={[bg, a.flex_1, {minHeight: 0}]}
    >
      {group ? (
        <MirvakConvoProvider
          convoId={conversation}
          userDid={userDid}
          memberDids={group.members.map(({did}) => did)}
        >
          <NetworkConvoStateProvider
            state={buildGroupChatStubConvoState(conversation, userDid, group)}
          >
            <GroupConversationInner groupConvo={group} />
          </NetworkConvoStateProvider>
        </MirvakConvoProvider>
      ) : (
        <View style={a.flex_1}>
          {error ? (
            <View style={[a.flex_1, {paddingTop: headHeight}]}>
              <GroupError error={error} onRetry={retry} />
            </View>
          ) : (
            <Waiting />
          )}
          {error ? <ChatHeadPlain title={t`Group`} /> : <ChatHeadLoading />}
        </View>
      )}
    </Layout.Screen>
  )
}

export function GroupConversationInner({groupConvo}: {groupConvo: MirvakConversation}) {
  const {t} = useLingui()
  // The initializer function makes the store once per mount; called straight in the render,
  // createStore would run each time. The list and the search get this same store.
  const [hasScrolled] = useState(() => createStore(false))
  const [isSearching, setSearching] = useState(false)
  const list = useRef<MessagesListHandle>(null)
  // On one line: the field grows with its placeholder.
  const name = enforceLen(groupConvo.name, LONGEST_NAME, true)
  const everybody = useEverybody(groupConvo.members)
  // Away from native the head comes before the messages in the layout; on native it comes after
  // them. While a search is open the list is hidden from screen readers, but it stays mounted, so
  // the search can still reach it by the ref.
  return (
    <View style={a.flex_1}>
      {!IS_NATIVE && <GroupMessagesListHeader groupConvo={groupConvo} />}
      <ChatChrome placeholder={name ? t`Message ${name}` : t`Message the group`}>
        <View aria-hidden={isSearching} style={a.flex_1}>
          <MessagesList
            ref={list}
            hasScrolled={hasScrolled}
            blocked={false}
            isGroupChat
            groupMembers={everybody}
          />
        </View>
      </ChatChrome>
      <UnderSearch value={isSearching}>
        {IS_NATIVE && <GroupChatHead groupConvo={groupConvo} />}
      </UnderSearch>
      <ConversationSearch
        list={list}
        hasScrolled={hasScrolled}
        members={everybody}
        onOpen={setSearching}
      />
    </View>
  )
}
