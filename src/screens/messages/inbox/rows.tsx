import type {ListItem} from '@/lib/messages/inbox-items'
import {ChatListItem, MirvakOnlyChatListItem} from './ChatListItem'
import {CommerceNavItem} from './CommerceNavItem'
import {GroupChatListItem} from './GroupChatListItem'

/** One row of the list, whatever it leads to. */
export function renderItem({item}: {item: ListItem}) {
  switch (item.type) {
    case 'CONVERSATION':
      return <ChatListItem convo={item.conversation} isMirvak={item.isMirvak} chat={item.chat} />
    case 'MIRVAK_CONVERSATION':
      return <MirvakOnlyChatListItem mirvakConvo={item.mirvakConvo} chat={item.chat} />
    case 'GROUP_CONVERSATION':
      return <GroupChatListItem mirvakConvo={item.mirvakConvo} />
    case 'NAV_LINK':
      return <CommerceNavItem item={item} />
    default:
      return null
  }
}
