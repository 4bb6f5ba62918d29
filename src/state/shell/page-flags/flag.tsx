import {createContext, type ReactNode, useContext, useState} from 'react'

/**
 * One boolean of the shell, held by its provider. Whoever only sets it is not drawn again when it
 * changes. Outside the provider it reads false, and setting it does nothing.
 */
export function createFlag(name: string) {
  const StateContext = createContext(false)
  const SetContext = createContext<(on: boolean) => void>(() => {})
  StateContext.displayName = `${name}StateContext`
  SetContext.displayName = `${name}SetContext`
  // biome-ignore-start lint/correctness/noComponentHookFactories: a flag is made once, as its module loads
  return {
    Provider({children}: {children?: ReactNode}) {
      const [on, set] = useState(false)
      return (
        <SetContext value={set}>
          <StateContext value={on}>{children}</StateContext>
        </SetContext>
      )
    },
    useValue: () => useContext(StateContext),
    useSet: () => useContext(SetContext),
  }
  // biome-ignore-end lint/correctness/noComponentHookFactories: as above
}
