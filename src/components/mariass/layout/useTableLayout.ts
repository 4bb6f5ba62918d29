/*
 * Picks the layout function for a table and feeds it a box: the one given by context, or else the
 * window with its safe-area insets. The context replaces all four numbers together, so a given box
 * must bring its own margins.
 */
import {createContext, useContext, useMemo} from 'react'
import {useWindowDimensions} from 'react-native'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {LOW_BELOW, lowLayout, overLayout, seatLayout, type TableLayout} from './layout'

interface TableBox {
  width: number
  height: number
  top: number
  bottom: number
}

/** Where a table doesn't fill the window, this is its box. */
export const TableBoxContext = createContext<TableBox | undefined>(undefined)
TableBoxContext.displayName = 'TableBox'

const LEAST_BOTTOM = 12

export function useTableLayout(view: TableLayout['view'] = 'over'): TableLayout {
  const given = useContext(TableBoxContext)
  const window = useWindowDimensions()
  const insets = useSafeAreaInsets()
  const {width, height, top, bottom} = given ?? {
    width: window.width,
    height: window.height,
    top: insets.top,
    bottom: Math.max(LEAST_BOTTOM, insets.bottom),
  }
  // A low window keeps its usual view; the low layout needs a given box under 520.
  const isLow = !!given && height < LOW_BELOW
  return useMemo(() => {
    const layout = isLow ? lowLayout : view === 'seat' ? seatLayout : overLayout
    return layout(width, height, top, bottom)
  }, [isLow, view, width, height, top, bottom])
}
