/*
 * Holds the post whose comments are open, for all components below one provider. State and
 * controls travel in separate contexts, so a component that only opens or closes the panel isn't
 * redrawn for a new post.
 */
import {createContext, type ReactNode, useContext, useState} from 'react'
import type {PostView} from '@/atproto/lexicon/feed'

interface State {
  isOpen: boolean
  post: PostView | null
}

interface Controls {
  open: (post: PostView) => void
  close: () => void
}

/**
 * Without a provider above, the panel reads as closed and the controls do nothing.
 */
const StateContext = createContext<State>({isOpen: false, post: null})
StateContext.displayName = 'CommentsPanelStateContext'
const ControlsContext = createContext<Controls>({open() {}, close() {}})
ControlsContext.displayName = 'CommentsPanelControlsContext'

/** For a page whose posts share one panel of comments; the app's own is an island. */
export function CommentsPanelProvider({children}: {children: ReactNode}) {
  const [post, setPost] = useState<PostView | null>(null)
  // Built once, so the context value stays the same object.
  const [controls] = useState<Controls>(() => ({open: setPost, close: () => setPost(null)}))
  return (
    <ControlsContext value={controls}>
      <StateContext value={{isOpen: post !== null, post}}>{children}</StateContext>
    </ControlsContext>
  )
}

export const useCommentsPanelState = () => useContext(StateContext)
export const useCommentsPanelControls = () => useContext(ControlsContext)
