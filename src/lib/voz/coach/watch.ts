import {CRY, PIECE_CM, PIECE_DRAWN, PIECE_KINDS, pieceFoot} from '../look/pieces'
import {cryBeside} from '../stage/lane'
import {cmAt, faceReach, lookOf, pileBox} from '../stage/lookups'
import {DEFAULT_NAME_MAX, FRAME, PILE_HALF, PILE_W} from '../stage/measures'
import type {Box, SigStage} from '../stage/types'
import {farFacesFoot, PILL_MAX_W} from '../table/pills'

/** What is laid over a table for those who watch it stays off these. */
interface WatchBlock extends Box {
  clear: number
}

const WATCH_CLEAR = 6
const CRY_CLEAR = 2
/** A piece in the hand rises over its place. */
const PIECE_HEAD_ROOM = 6
/** The round button in the corner where reading ends, below the far faces. */
export const CORNER_BUTTON = {size: 36, top: 46, side: 8}

export function watchBlocks(stage: SigStage, rtl: boolean): WatchBlock[] {
  const {w, insets, zone, prompt, numbers, numbersEnd, piles, seatBoxes = []} = stage
  const {size, top, side} = CORNER_BUTTON
  const isRight = !rtl
  const boxes: (Box & {clear?: number})[] = [
    ...seatBoxes,
    ...stage.seats.flatMap((_, seat) => seatBlocks(stage, seat)),
    ...(piles ? [pileBox(piles[1], PILE_W, PILE_HALF)] : []),
    ...stage.pits.map(row => piecesOf(stage, row)),
    ...[numbers, numbersEnd].filter(box => box !== undefined),
    {
      x: zone.x,
      y: Math.min(prompt, zone.y),
      w: zone.w,
      h: zone.y + zone.h - Math.min(prompt, zone.y),
    },
    {
      x: isRight ? w - insets.right - side - size : insets.left + side,
      y: insets.top + top,
      w: size,
      h: size,
    },
  ]
  return boxes
    .filter(box => box.w > 0 && box.h > 0)
    .map(({clear = WATCH_CLEAR, ...box}) => ({...box, clear}))
}

/** A face; across also its name, its pill and the cry that opens beside it. */
function seatBlocks(stage: SigStage, seat: number): (Box & {clear?: number})[] {
  const {x, y} = stage.seats[seat]
  const {size, name, nameMax = DEFAULT_NAME_MAX} = lookOf(stage, seat)
  const half = faceReach(size)
  const face = {x: x - half, y: y - half, w: 2 * half, h: 2 * half}
  if (stage.seatSide[seat] !== 'far') return [face]
  const frame = size + FRAME
  const top = y - frame / 2
  const foot = y + frame / 2
  const width = nameMax + 31
  const plate = {x: name === 'left' ? x - frame / 2 - width : x + frame / 2, y: top, w: width}
  const cry = cryBeside(stage, seat, true)
  const cryX = (wide: number, out: number) =>
    cry?.side === 'right' ? x + frame / 2 + out : x - frame / 2 - out - wide
  return [
    face,
    ...(name === 'below' ? [] : [{...plate, h: frame + 16}]),
    {x: x - PILL_MAX_W / 2, y: foot, w: PILL_MAX_W, h: farFacesFoot(stage, 0) - foot},
    ...(cry
      ? [
          {
            x: cryX(cry.maxWidth, cry.out),
            y: top,
            w: cry.maxWidth,
            h: CRY.h,
            clear: CRY_CLEAR,
          },
        ]
      : []),
  ]
}

/** What pieces of any kind take when they stand on a whole row. */
function piecesOf(stage: SigStage, row: SigStage['pits'][number]): Box {
  const taken = row.flatMap(({x, y, cm}) =>
    PIECE_KINDS.map(kind => {
      const unit = PIECE_CM * Math.max(cm, cmAt(stage, y)) * (stage.pieceScale?.[kind] ?? 1)
      const foot = pieceFoot(kind, stage.board)
      const {x0, x1, y0, y1} = PIECE_DRAWN[kind]
      return {
        left: x - (foot.x - x0) * unit,
        right: x + (x1 - foot.x) * unit,
        top: y - (foot.y - y0) * unit - PIECE_HEAD_ROOM,
        bottom: y + (y1 - foot.y) * unit,
      }
    }),
  )
  const left = Math.min(...taken.map(box => box.left))
  const top = Math.min(...taken.map(box => box.top))
  return {
    x: left,
    y: top,
    w: Math.max(...taken.map(box => box.right)) - left,
    h: Math.max(...taken.map(box => box.bottom)) - top,
  }
}

const MIC_COACH_H = 44

interface MicCoach {
  /** The table's box, in points of the window. */
  box: {width: number; height: number}
  bottom: number
  rtl: boolean
  /** The width of the rail of buttons, and the size of the microphone's. */
  rail: number
  mic: number
  side: number
  top: number
  width: number
}

/** Where the card stands that tells of the microphone. The app shows no such card. */
export function coachBox({box, bottom, rtl, rail, mic, side, top, width}: MicCoach): Box {
  const isLeft = !rtl
  const x = (rail - mic) / 2 + side - rail
  return {
    x: isLeft ? x : box.width - x - width,
    y: box.height - bottom - 10 - 2 * (mic + 10) - mic + top,
    w: width,
    h: MIC_COACH_H,
  }
}
