import {readingOf} from '@/components/kit/reading'
import {benchReach} from '@/lib/voz/stage/clear'
import {PLATE_GAP, PROMPT_H} from '@/lib/voz/stage/measures'
import type {SigStage} from '@/lib/voz/stage/types'

/** Where the buttons under the prompt's line stand: at the end of the sand, as one reads. */

export const REDOUF_H = 30
export const ATYAR_PILL = {w: 150, h: 34}
export const ATYAR_ROUND = {w: 42, h: 42}
const ROW_GAP = 6
/** A narrower stage has the small form. */
const WIDE_FROM = 740

type PillPlace = {top: number; left: number} | {top: number; right: number}

type Stage = Pick<SigStage, 'w' | 'zone' | 'prompt' | 'seats' | 'seatSide' | 'look' | 'avatar'>

function endOf(stage: Stage, rtl: boolean, top: number, height: number): PillPlace {
  const {w, zone} = stage
  const end = readingOf(rtl).either('right', 'left')
  const reach = benchReach(stage, end, top, top + height)
  if (end === 'left') {
    return {top, left: Math.max(zone.x + 6, reach === null ? 0 : reach + PLATE_GAP)}
  }
  const clear = reach === null ? 0 : w - reach + PLATE_GAP
  return {top, right: Math.max(w - (zone.x + zone.w) + 6, clear)}
}

const underPrompt = ({prompt}: Stage) => prompt + PROMPT_H + 4

export const redoufPillAt = (stage: Stage, rtl: boolean): PillPlace =>
  endOf(stage, rtl, underPrompt(stage), REDOUF_H)

/** Below the place of the redouf's pill. */
export function atyarPillAt(stage: Stage, rtl: boolean): PillPlace & {isWide: boolean} {
  const isWide = stage.w >= WIDE_FROM
  const {h} = isWide ? ATYAR_PILL : ATYAR_ROUND
  return {...endOf(stage, rtl, underPrompt(stage) + REDOUF_H + ROW_GAP, h), isWide}
}
