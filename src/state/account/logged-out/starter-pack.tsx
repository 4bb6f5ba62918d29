import {createContext, type ReactNode, useContext, useState} from 'react'

/** The address of the starter pack that somebody picked before having an account. */
interface ActiveStarterPack {
  uri: string
}

const StateContext = createContext<ActiveStarterPack | undefined>(undefined)
const SetContext = createContext<(pack?: ActiveStarterPack) => void>(() => {})
StateContext.displayName = 'ActiveStarterPackStateContext'
SetContext.displayName = 'ActiveStarterPackSetContext'

export function Provider({children}: {children?: ReactNode}) {
  const [pack, setPack] = useState<ActiveStarterPack>()
  return (
    <SetContext value={setPack}>
      <StateContext value={pack}>{children}</StateContext>
    </SetContext>
  )
}

export const useActiveStarterPack = () => useContext(StateContext)
export const useSetActiveStarterPack = () => useContext(SetContext)
