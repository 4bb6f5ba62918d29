import {createContext, useContext} from 'react'
import type {ThreadView} from '@/state/posts/queries/thread/types'

const View = createContext<ThreadView>('linear')
View.displayName = 'ThreadView'

/** How the rows of a thread stand below each other. */
export const ThreadViewProvider = View.Provider
export const useThreadView = () => useContext(View)
