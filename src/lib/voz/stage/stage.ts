import type {Team} from '../engine/types'
import {type BoardArt, boardArt} from '../look/board-art'
import {PIECE_CM, type SigBoard, STICK_ASPECT} from '../look/pieces'
import type {PaintedScene} from '../look/scene-12'
import {pieceReach, pieceScales} from './fit'
import {cmBetween, rowMean} from './lookups'
import {
  EDGE_PAD,
  FACE_RIM,
  NUMBERS_GAP,
  NUMBERS_PAD,
  PROMPT_DROP,
  PROMPT_H,
  PROMPT_ROOM_W,
} from './measures'
import {nearSeatBoxes} from './seat-boxes'
import {placeSeats} from './seats'
import type {Box, Insets, SigStage, Spot, Stick} from './types'

export type StageSeats = readonly {team: Team}[]

/**
 * The stage of a board that fills its box. `span` is the part of the width that the rows of holes
 * take, for a board in a box of its own.
 */
export function makeStage(
  w: number,
  h: number,
  holes: number,
  seats: StageSeats,
  insets: Insets,
  span?: number,
  board: SigBoard = 'sand',
  rtl = false,
): SigStage {
  const art = boardArt(holes, board)
  const img = pictureBox(w, h, art, insets, span, board)
  const pits = art.pits.map(row => row.map(pit => placed(pit, img)))
  const cmNear = rowMean(pits[0])
  const cmFar = rowMean(pits[3])
  const kept = {...insets, bottom: Math.max(insets.bottom, 6)}
  const foot = img.y + img.h * art.foot
  const prompt = span === undefined ? foot + PROMPT_DROP : foot - 14
  const zone = throwZone(w, h, img, prompt + 14, kept.bottom)
  // Sticks are as long on a big board as on the plain one.
  const stick =
    art.holes > 12
      ? makeStage(w, h, 12, seats, insets, span, board, rtl).stick
      : stickFor(Math.min(0.31 * zone.w, 24 * 0.78 * cmBetween(cmNear, cmFar, middle(zone))))
  const avatar = Math.round(Math.min(46, Math.max(36, 0.105 * h)))
  const places = placeSeats(
    seats.map(({team}) => team),
    {
      w,
      h,
      insets: kept,
      zone,
      avatar,
      farY: Math.max(img.y + 0.075 * img.h, insets.top + avatar / 2 + 6),
      nearTop: cmNear.y + PIECE_CM * cmNear.cm * 0.36,
      foot,
      prompt,
      stick: stick.len,
      rtl,
    },
  )
  const stage: SigStage = {
    w,
    h,
    holes,
    board,
    img,
    insets: kept,
    pits,
    cmNear,
    cmFar,
    pieceScale: pieceScales(pits, board),
    zone,
    prompt,
    throwTop: throwTopOf(pits, board),
    stick,
    avatar,
    ...places,
  }
  if (span === undefined) {
    const width = w * PROMPT_ROOM_W
    stage.promptRoom = {x: (w - width) / 2, y: prompt, w: width, h: PROMPT_H}
  }
  stage.seatBoxes = nearSeatBoxes(stage)
  return stage
}

const middle = (zone: Box) => zone.y + zone.h / 2

const stickFor = (len: number): Stick => ({len, thick: len / STICK_ASPECT})

/** A point of a picture, on the screen. */
const placed = ({x, y, cm}: Spot, img: Box): Spot => ({
  x: img.x + x * img.w,
  y: img.y + y * img.h,
  cm: cm * img.w,
})

/** Thrown sticks fly over the sand, not over the pieces. */
const throwTopOf = (pits: Spot[][], _board: SigBoard) => {
  const {y, cm} = rowMean(pits[0])
  return y + 0.2 * PIECE_CM * cm
}

/** The picture covers the box, but no piece leaves the window or stands under a notch. */
function pictureBox(
  w: number,
  h: number,
  art: BoardArt,
  insets: Insets,
  span: number | undefined,
  board: SigBoard,
): Box {
  const aspect = art.width / art.height
  const cover = Math.min(Math.max(w, h * aspect), w / 0.92)
  const box = (x: number, width: number): Box => ({
    x,
    y: (h - width / aspect) / 2,
    w: width,
    h: width / aspect,
  })
  if (span !== undefined) {
    const row = art.pits[0]
    const first = row[0].x
    const last = row[row.length - 1].x
    const width = (w * span) / (last - first)
    return box(w / 2 - (width * (first + last)) / 2, width)
  }
  const reach = pieceReach(art, board)
  const left = insets.left + EDGE_PAD
  const right = w - insets.right - EDGE_PAD
  const width = Math.max(0, Math.min(cover, (right - left) / (reach.right - reach.left)))
  const x = Math.max((w - width) / 2, left - reach.left * width)
  return box(Math.min(x, right - reach.right * width), width)
}

function throwZone(w: number, h: number, img: Box, top: number, inset: number): Box {
  const bottom = Math.min(img.y + 0.985 * img.h, h - inset - 2)
  const width = Math.min(0.68 * w, 0.66 * img.w)
  return {x: (w - width) / 2, y: top, w: width, h: Math.max(60, bottom - top)}
}

/** The stage of a painted scene, whose picture has the board and the one who sits across. */
export function makeSceneStage(
  w: number,
  h: number,
  seats: StageSeats,
  scene: PaintedScene,
): SigStage {
  const img = sceneBox(w, h, scene)
  const pits = scene.pits.map(row => row.map(pit => placed(pit, img)))
  const cmNear = rowMean(pits[0])
  const cmFar = rowMean(pits[3])
  const top = img.y + scene.zone.y0 * img.h
  const width = 0.46 * w
  const zone: Box = {
    x: (w - width) / 2,
    y: top,
    w: width,
    h: (scene.zone.y1 - scene.zone.y0) * img.h,
  }
  const y = middle(zone)
  const near = [
    {x: w - 37, y},
    {x: 37, y},
  ]
  const far = {
    x: img.x + scene.farFace.x * img.w,
    y: img.y + scene.farFace.y * img.h,
  }
  let taken = 0
  return {
    w,
    h,
    holes: scene.holes,
    board: 'sand',
    img,
    insets: {top: 0, bottom: 0, left: 0, right: 0},
    pits,
    cmNear,
    cmFar,
    zone,
    prompt: zone.y - 14,
    throwTop: throwTopOf(pits, 'sand'),
    stick: stickFor(Math.min(0.52 * zone.w, 24 * 0.78 * cmBetween(cmNear, cmFar, y))),
    seats: seats.map(({team}) => (team === 0 ? near[taken++ % 2] : far)),
    seatSide: seats.map(({team}) => (team === 0 ? 'near' : 'far')),
    avatar: 38,
    numbers: sceneNumbers(zone, seats.filter(({team}) => team === 0).length),
    scene,
  }
}

function sceneNumbers(zone: Box, near: number): Box {
  const top = zone.y + 6
  const right = zone.x - NUMBERS_GAP
  const foot = zone.y + zone.h - NUMBERS_PAD
  // The second near face sits on the left, in a frame of 46.
  const isShared = near > 1
  const left = isShared ? Math.max(12, 37 + 23 + FACE_RIM + NUMBERS_PAD) : 12
  const bottom = isShared ? Math.min(foot, middle(zone) + 23 + 1 - NUMBERS_PAD) : foot
  return {x: left, y: top, w: Math.max(0, right - left), h: Math.max(0, bottom - top)}
}

/**
 * The picture covers the box as long as its holes stay inside. A box wider than the picture cuts it
 * at the top and the bottom, but neither the head nor the sticks.
 */
function sceneBox(w: number, h: number, scene: PaintedScene): Box {
  const aspect = scene.width / scene.height
  const first = Math.min(...scene.pits.flat().map(({x}) => x))
  const top = scene.farFace.y - 0.11
  const foot = scene.zone.y1 + 0.02
  const width = Math.min(
    Math.max(w, h * aspect),
    (w * 0.94) / (1 - 2 * first),
    (h * aspect) / (foot - top),
  )
  const height = width / aspect
  const middled = h / 2 - (height * (top + foot)) / 2
  const y = height <= h ? (h - height) / 2 : Math.min(0, Math.max(middled, h - height))
  return {x: (w - width) / 2, y, w: width, h: height}
}
