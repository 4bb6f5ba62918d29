import type {ComponentType, ReactNode} from 'react'

export type Provider = ComponentType<{children: ReactNode}>

/** In one go: whatever stands around the whole app is passed at each drawing of a page. */
const nest = ([Outer, ...inner]: readonly Provider[], children: ReactNode): ReactNode =>
  Outer ? <Outer>{nest(inner, children)}</Outer> : children

/** Providers one in the other, the first outermost. */
export const Nested = ({of, children}: {of: readonly Provider[]; children: ReactNode}) =>
  nest(of, children)
