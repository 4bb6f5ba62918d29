import {createContext, useContext, useMemo} from 'react'
import {useWindowDimensions} from 'react-native'
import type {Players} from '@/lib/ronda/seats'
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

export function useRondaLayout(players: Players) {
  const given = useContext(RondaBoxContext)
  const window = useWindowDimensions()
  const insets = useSafeAreaInsets()
  const {width, height, top, bottom} = given ?? {
    ...{width: window.width, height: window.height, top: insets.top},
    bottom: Math.max(LEAST_BOTTOM, insets.bottom),
  }
  return useMemo(
    () => rondaLayout(width, height, top, bottom, players),
    [width, height, top, bottom, players],
  )
}
