import type {ReactNode} from 'react'
import {useStarterPackEntry} from './useStarterPackEntry'

/** Holds back what takes its first state from the starter pack that somebody came with. */
export function Provider({children}: {children?: ReactNode}) {
  return useStarterPackEntry() ? children : null
}
