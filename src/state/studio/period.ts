import {createContext, useContext} from 'react'
import {createStore} from '@/base/store'

/** How far back figures look. */
export type Period = '7d' | '30d' | '90d'

const USUAL: Period = '30d'

export const periodToDays = (period?: string) => (period === '7d' ? 7 : period === '90d' ? 90 : 30)

/** One for all pages of figures. Only the selector and its provider change it. */
const shared = createStore<Period>(USUAL)
export const setAnalyticsPeriod = shared.set
export const useSharedPeriod = () => shared.useValue()
export const resetAnalyticsPeriod = () => shared.set(USUAL)

export const InAnalyticsPeriod = createContext(false)
InAnalyticsPeriod.displayName = 'InAnalyticsPeriod'

/** The chosen period for what stands in an `AnalyticsPeriodProvider`, and 30 days for all else. */
export function useAnalyticsPeriod(): Period {
  const chosen = useSharedPeriod()
  return useContext(InAnalyticsPeriod) ? chosen : USUAL
}
