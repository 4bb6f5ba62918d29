import type {ComponentType, ReactNode} from 'react'

export type Provider = ComponentType<{children: ReactNode}>

/** Providers one in the other, the first outermost. */
export const Nested = ({of, children}: {of: readonly Provider[]; children: ReactNode}) =>
  of.reduceRight((inner, Outer) => <Outer>{inner}</Outer>, children)
