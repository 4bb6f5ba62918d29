import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import type {AnyProfileView} from '@/atproto/lexicon/actor'
import type {ConvoView} from '@/atproto/lexicon/chat'
import {AgeRestrictedScreen} from '@/components/age/AgeRestrictedScreen'
import {useAgeAssuranceCopy} from '@/components/age/network/copy'
import {useReading} from '@/components/kit/reading'
import * as Layout from '@/components/Layout'
import {List} from '@/components/List/List'
import {ListMaybePlaceholder} from '@/components/List/ListMaybePlaceholder'
import {NextPage} from '@/components/List/NextPage'
import {useStable} from '@/components/List/useStable'
import {ChatListLoadingPlaceholder} from '@/components/placeholders/lists'
import {useBreakpoints} from '@/components/theme'
import {cleanError} from '@/lib/errors/texts'
import {useLeftConvos} from '@/state/queries/messages/left'
import {useListConvosQuery} from '@/state/queries/messages/list'
import {useSession} from '@/state/session'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import {ChatListItem} from '../inbox/ChatListItem'
import {FACE} from '../inbox/ChatRow'
import {AcceptChatButton, RejectMenu} from './buttons'
import {MarkAllReadFAB, MarkAsReadHeaderButton} from './mark-all-read'
import {hasUnread} from './unread'
import {useRefreshOnFocus} from './useRefreshOnFocus'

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
      <Layout.Header.Outer>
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

function RequestList({listConvosQuery: query, conversations, hasUnreadConvos}: ListProps) {
  const {t} = useLingui()
  const {gtTablet} = useBreakpoints()
  const bottom = useBottomBarOffset(96)
  const [isRefreshing, setRefreshing] = useState(false)
  const {isPending, error, refetch, hasNextPage, isFetchingNextPage, fetchNextPage} = query
  useRefreshOnFocus(useStable(() => void refetch()))
  if (isPending) return <ChatListLoadingPlaceholder />
  return (
    <>
      <List
        data={conversations}
        keyExtractor={({id}) => id}
        renderItem={({item}) => <RequestListItem convo={item} />}
        contentContainerStyle={{paddingBottom: bottom}}
        refreshing={isRefreshing}
        onRefresh={async () => {
          setRefreshing(true)
          await refetch()
          setRefreshing(false)
        }}
        onEndReachedThreshold={2}
        onEndReached={() => {
          if (hasNextPage && !isFetchingNextPage && !error) void fetchNextPage()
        }}
        ListEmptyComponent={
          <ListMaybePlaceholder
            isError={!!error}
            errorMessage={error ? cleanError(error) : undefined}
            emptyMessage={t`Nobody is waiting for an answer.`}
            onRetry={() => void refetch()}
          />
        }
        ListFooterComponent={conversations.length ? <NextPage query={query} /> : null}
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
        <AcceptChatButton convo={convo} />
        <RejectMenu convo={convo} profile={other as AnyProfileView} showDeleteConvo />
      </View>
    </ChatListItem>
  )
}

const styles = {answers: {gap: 8, paddingBottom: 12, paddingHorizontal: 16}}
