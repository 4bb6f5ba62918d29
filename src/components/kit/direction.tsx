import {createContext, type ReactNode, useContext} from 'react'
import {useRTL} from '@/state/language/direction'

const Forced = createContext<boolean | undefined>(undefined)
Forced.displayName = 'KitForcedDirection'

/** Lays its subtree out right to left, or left to right, whatever the app's language. */
export function KitDirection({rtl, children}: {rtl: boolean; children: ReactNode}) {
  return <Forced.Provider value={rtl}>{children}</Forced.Provider>
}

export function useKitRTL(): boolean {
  const language = useRTL()
  return useContext(Forced) ?? language
}
