import {createContext, type ReactNode, useContext} from 'react'
import type {ComposerApi} from '../composer/api'
import type {HeadProps} from './ChatHeadSlot'

/** What a conversation's page tells the parts inside it. */
export interface ConversationSurface {
  /** What the floating head covers at the top of the messages. */
  headSpace?: number
  renderHead?: (props: HeadProps) => ReactNode
  renderComposer?: (api: ComposerApi) => ReactNode
}

const Surface = createContext<ConversationSurface>({})
Surface.displayName = 'ConversationSurfaceContext'

export const ConversationSurfaceProvider = Surface.Provider
export const useConversationSurface = () => useContext(Surface)
