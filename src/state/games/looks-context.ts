import {createContext, useContext} from 'react'
import type {BackLook, FeltLook} from '@/lib/games/look/looks'

/** What the player at the phone has put on the table. What is absent looks as it always does. */
export interface TableLooks {
  back?: BackLook
  felt?: FeltLook
  /** The id of a frame. */
  frame?: string
}

/** A card table gives its looks (`useTableLooks`) to everything that is drawn on it. */
export const LooksContext = createContext<TableLooks | undefined>(undefined)
LooksContext.displayName = 'TableLooks'

export const useLooks = () => useContext(LooksContext)
