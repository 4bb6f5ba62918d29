import {createContext, useContext, useMemo} from 'react'
import {useWindowDimensions} from 'react-native'
import type {Players, Seat} from '@/lib/ronda/seats'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {rondaLayout} from './layout'

interface Box {
  width: number
  height: number
  top: number
  bottom: number
}

/** Where a table doesn't fill the window, this is its box. */
export const RondaBoxContext = createContext<Box | undefined>(undefined)
RondaBoxContext.displayName = 'RondaBox'

const LEAST_BOTTOM = 12
/** On a wide screen the table is a column. */
const WIDEST = 480

/** Seen from the seat of `me`. */
export function useRondaLayout(players: Players, me: Seat = 0) {
  const given = useContext(RondaBoxContext)
  const window = useWindowDimensions()
  const insets = useSafeAreaInsets()
  const {width, height, top, bottom} = given ?? {
    width: Math.min(WIDEST, window.width),
    height: window.height,
    top: insets.top,
    bottom: Math.max(LEAST_BOTTOM, insets.bottom),
  }
  return useMemo(
    () => rondaLayout(width, height, top, bottom, players, me),
    [width, height, top, bottom, players, me],
  )
}
