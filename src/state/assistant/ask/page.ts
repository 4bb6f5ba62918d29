import type {ReactNode} from 'react'
import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'

/** Whether the assistant's page is open. */
const active = createStore(false)
export const useIsVornActive = () => active.useValue()
export const useSetIsVornActive = () => active.set

/** The conversation that waits to open in it. */
const pending = createStore<unknown>(null)
// It may be a function, which the store would call.
const setPending = (conversation: unknown) => pending.set(() => conversation)
export const useVornPendingConversation = () => pending.useValue()
export const useSetVornPendingConversation = () => setPending
registerAccountReset('conversation to open', () => pending.set(null))

/** What it gives stands in stores, which need no provider. */
export const VornPageActiveProvider = ({children}: {children?: ReactNode}) => children
