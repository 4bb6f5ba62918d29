import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'
import {getBusiness, setBusinessSection} from '@/state/business/business'
import type {BusinessSections} from './sections'

const shown = createStore<BusinessSections | null>(null)
registerAccountReset('parts of the business', () => shown.set(null))

/** The parts of the business in the tab, for the row of tabs and for a swipe; nothing in its other modes. */
export const useShownSections = () => shown.useValue()
export const showSections = shown.set

export function partAt({sections}: BusinessSections, key: string | null): number {
  return Math.max(
    0,
    sections.findIndex(section => section.key === key),
  )
}

/** So many parts on, for a swipe. Answers whether there is one. */
export function stepSection(by: number): boolean {
  const known = shown.get()
  const {mode, section} = getBusiness()
  const next = known && mode === 'status' && known.sections[partAt(known, section) + by]
  if (next) setBusinessSection(next.key)
  return !!next
}
