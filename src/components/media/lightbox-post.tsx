import {createContext, type ReactNode, useContext} from 'react'
import type {PostView} from '@/atproto/lexicon/feed'

interface Value {
  post: PostView
  /** The post is a row of a feed. */
  inFeed?: boolean
}

const LightboxPost = createContext<Value | undefined>(undefined)
LightboxPost.displayName = 'LightboxPost'

/** Tells the pictures and the video inside whose post they belong to. */
export const LightboxPostProvider = ({post, inFeed, children}: Value & {children?: ReactNode}) => (
  <LightboxPost.Provider value={{post, inFeed}}>{children}</LightboxPost.Provider>
)

export const useLightboxPost = () => useContext(LightboxPost)?.post
export const useIsInFeed = () => useContext(LightboxPost)?.inFeed === true
