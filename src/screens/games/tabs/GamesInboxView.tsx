/*
 * Lists the conversations of the signed-in person, newest first and without the archived ones. The
 * query's answer is filtered and sorted on each draw, and each item's type picks the group row or
 * the single row. When no chat is left to show, the list's empty slot tells a guest, a wait, a
 * failure and a truly empty inbox apart.
 */
import {useLingui} from '@lingui/react/macro'
import {FlatList, StyleSheet, View} from 'react-native'
import {NightGround, PageHead, useHubBottomPad} from '@/components/games/hub/kit'
import {Message_Stroke2_Corner0_Rounded as Message} from '@/components/icons/Message'
import {Error as LoadError} from '@/components/List/Error'
import {Empty} from '@/components/notes/Empty'
import {cleanError} from '@/lib/errors/texts'
import {G, GS} from '@/lib/games/look/hub'
import type {MirvakConversation} from '@/lib/messages/api/types'
import {MirvakOnlyChatListItem} from '@/screens/messages/inbox/ChatListItem'
import {GroupChatListItem} from '@/screens/messages/inbox/GroupChatListItem'
import {useMirvakConversationsQuery} from '@/state/messages/own/conversations'
import {useSession} from '@/state/session'
import {Guest} from '../Guest'
import {CardsLoading} from '../rooms/CardsLoading'

/**
 * The first time that is there wins: the chat's own, then when its last message was sent, then
 * when that was made. A chat with none of them gets an empty string, which sorts below every other
 * text and so puts it last.
 */
const timeOf = ({lastMessageAt, lastMessage}: MirvakConversation) =>
  lastMessageAt ?? lastMessage?.sentAt ?? lastMessage?.createdAt ?? ''

/** With whom one writes on the own chat: the games edition knows no other. */
export function GamesInboxView() {
  const {t} = useLingui()
  const {hasSession} = useSession()
  const {data, error, isPending, refetch} = useMirvakConversationsQuery()
  const paddingBottom = useHubBottomPad()
  // Times are compared as text, which gives the right order only while they all share one format
  // that sorts by date. Both steps make new arrays, so the data held by the query keeps its own
  // order.
  const chats = (data ?? [])
    .filter(({isArchived}) => !isArchived)
    .toSorted((one, other) => (timeOf(one) < timeOf(other) ? 1 : -1))
  // The order of the tests in the empty slot matters: a guest is greeted whatever the query says,
  // and an error is shown only after the wait is over. As long as there are chats to list, an
  // error doesn't replace them.
  return (
    <View style={styles.page}>
      <NightGround />
      <FlatList
        data={chats}
        keyExtractor={({id}) => id}
        renderItem={({item}) =>
          item.type === 'group' ? (
            <GroupChatListItem mirvakConvo={item} />
          ) : (
            <MirvakOnlyChatListItem mirvakConvo={item} />
          )
        }
        contentContainerStyle={{paddingBottom}}
        ListHeaderComponent={<PageHead title={t`Messages`} />}
        ListEmptyComponent={
          !hasSession ? (
            <Guest />
          ) : isPending ? (
            <View style={styles.side}>
              <CardsLoading count={6} />
            </View>
          ) : error ? (
            <LoadError message={cleanError(error)} onRetry={refetch} />
          ) : (
            <Empty page icon={Message} sentence={t`Nobody has written yet`} />
          )
        }
      />
    </View>
  )
}

const styles = StyleSheet.create({
  page: {flex: 1, backgroundColor: G.night},
  side: {paddingHorizontal: GS.side},
})
