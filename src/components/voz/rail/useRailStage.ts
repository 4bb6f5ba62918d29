/*
 * Makes the live stage of a window that shares its width with the rail. The rail's width is added
 * to a side inset, so the stage keeps clear of the buttons without knowing of them.
 */
import {useWindowDimensions} from 'react-native'
import {useReading} from '@/components/kit/reading'
import type {SigBoard} from '@/lib/voz/look/pieces'
import type {StageSeats} from '@/lib/voz/stage/stage'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {useLiveStage} from '../stage/useStage'
import {RAIL_W} from './Rail'

/** The stage of a table that has its buttons beside it. */
export function useRailStage(holes: number, seats: StageSeats, board: SigBoard = 'sand') {
  const box = useWindowDimensions()
  const {top, bottom, left, right} = useSafeAreaInsets()
  const {rtl, leftFirst} = useReading()
  // The pair follows the reading direction, so only one side is widened.
  const [atLeft, atRight] = leftFirst(RAIL_W, 0)
  const insets = {top, bottom, left: left + atLeft, right: right + atRight}
  return useLiveStage(holes, seats, box, false, board, insets, rtl)
}
