import {createContext, useContext} from 'react'
import type {ActiveIndexStore} from '@/state/videos/active-index'
import type {VideoFeedItem} from '@/state/videos/items'

export interface Drama {
  title: string
  entries: readonly VideoFeedItem[]
  /** Whose playlist it is. */
  did: string
  /** One playlist of several. */
  playlistId?: string
  /** The one that is watched. */
  active: ActiveIndexStore
  open: (index: number) => void
}

/** The series or playlist that is watched; null in every other feed. */
export const DramaFeedContext = createContext<Drama | null>(null)
DramaFeedContext.displayName = 'DramaFeedContext'

export const useDramaFeedContext = () => useContext(DramaFeedContext)
