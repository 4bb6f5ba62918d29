import {createStore} from '@/base/store'
import {NO_INBOX} from './inbox'

/** What waits in the network's chats. Only the layouts for wide windows ask for it: on a phone it stays empty. */
const chatUnread = createStore(NO_INBOX)
export const useUnreadMessageCount = () => chatUnread.useValue()
