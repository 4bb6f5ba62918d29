import {createContext, type PropsWithChildren, useContext, useState} from 'react'
import {createStore} from '@/base/store'

interface CurrentConvo {
  currentConvoId: string | undefined
  setCurrentConvoId: (convoId: string | undefined) => void
}

const CurrentConvoIdContext = createContext<CurrentConvo>({
  currentConvoId: undefined,
  setCurrentConvoId: () => {},
})
CurrentConvoIdContext.displayName = 'CurrentConvoIdContext'

export function CurrentConvoIdProvider({children}: PropsWithChildren) {
  const [currentConvoId, setCurrentConvoId] = useState<string>()
  return (
    <CurrentConvoIdContext value={{currentConvoId, setCurrentConvoId}}>
      {children}
    </CurrentConvoIdContext>
  )
}

/** The own conversation whose page is in front, by its own id: it may have been opened by the network's. */
export const ownConvoOnScreen = createStore<string | undefined>(undefined)

/** The conversation on screen: it counts as read, and nothing announces its messages. */
export const useCurrentConvoId = () => useContext(CurrentConvoIdContext)
