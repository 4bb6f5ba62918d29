import type {QueryKey} from '@tanstack/react-query'
import {createContext, type PropsWithChildren, useContext} from 'react'

/** Where the open thread is cached, for code deep in its screen that changes it. */
export interface PostThreadContextType {
  postThreadQueryKey: QueryKey
  postThreadOtherQueryKey: QueryKey
}

const PostThreadContext = createContext<PostThreadContextType | undefined>(undefined)
PostThreadContext.displayName = 'PostThreadContext'

export const PostThreadContextProvider = ({
  context,
  children,
}: PropsWithChildren<{context?: PostThreadContextType}>) => (
  <PostThreadContext.Provider value={context}>{children}</PostThreadContext.Provider>
)

export const usePostThreadContext = () => useContext(PostThreadContext)
