import {createContext, type ReactNode, useContext} from 'react'
import type {ScrollHandlers} from 'react-native-reanimated'

type Handlers = ScrollHandlers<Record<string, unknown>>

/** Worklets that hear of every list below them. */
export type ListScrollHandlers = Pick<
  Handlers,
  'onBeginDrag' | 'onEndDrag' | 'onScroll' | 'onMomentumEnd'
>

const ScrollContext = createContext<ListScrollHandlers>({})
ScrollContext.displayName = 'ScrollContext'

/** The nearest provider counts: it takes the place of every one above it. */
export function ScrollProvider({
  children,
  onBeginDrag,
  onEndDrag,
  onScroll,
  onMomentumEnd,
}: ListScrollHandlers & {children?: ReactNode}) {
  return (
    <ScrollContext.Provider value={{onBeginDrag, onEndDrag, onScroll, onMomentumEnd}}>
      {children}
    </ScrollContext.Provider>
  )
}

export const useScrollHandlers = () => useContext(ScrollContext)
