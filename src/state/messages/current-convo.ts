import type {ReactNode} from 'react'
import {createStore} from '@/base/store'

const current = createStore<string | undefined>(undefined)

/** The own conversation whose page is in front, by its own id: it may have been opened by the network's. */
export const ownConvoOnScreen = createStore<string | undefined>(undefined)

/** A conversation can go by the id of either chat service. */
export const isConvoOnScreen = (id: string | undefined) =>
  !!id && [current.get(), ownConvoOnScreen.get()].includes(id)

/** The conversation on screen: it counts as read, and nothing announces its messages. */
export const useCurrentConvoId = () => ({
  currentConvoId: current.useValue(),
  setCurrentConvoId: current.set,
})

/** What it gives stands in stores, which need no provider. */
export const CurrentConvoIdProvider = ({children}: {children?: ReactNode}) => children
