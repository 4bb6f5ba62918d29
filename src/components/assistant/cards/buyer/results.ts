import {type ComponentType, createContext} from 'react'

/** Draws what a confirmed card brought: cards again, among which such a one can be. */
export const ResultsContext = createContext<ComponentType<{cards: unknown}>>(() => null)
ResultsContext.displayName = 'CardResults'
