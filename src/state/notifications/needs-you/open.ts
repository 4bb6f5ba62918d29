import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'

const open = createStore(false)

export const openSpineNeeds = () => open.set(true)
export const closeSpineNeeds = () => open.set(false)
export const useSpineNeedsOpen = () => open.useValue()

registerAccountReset('needs island', closeSpineNeeds)
