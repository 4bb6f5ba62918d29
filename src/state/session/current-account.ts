import {createStore} from '@/base/store'
import type {SessionAccount} from '@/state/persisted'

/** The account in use, for code that runs outside the session's provider. Only the session sets it. */
export const currentAccount = createStore<SessionAccount | undefined>(undefined)

/** Stands for whoever is not signed in, where the phone keeps something for each account. */
export const GUEST = 'pwi'

/** Whose things the phone has in hand just now: an account's, or a guest's. */
export const ownerNow = () => currentAccount.get()?.did ?? GUEST
