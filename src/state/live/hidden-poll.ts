import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'

/** The poll that was put away last. It stays away when one leaves the room for a moment. */
export const hiddenPoll = createStore('')
registerAccountReset('hidden poll', () => hiddenPoll.set(''))
