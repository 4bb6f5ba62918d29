import {createContext} from 'react'

/** What lies over the foot of the pages of results: their lists keep that much free. */
export const EmbeddedInsetContext = createContext(0)
EmbeddedInsetContext.displayName = 'EmbeddedInsetContext'
