import {createContext, useContext} from 'react'
import type {HubRoute} from './entries'

export interface HubPageContext {
  /** 0 for the island's first page. */
  depth: number
  isTop: boolean
  back: () => void
  /** The island grows whole for the new page, unless `expand` is false. */
  push: (route: HubRoute, options?: {expand?: boolean}) => void
  /** What the corner circle does at this depth in place of going back. The page takes it back with null. */
  setBackOverride: (handler: (() => void) | null) => void
}

const Page = createContext<HubPageContext | null>(null)
export const HubPageProvider = Page.Provider

export function useHubPage(): HubPageContext {
  const page = useContext(Page)
  if (!page) throw new Error('A hub page was drawn outside the hub')
  return page
}

export interface HubSurface {
  /** The hub stands on the home, and not in the inbox island. */
  home: boolean
  report: (...news: unknown[]) => void
}

const Surface = createContext<HubSurface>({home: false, report: () => {}})
/** For a hub on the home itself; the app's own stands in the inbox island. */
export const HubSurfaceProvider = Surface.Provider
export const useHubSurface = () => useContext(Surface)
