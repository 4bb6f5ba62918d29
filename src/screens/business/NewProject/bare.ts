import {createContext} from 'react'

/** A question that stands on a page of something else shows its answers alone. */
export const BareQuestion = createContext(false)
BareQuestion.displayName = 'BareQuestion'
