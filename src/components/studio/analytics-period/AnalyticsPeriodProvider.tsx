import {type ReactNode, useEffect} from 'react'
import {InAnalyticsPeriod, resetAnalyticsPeriod} from '@/state/studio/period'

/** The screens below share one period. Whoever leaves one of them begins at 30 days again. */
export function AnalyticsPeriodProvider({children}: {children: ReactNode}) {
  useEffect(() => resetAnalyticsPeriod, [])
  return <InAnalyticsPeriod.Provider value={true}>{children}</InAnalyticsPeriod.Provider>
}
