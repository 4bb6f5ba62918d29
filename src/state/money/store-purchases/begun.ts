import {ownerNow} from '@/state/session/current-account'
import {account} from '@/storage'

/**
 * When something was last begun in the app store that may not be credited yet: the phone can end the app over
 * the store's dialog.
 */
const path = () => [ownerNow(), 'storePurchase']

export const begunPurchase = () => account.get(path())
export const noteBegunPurchase = () => account.set(path(), Date.now())
export const forgetBegunPurchase = () => account.remove(path())
