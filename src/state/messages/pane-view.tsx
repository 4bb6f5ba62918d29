import {createContext, type PropsWithChildren, useContext, useState} from 'react'

/** What lies over the conversations' pane of a wide window. A phone has no pane. */
type PaneView = string | undefined

const MessagesPaneViewStateContext = createContext<PaneView>(undefined)
MessagesPaneViewStateContext.displayName = 'MessagesPaneViewStateContext'

const MessagesPaneViewSetContext = createContext<(view: PaneView) => void>(() => {})
MessagesPaneViewSetContext.displayName = 'MessagesPaneViewSetContext'

export function MessagesPaneViewProvider({children}: PropsWithChildren) {
  const [view, setView] = useState<PaneView>()
  return (
    <MessagesPaneViewStateContext value={view}>
      <MessagesPaneViewSetContext value={setView}>{children}</MessagesPaneViewSetContext>
    </MessagesPaneViewStateContext>
  )
}

export const useMessagesPaneView = () => useContext(MessagesPaneViewStateContext)
export const useSetMessagesPaneView = () => useContext(MessagesPaneViewSetContext)
