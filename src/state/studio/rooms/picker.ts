import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'

const picker = createStore(false)
/** Opens the list of stores, of which the user chooses the one to work in. */
export const openSpineStores = () => picker.set(true)
export const closeSpineStores = () => picker.set(false)
export const useSpineStoresOpen = () => picker.useValue()
registerAccountReset('stores picker', closeSpineStores)
