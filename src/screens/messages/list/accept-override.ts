import {createContext, useContext} from 'react'

/** Set at the press that accepts a request, and taken back when that fails. */
interface AcceptOverride {
  hasAcceptOverride: boolean
  setAcceptOverride: (isAccepted: boolean) => void
}

const Override = createContext<AcceptOverride>({
  hasAcceptOverride: false,
  setAcceptOverride: () => {},
})
Override.displayName = 'AcceptOverrideContext'

export const AcceptOverrideProvider = Override.Provider
export const useAcceptOverride = () => useContext(Override)
