import {createStore} from '@/base/store'
import type {SessionAccount} from '@/state/persisted'

/**
 * The account that was in use until its service took its tokens no more. Whoever sets this store back
 * asks for the password: nobody wants to guess why they are suddenly a guest.
 */
export const endedSession = createStore<SessionAccount | undefined>(undefined)
