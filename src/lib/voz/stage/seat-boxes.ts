import {faceReach, isSmall, lookOf, pileBox, plateEdges} from './lookups'
import {
  DEFAULT_NAME_MAX,
  FACE_RIM,
  FRAME,
  PILE_HALF,
  PILE_W,
  PLATE_H,
  PLATE_HEAD,
  PLATE_TAIL,
  SIDE_NAME_RISE,
  SMALL_NAME_EXTRA,
} from './measures'
import type {Box, SigStage} from './types'

type Seated = Pick<
  SigStage,
  'w' | 'h' | 'insets' | 'avatar' | 'seats' | 'seatSide' | 'look' | 'piles'
>

/** What the near seats and the near pile take: no stick comes to rest there. */
export function nearSeatBoxes(stage: Seated): Box[] {
  const boxes = stage.seats.flatMap((_, seat) =>
    stage.seatSide[seat] === 'near' ? seatBoxesOf(stage, seat) : [],
  )
  const pile = stage.piles?.[0]
  return pile ? [...boxes, pileBox(pile, PILE_W, PILE_HALF)] : boxes
}

/** The face and the name of one near seat. */
export function seatBoxesOf(stage: Seated, seat: number): [face: Box, name: Box] {
  const edges = plateEdges(stage)
  const {x, y} = stage.seats[seat]
  const {size, name, nameMax = DEFAULT_NAME_MAX} = lookOf(stage, seat)
  const frame = size + FRAME
  const reach = faceReach(size)
  if (name !== 'below') {
    const width = nameMax + 20
    const top = Math.min(y - 15, edges.foot - SIDE_NAME_RISE)
    const left = name === 'right' ? x + frame / 2 + 2 : x - frame / 2 - 2 - width
    return [
      {x: x - reach, y: y - reach, w: 2 * reach, h: 2 * reach},
      {x: left, y: top, w: width, h: Math.min(y + 15, edges.foot) - top},
    ]
  }
  const half = Math.max(reach, (frame / 2 + FACE_RIM) * 1.16)
  const isLeft = x - edges.left <= edges.right - x
  const centred = 2 * Math.min(x - edges.left, edges.right - x)
  const extra = isSmall(size) ? SMALL_NAME_EXTRA : 0
  const width = Math.max(centred, nameMax + extra + PLATE_TAIL + PLATE_HEAD)
  return [
    {x: x - half, y: y - reach, w: 2 * half, h: 2 * reach},
    {
      x: isLeft ? edges.left : edges.right - width,
      y: Math.min(y + frame / 2 + 1, edges.foot - PLATE_H),
      w: width,
      h: PLATE_H,
    },
  ]
}
