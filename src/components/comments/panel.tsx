/*
 * Holds which post's comments are open in one state at the provider and shares it through two
 * contexts, one for reading and one for changing. Setting a post opens the panel and setting null
 * closes it, so no separate flag has to be kept in step.
 */
import {createContext, type ReactNode, useContext, useState} from 'react'
import type {PostView} from '@/atproto/lexicon/feed'

interface PanelState {
  isOpen: boolean
  post: PostView | null
}

interface PanelControls {
  open: (post: PostView) => void
  close: () => void
}

const CommentsPanelState = createContext<PanelState>({isOpen: false, post: null})
const CommentsPanelControls = createContext<PanelControls>({open() {}, close() {}})

/** Which post's comments are open. Whoever only opens them does not redraw when they do. */
export function CommentsPanelProvider({children}: {children: ReactNode}) {
  const [post, setPost] = useState<PostView | null>(null)
  // Built once by the lazy initialiser, so this context value keeps its identity when the post
  // changes.
  const [controls] = useState<PanelControls>(() => ({open: setPost, close: () => setPost(null)}))
  return (
    <CommentsPanelControls value={controls}>
      <CommentsPanelState value={{isOpen: post !== null, post}}>{children}</CommentsPanelState>
    </CommentsPanelControls>
  )
}

export const useCommentsPanelState = () => useContext(CommentsPanelState)
export const useCommentsPanelControls = () => useContext(CommentsPanelControls)
