import {createContext} from 'react'

/** What the end of a view's content leaves free, for all that floats over it. */
export const EndRoom = createContext(0)
EndRoom.displayName = 'EndRoom'
