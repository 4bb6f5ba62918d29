import {createContext} from 'react'

/** Whether a conversation's search lies over its head and its messages: nobody hears them meanwhile. */
export const UnderSearch = createContext(false)
UnderSearch.displayName = 'UnderSearchContext'
