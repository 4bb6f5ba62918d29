import {useMemo, useState} from 'react'
import {useWindowDimensions} from 'react-native'
import type {Team} from '@/lib/voz/engine/types'
import type {SigBoard} from '@/lib/voz/look/pieces'
import {SCENE_12} from '@/lib/voz/look/scene-12'
import {farRowFromNames} from '@/lib/voz/stage/far-row'
import {LIVE_INSETS, LIVE_SPAN} from '@/lib/voz/stage/measures'
import {makeSceneStage, makeStage, type StageSeats} from '@/lib/voz/stage/stage'
import type {Insets, SigStage} from '@/lib/voz/stage/types'
import {useSafeAreaInsets} from '@/platform/safe-area'

interface Size {
  width: number
  height: number
}

/** Each state of an online match brings new seats; the stage changes only with their teams. */
const keyOf = (seats: StageSeats) => seats.map(({team}) => team).join('')
const seatsOf = (key: string) => [...key].map(team => ({team: Number(team) as Team}))

/**
 * The stage of a board that fills the window, or a box in it. It stays the same record until something
 * of it changes. There is none before the box is measured.
 */
export function useStage(
  holes: number,
  seats: StageSeats,
  board: SigBoard = 'sand',
  box: Partial<Size> = {},
  rtl = false,
): SigStage | undefined {
  const window = useWindowDimensions()
  const {top, bottom, left, right} = useSafeAreaInsets()
  const width = box.width ?? window.width
  const height = box.height ?? window.height
  const teams = keyOf(seats)
  return useMemo(() => {
    if (width <= 0 || height <= 0) return undefined
    const insets = {top, bottom, left, right}
    return makeStage(width, height, holes, seatsOf(teams), insets, undefined, board, rtl)
  }, [width, height, holes, teams, top, bottom, left, right, board, rtl])
}

/** The stage of a board in a box of its own; only there the painted scene can be asked for. */
export function useLiveStage(
  holes: number,
  seats: StageSeats,
  {width, height}: Size,
  scene: boolean,
  board: SigBoard = 'sand',
  insets?: Partial<Insets>,
  rtl = false,
): SigStage | undefined {
  const {top = -1, bottom = -1, left = -1, right = -1} = insets ?? {}
  const teams = keyOf(seats)
  return useMemo(() => {
    if (width <= 0 || height <= 0) return undefined
    const sitting = seatsOf(teams)
    if (top >= 0) {
      const kept = {top, bottom, left, right}
      return makeStage(width, height, holes, sitting, kept, undefined, board, rtl)
    }
    if (scene && holes === SCENE_12.holes && board === 'sand') {
      return makeSceneStage(width, height, sitting, SCENE_12)
    }
    return makeStage(width, height, holes, sitting, LIVE_INSETS, LIVE_SPAN, board, rtl)
  }, [width, height, holes, teams, scene, board, top, bottom, left, right, rtl])
}

/** Spreads a row of three or more far faces by the widths of their names, as these are measured. */
export function useFarRow(stage: SigStage) {
  const [widths, setWidths] = useState<readonly (number | undefined)[]>([])
  const onNameFit = (seat: number, width: number) =>
    setWidths(known => {
      if (Math.abs(width - (known[seat] ?? -1)) < 0.25) return known
      const next = [...known]
      next[seat] = width
      return next
    })
  return {stage: useMemo(() => farRowFromNames(stage, widths), [stage, widths]), onNameFit}
}
