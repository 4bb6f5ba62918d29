import type {ReactNode} from 'react'

/**
 * Lifts its children above native screens, sheets and modals. An Android app has one window: there it
 * is enough that the shell draws them last, so that nothing has to be lifted.
 */
export const FullWindowOverlay = ({children}: {children?: ReactNode}) => children
