import {createContext, type ReactNode, useContext, useState} from 'react'

const ViewContext = createContext<string | undefined>(undefined)
const SetViewContext = createContext<(view: string | undefined) => void>(() => {})
ViewContext.displayName = 'MessagesPaneViewStateContext'
SetViewContext.displayName = 'MessagesPaneViewSetContext'

/** For wide pages with a pane beside the chats: what it shows. A chat that is opened clears it. */
export function MessagesPaneViewProvider({children}: {children?: ReactNode}) {
  const [view, setView] = useState<string>()
  return (
    <SetViewContext value={setView}>
      <ViewContext value={view}>{children}</ViewContext>
    </SetViewContext>
  )
}

export const useMessagesPaneView = () => useContext(ViewContext)
export const useSetMessagesPaneView = () => useContext(SetViewContext)
