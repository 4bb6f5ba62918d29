/*
 * Two measures for keeping things apart on the stage: whether a turned stick misses every box, and
 * how far inwards the bench names reach. The first needs only a pose and boxes; the second reads a
 * stage's seats and looks, and gives null where no name falls within the band.
 */
import {lookOf} from './lookups'
import {BENCH_FACE, CLEAR_MARGIN, PLATE_TAIL} from './measures'
import type {Box, Pose, SigStage, Stick} from './types'

/** A stick that lies so touches none of the boxes, each grown by the margin. */
export function liesClear(
  {x, y, rot}: Pose,
  {len, thick}: Stick,
  boxes: readonly Box[],
  margin = CLEAR_MARGIN,
): boolean {
  const turn = (rot * Math.PI) / 180
  const c = Math.cos(turn)
  const s = Math.sin(turn)
  const across = Math.abs(c)
  const down = Math.abs(s)
  const hl = len / 2
  const ht = thick / 2
  return boxes.every(box => {
    const bw = box.w / 2 + margin
    const bh = box.h / 2 + margin
    const dx = box.x + box.w / 2 - x
    const dy = box.y + box.h / 2 - y
    // Convex shapes are apart as soon as one axis shows a gap: the screen's two are tried, then
    // the stick's length and its thickness. Unturned, c is 1 and s is 0, so the first test is
    // plainly |dx| >= hl + bw.
    return (
      Math.abs(dx) >= across * hl + down * ht + bw ||
      Math.abs(dy) >= down * hl + across * ht + bh ||
      Math.abs(dx * c + dy * s) >= hl + across * bw + down * bh ||
      Math.abs(dy * c - dx * s) >= ht + down * bw + across * bh
    )
  })
}

/** How far the names of a side's bench reach towards the middle, within a band of heights. */
export function benchReach(
  stage: Pick<SigStage, 'seats' | 'seatSide' | 'look' | 'avatar'>,
  side: 'left' | 'right',
  top: number,
  bottom: number,
): number | null {
  const isLeft = side === 'left'
  const reaches = stage.seats.flatMap(({x, y}, seat) => {
    const {size, name, nameMax = 0} = lookOf(stage, seat)
    const onBench =
      stage.seatSide[seat] === 'near' && size === BENCH_FACE && name === (isLeft ? 'right' : 'left')
    if (!onBench || y + 9 <= top || y - 9 >= bottom) return []
    const reach = 16 + 2 + nameMax + PLATE_TAIL
    return [isLeft ? x + reach : x - reach]
  })
  if (reaches.length === 0) return null
  return isLeft ? Math.max(...reaches) : Math.min(...reaches)
}
