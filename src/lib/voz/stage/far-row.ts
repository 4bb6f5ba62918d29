import {faceReach, isSmall, lookOf} from './lookups'
import {
  FAR_FACE_PAD,
  FAR_GAP_MIN,
  FAR_ROW_PAD,
  FAR_SQUEEZE,
  FRAME,
  NAME_ALLOWANCE,
  NAME_MEASURE_DIV,
  PLATE_TAIL,
  SMALL_NAME_EXTRA,
} from './measures'
import {leanAt} from './seats'
import type {SigStage} from './types'

/**
 * Three or more far seats share the top edge by the measured widths of their names. The stage stays
 * as it is until every name is measured, and while even spacing fits them all.
 */
export function farRowFromNames(
  stage: SigStage,
  widths: readonly (number | undefined)[],
): SigStage {
  const {w, insets, seats, seatSide, look} = stage
  const far = seatSide.flatMap((side, seat) => (side === 'far' ? [seat] : []))
  if (!look || far.length < 3 || far.some(seat => widths[seat] === undefined)) return stage
  // Names stand after their faces: the row is laid out in the direction of reading.
  const isMirrored = look[far[0]].name === 'left'
  const along = (x: number) => (isMirrored ? w - x : x)
  far.sort((a, b) => along(seats[a].x) - along(seats[b].x))

  const count = far.length
  const {size} = lookOf(stage, far[0])
  const frame = size + FRAME
  const small = isSmall(size) ? SMALL_NAME_EXTRA : 0
  const left = (isMirrored ? insets.right : insets.left) + FAR_ROW_PAD
  const right = w - (isMirrored ? insets.left : insets.right) - FAR_ROW_PAD
  const half = size / 2 + FAR_FACE_PAD
  const most = Math.max(FAR_GAP_MIN, faceReach(size) - half)
  const fixed = frame / 2 + 2 + PLATE_TAIL + NAME_ALLOWANCE - small
  const wants = far.map(seat => (widths[seat] ?? 0) / NAME_MEASURE_DIV)
  if (Math.max(...wants) <= (right - left) / count - fixed - most - half) return stage

  const total = wants.reduce((sum, want) => sum + want, 0)
  const freeAt = (gap: number) =>
    right - left - frame / 2 - count * fixed - (count - 1) * (gap + half)
  const squeezed = most - (total * FAR_SQUEEZE - freeAt(most)) / (count - 1)
  const gap = Math.max(0, Math.min(most, squeezed))
  const free = freeAt(gap)
  const share = Math.min(1, free / total)
  if (share <= 0) return stage
  const extra = (free - share * total) / (count - 1)

  const places = [...seats]
  const looks = [...look]
  let x = left + frame / 2
  for (const [k, seat] of far.entries()) {
    const nameMax = wants[k] * share + NAME_ALLOWANCE - small
    places[seat] = {x: along(x), y: seats[seat].y}
    looks[seat] = {...look[seat], nameMax, lean: leanAt(along(x), w)}
    x += frame / 2 + 2 + nameMax + PLATE_TAIL + gap + extra + half
  }
  return {...stage, seats: places, look: looks}
}
