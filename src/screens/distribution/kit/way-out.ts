import {createContext} from 'react'

/** Leaves the area for the page from which it was opened. */
export const WayOut = createContext<() => void>(() => {})
WayOut.displayName = 'DistributionWayOut'
