import type {ReactNode} from 'react'
import {ErrorBoundary} from './ErrorBoundary'

const nothing = () => null

/** What only counts, decorates or previews is missing where it can't be drawn, and takes no page with it. */
export const Extra = ({children}: {children: ReactNode}) => (
  <ErrorBoundary renderError={nothing}>{children}</ErrorBoundary>
)
