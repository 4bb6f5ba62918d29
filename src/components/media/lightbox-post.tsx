import {createContext, type ReactNode, useContext} from 'react'
import type {PostView} from '@/atproto/lexicon/feed'

const LightboxPost = createContext<PostView | undefined>(undefined)
LightboxPost.displayName = 'LightboxPost'

/** Tells the pictures and the video inside whose post they belong to. */
export const LightboxPostProvider = ({post, children}: {post: PostView; children?: ReactNode}) => (
  <LightboxPost.Provider value={post}>{children}</LightboxPost.Provider>
)

export const useLightboxPost = () => useContext(LightboxPost)
