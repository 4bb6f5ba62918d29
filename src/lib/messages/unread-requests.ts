import type {ConvoView} from '@/atproto/lexicon/chat'
import {isDeletedAccount} from '@/lib/strings/handles'

type Asked = Pick<ConvoView, 'unreadCount'> & {members: readonly {handle: string}[]}

/** Whether something new waits from somebody who is still there. */
export const hasUnread = (requests: readonly Asked[]): boolean =>
  requests.some(({unreadCount, members}) => unreadCount > 0 && !members.some(isDeletedAccount))
