import {createContext, useContext} from 'react'

/** Set around editors whose hours may only be looked at. */
const ReadOnly = createContext(false)
ReadOnly.displayName = 'HoursReadOnlyContext'
export const ReadOnlyProvider = ReadOnly.Provider
export const useReadOnly = () => useContext(ReadOnly)
