import {interpolate} from 'react-native-reanimated'
import type {SigState} from '@/lib/voz/engine/types'
import {PIECE_CM} from '@/lib/voz/look/pieces'
import {gathered} from '@/lib/voz/stage/spots'
import type {SigStage} from '@/lib/voz/stage/types'

/** How long the cheer stands, and the least height of its band. */
export const CHEER_MS = 2600
export const CHEER_BAND_H = 64
/** The part of the stage that the cheer may fill. */
export const CHEER_WIDTH = 0.72

/** The middle of the band: over the board, and beside the line of winners who hop for joy. */
export function cheerMiddle({img, pits}: SigStage, state?: SigState): number {
  if (!state || !gathered(state)) return img.y + 0.42 * img.h
  const [row, away] = state.winner === 0 ? [pits[1][0], -1.2] : [pits[2][0], 0.3]
  return row.y + away * PIECE_CM * row.cm + (Math.sign(away) * CHEER_BAND_H) / 2
}

/** The winner's name so long after the cheer began: it springs up, stays, and rises as it goes. */
export function namePose(age: number) {
  'worklet'
  const at = (times: number[], values: number[]) => interpolate(age, times, values, 'clamp')
  const gone = [CHEER_MS - 320, CHEER_MS]
  return {
    opacity: at([0, 140, ...gone], [0, 1, 1, 0]),
    lift: at([0, 260, 400, ...gone], [26, -5, 0, 0, -14]),
    scale: at([0, 260, 400, ...gone], [0.6, 1.07, 1, 1, 0.97]),
    glow: at([80, 520, ...gone], [0, 1, 0.8, 0]),
    glowScale: at([80, 620, CHEER_MS], [0.5, 1.1, 1.3]),
  }
}
