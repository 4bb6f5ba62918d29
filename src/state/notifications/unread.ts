import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'
import {titleCount} from '@/state/shell/status-bar/title'

const NOTHING = {social: '', own: 0}

/** What waits to be read, as it was last counted: `social` as it is shown ("7", "30+"). */
export const unread = createStore(NOTHING)

unread.subscribe(({social}) => titleCount.set(social))

registerAccountReset('unread notifications', () => unread.set(NOTHING))

/** The unread social notifications as they are shown: "", "7", "30+". */
export const useUnreadNotifications = (): string => unread.useValue(({social}) => social)

/** Those of the own backend, without what the chats count themselves. */
export const useMirvakUnreadCount = (): number => unread.useValue(({own}) => own)
