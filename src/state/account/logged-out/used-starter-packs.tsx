import {createContext, type ReactNode, useContext, useEffect, useState} from 'react'
import * as persisted from '@/state/persisted'

const KEY = 'hasCheckedForStarterPack'

const StateContext = createContext(false)
const SetContext = createContext<(checked: boolean) => void>(() => {})
StateContext.displayName = 'UsedStarterPacksStateContext'
SetContext.displayName = 'UsedStarterPacksSetContext'

/** Remembers on the phone that somebody has signed in: the pack that came with the installation is used. */
export function Provider({children}: {children?: ReactNode}) {
  const [checked, setChecked] = useState(() => persisted.get(KEY))
  const [set] = useState(() => (next: boolean) => {
    setChecked(next)
    void persisted.write(KEY, next)
  })
  useEffect(() => persisted.onUpdate(KEY, setChecked), [])
  return (
    <SetContext value={set}>
      <StateContext value={checked}>{children}</StateContext>
    </SetContext>
  )
}

export const useHasCheckedForStarterPack = () => useContext(StateContext)
export const useSetHasCheckedForStarterPack = () => useContext(SetContext)
