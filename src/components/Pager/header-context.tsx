import {createContext, type ReactNode, useContext} from 'react'
import type {SharedValue} from 'react-native-reanimated'

interface PagerHeader {
  /** How far the page below is scrolled. */
  scrollY: SharedValue<number>
  /** What the pages keep free at their top. */
  headerHeight: number
  /** How far the header slides up at most. */
  furthest: SharedValue<number>
}

const PagerHeaderContext = createContext<PagerHeader | null>(null)
PagerHeaderContext.displayName = 'PagerHeaderContext'

export function PagerHeaderProvider({
  scrollY,
  headerHeight,
  furthest,
  children,
}: PagerHeader & {children?: ReactNode}) {
  return (
    <PagerHeaderContext.Provider value={{scrollY, headerHeight, furthest}}>
      {children}
    </PagerHeaderContext.Provider>
  )
}

/** For views inside a pager's header that move with it. */
export function usePagerHeaderContext(): PagerHeader {
  const header = useContext(PagerHeaderContext)
  if (!header) throw new Error('usePagerHeaderContext must be used within a HeaderProvider')
  return header
}
