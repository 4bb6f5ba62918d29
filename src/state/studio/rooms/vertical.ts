import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'

const vertical = createStore<string | null>(null)

/** What the account's business is, in the backend's words, once a screen has loaded it. */
export const getKnownVertical = vertical.get
/** For what is no view; the app's own road is `useKnownVertical`. */
export const subscribeVertical = vertical.subscribe
export const useKnownVertical = () => vertical.useValue()
export const setKnownVertical = (value: string | null) => vertical.set(value)

registerAccountReset('known vertical', () => setKnownVertical(null))
