import type {ComponentType, ReactNode} from 'react'

export type Provider = ComponentType<{children: ReactNode}>

/** Providers one in the other, the first outermost. */
export function Nested({of, children}: {of: readonly Provider[]; children: ReactNode}) {
  const [Outermost, ...inner] = of
  if (!Outermost) return children
  return (
    <Outermost>
      <Nested of={inner}>{children}</Nested>
    </Outermost>
  )
}
