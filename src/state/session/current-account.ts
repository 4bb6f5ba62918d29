import {createStore} from '@/base/store'
import type {SessionAccount} from '@/state/persisted'

/** The account in use, for code that runs outside the session's provider. Only the session sets it. */
export const currentAccount = createStore<SessionAccount | undefined>(undefined)
