import {createContext, type PropsWithChildren, useContext, useState} from 'react'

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

/** The conversation on screen: it counts as read, and nothing announces its messages. */
export const useCurrentConvoId = () => useContext(CurrentConvoIdContext)
