import {useLingui} from '@lingui/react/macro'
import {useQueryClient} from '@tanstack/react-query'
import {memo} from 'react'
import type {MirvakConversation} from '@/lib/messages/api/types'
import {chatPreview} from '@/lib/messages/preview'
import {useAnalytics} from '@/state/analytics/analytics'
import {prefetchOwnConversation} from '@/state/messages/own/prefetch'
import {useIsBlocked} from '@/state/people/queries/my-accounts/avoided'
import {useSession} from '@/state/session'
import {ChatRow, GroupFace} from './ChatRow'
import {ConvoMenu} from './ConvoMenu'
import {useLateMenu} from './late-menu'
import {SwipeableChat} from './SwipeableChat'

/** The row of a group. */
export const GroupChatListItem = memo(function GroupChatListItem({
  mirvakConvo: own,
}: {
  mirvakConvo: MirvakConversation
}) {
  const {t, i18n} = useLingui()
  const {metric} = useAnalytics()
  const queryClient = useQueryClient()
  const did = useSession().currentAccount?.did ?? ''
  const isBlocked = useIsBlocked()
  const menu = useLateMenu()
  const title = own.name || t`Group`
  return (
    <SwipeableChat own={own}>
      <ChatRow
        testID={`group-${own.id}`}
        to={`/group-messages/${own.id}`}
        title={title}
        hint={t`Opens the group ${title}`}
        face={<GroupFace avatar={own.avatarUrl} />}
        preview={chatPreview(i18n, {own}, {did, isBlocked})}
        isUnread={(own.unreadCount ?? 0) > 0}
        isMuted={own.isMuted}
        isPinned={own.isPinned}
        onPress={() => {
          void prefetchOwnConversation(queryClient, own.id)
          metric('chat:open', {logContext: 'ChatsList'})
        }}
        onLongPress={menu.open}
        menu={<ConvoMenu menu={menu} own={own} />}
      />
    </SwipeableChat>
  )
})
