import type {ComponentType, ReactNode} from 'react'

export type Provider = ComponentType<{children: ReactNode}>

/**
 * Providers one in the other, the first outermost. It is no view of its own: whatever stands around the whole app is
 * passed at each drawing of a page.
 */
export const nest = ([Outer, ...inner]: readonly Provider[], children: ReactNode): ReactNode =>
  Outer ? <Outer>{nest(inner, children)}</Outer> : children
