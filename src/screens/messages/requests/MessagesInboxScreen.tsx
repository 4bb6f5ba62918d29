import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import type {AnyProfileView} from '@/atproto/lexicon/actor'
import type {ConvoView} from '@/atproto/lexicon/chat'
import {useStable} from '@/base/useStable'
import {AgeRestrictedScreen} from '@/components/age/AgeRestrictedScreen'
import {useAgeAssuranceCopy} from '@/components/age/network/copy'
import {Inbox_Stroke2_Corner0_Rounded as Inbox} from '@/components/icons/Inbox'
import {useReading} from '@/components/kit/reading'
import * as Layout from '@/components/Layout'
import {PagedList} from '@/components/List/PagedList'
import {ChatListLoadingPlaceholder} from '@/components/placeholders/lists'
import {useBreakpoints} from '@/components/theme'
import {hasUnread} from '@/lib/messages/unread-requests'
import {isDeletedAccount} from '@/lib/strings/handles'
import {useLeftConvos} from '@/state/messages/queries/left'
import {useListConvosQuery} from '@/state/messages/queries/list'
import {useSession} from '@/state/session'
import {useRefreshOnFocus} from '@/state/shell/navigation/useRefreshOnFocus'
import {ChatListItem} from '../inbox/ChatListItem'
import {FACE} from '../inbox/ChatRow'
import {AcceptChatButton, DeleteChatButton, RejectMenu} from './buttons'
import {MarkAllReadFAB, MarkAsReadHeaderButton} from './mark-all-read'

/** Who asks to write to the user. */
export function MessagesInboxScreen() {
  const {t} = useLingui()
  const {chatsInfoText} = useAgeAssuranceCopy()
  return (
    <AgeRestrictedScreen screenTitle={t`Message requests`} infoText={chatsInfoText}>
      <MessagesInboxScreenInner />
    </AgeRestrictedScreen>
  )
}

export function MessagesInboxScreenInner() {
  const {t} = useLingui()
  const {gtTablet} = useBreakpoints()
  const left = useLeftConvos()
  const listConvosQuery = useListConvosQuery({status: 'request'})
  const all = listConvosQuery.data?.pages.flatMap(page => page.convos) ?? []
  // One that was just accepted stands in the list until that is read anew.
  const conversations = all.filter(({id, status}) => !left.includes(id) && status !== 'accepted')
  const hasUnreadConvos = hasUnread(conversations)
  return (
    <Layout.Screen testID="messagesInboxScreen">
      <Layout.Header.Outer noBottomBorder>
        <Layout.Header.BackButton />
        <Layout.Header.Content align={gtTablet ? 'left' : 'platform'}>
          <Layout.Header.TitleText>{t`Message requests`}</Layout.Header.TitleText>
        </Layout.Header.Content>
        {hasUnreadConvos && gtTablet ? <MarkAsReadHeaderButton /> : <Layout.Header.Slot />}
      </Layout.Header.Outer>
      <RequestList
        listConvosQuery={listConvosQuery}
        conversations={conversations}
        hasUnreadConvos={hasUnreadConvos}
      />
    </Layout.Screen>
  )
}

interface ListProps {
  listConvosQuery: ReturnType<typeof useListConvosQuery>
  conversations: ConvoView[]
  hasUnreadConvos: boolean
}

function RequestList({listConvosQuery, conversations, hasUnreadConvos}: ListProps) {
  const {t} = useLingui()
  const {gtTablet} = useBreakpoints()
  useRefreshOnFocus(useStable(() => void listConvosQuery.refetch()))
  return (
    <>
      <PagedList
        items={conversations}
        keyOf={({id}) => id}
        renderItem={({item}) => <RequestListItem convo={item} />}
        loading={<ChatListLoadingPlaceholder />}
        emptyMessage={t`Nobody is waiting for an answer.`}
        emptyIcon={Inbox}
        query={listConvosQuery}
      />
      {hasUnreadConvos && !gtTablet && <MarkAllReadFAB />}
    </>
  )
}

function RequestListItem({convo}: {convo: ConvoView}) {
  const reading = useReading()
  const did = useSession().currentAccount?.did
  const other = convo.members.find(member => member.did !== did)
  if (!other) return null
  return (
    <ChatListItem convo={convo} showMenu={false}>
      <View style={[reading.row, reading.paddingStart(16 + FACE + 12), styles.answers]}>
        {isDeletedAccount(other) ? (
          <DeleteChatButton convo={convo} size="small" />
        ) : (
          <>
            <AcceptChatButton convo={convo} />
            <RejectMenu convo={convo} profile={other as AnyProfileView} showDeleteConvo />
          </>
        )}
      </View>
    </ChatListItem>
  )
}

const styles = {answers: {gap: 8, paddingBottom: 12, paddingHorizontal: 16}}
