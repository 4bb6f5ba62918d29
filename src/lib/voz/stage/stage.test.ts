import {expect, test} from 'vitest'
import type {Team} from '../engine/types'
import {ART_HOLES} from '../look/board-art'
import {PIECE_CM, PIECE_DRAWN, PIECE_KINDS, pieceFoot} from '../look/pieces'
import {SCENE_12} from '../look/scene-12'
import {benchReach, liesClear} from './clear'
import {farRowFromNames} from './far-row'
import {chipsFitEvenly, cryBeside, laneOf} from './lane'
import {cmAt, lookOf, overlap, pileBox} from './lookups'
import {FRAME, PILE_HALF, PILE_W, PLATE_TAIL} from './measures'
import {numbersRoom} from './numbers-room'
import {seatBoxesOf} from './seat-boxes'
import {makeSceneStage, makeStage} from './stage'
import type {Box, SigStage} from './types'

/** Phones and tablets on their side. */
const WINDOWS = [
  [640, 360],
  [667, 375],
  [740, 360],
  [800, 360],
  [844, 390],
  [873, 393],
  [932, 430],
  [1024, 768],
  [1280, 720],
  [1280, 800],
]

const table = (near: number, far: number) => [
  ...Array<{team: Team}>(near).fill({team: 0}),
  ...Array<{team: Team}>(far).fill({team: 1}),
]

/** A notch at each side, and a column of buttons where reading begins. */
function insetsOf(notch: number, rail: number, rtl: boolean) {
  const sides = [notch + rail, notch]
  if (rtl) sides.reverse()
  return {top: 0, bottom: 0, left: sides[0], right: sides[1]}
}

const at = (
  [w, h]: number[],
  near = 1,
  far = 1,
  {holes = 12, side = 0, rail = 0, rtl = false, span = undefined as number | undefined} = {},
) => makeStage(w, h, holes, table(near, far), insetsOf(side, rail, rtl), span, 'sand', rtl)

/** Everything on a stage that one has to see. */
function thingsOf(stage: SigStage): [name: string, box: Box][] {
  const seats = stage.seats.flatMap(({x, y}, seat): [string, Box][] => {
    const {size, name, nameMax = 0} = lookOf(stage, seat)
    const frame = size + FRAME
    const width = nameMax + PLATE_TAIL
    const left = name === 'right' ? x + frame / 2 + 2 : x - frame / 2 - 2 - width
    return [
      [`face ${seat}`, {x: x - frame / 2, y: y - frame / 2, w: frame, h: frame}],
      [
        `name ${seat}`,
        name === 'below' ? seatBoxesOf(stage, seat)[1] : {x: left, y: y - 9, w: width, h: 18},
      ],
    ]
  })
  return [
    ...seats,
    ['near pile', pileBox(stage.piles![0], PILE_W, PILE_HALF)],
    ['far pile', pileBox(stage.piles![1], PILE_W, PILE_HALF)],
    ['numbers', stage.numbers!],
    ['prompt', stage.promptRoom!],
  ]
}

/** What pieces of every kind take when they stand on every hole. */
const piecesOf = (stage: SigStage): Box[] =>
  stage.pits.flat().flatMap(pit =>
    PIECE_KINDS.map(kind => {
      const unit = PIECE_CM * cmAt(stage, pit.y) * stage.pieceScale![kind]
      const foot = pieceFoot(kind, stage.board)
      const {x0, x1, y0, y1} = PIECE_DRAWN[kind]
      return {
        x: pit.x - (foot.x - x0) * unit,
        y: pit.y - (foot.y - y0) * unit,
        w: (x1 - x0) * unit,
        h: (y1 - y0) * unit,
      }
    }),
  )

test.each(WINDOWS)('in %i by %i nothing lies on anything, whoever sits there', (w, h) => {
  const faults = new Set<string>()
  for (const holes of ART_HOLES) {
    for (const [side, rail] of [
      [0, 0],
      [47, 0],
      [0, 54],
      [47, 54],
    ]) {
      for (const rtl of [false, true]) {
        for (let seating = 0; seating < 16; seating++) {
          const near = 1 + (seating % 4)
          const far = 1 + Math.floor(seating / 4)
          const stage = at([w, h], near, far, {holes, side, rail, rtl})
          const where = `${near} to ${far}, ${holes} holes, notch ${side}, rail ${rail}, rtl ${rtl}`
          const {left, right} = stage.insets
          const things = thingsOf(stage)
          const pieces = piecesOf(stage)
          for (const [i, [name, box]] of things.entries()) {
            for (const [other, taken] of things.slice(i + 1)) {
              if (overlap(box, taken)) faults.add(`${name} on ${other}: ${where}`)
            }
            if (pieces.some(piece => overlap(box, piece)))
              faults.add(`${name} on a piece: ${where}`)
            const isOut =
              box.x < left || box.x + box.w > w - right || box.y < 0 || box.y + box.h > h
            if (isOut) faults.add(`${name} is cut: ${where}`)
          }
          const isCut = pieces.some(({x, w: wide}) => x < left || x + wide > w - right)
          if (isCut) faults.add(`a piece is cut: ${where}`)
        }
      }
    }
  }
  expect([...faults]).toEqual([])
})

test('the measures of a phone with a notch on each side', () => {
  const stage = at([844, 390], 1, 1, {side: 47})
  expect(stage.avatar).toBe(41)
  expect(stage.zone.h).toBeGreaterThanOrEqual(98)
  expect(stage.insets.bottom).toBe(6)
  expect(at([844, 390], 1, 1, {side: 47, holes: 16}).stick).toEqual(stage.stick)
  expect(at([844, 200]).zone.h).toBe(60)
})

test('what is at the left for one way of reading is at the right for the other; the board is not', () => {
  const ltr = at([800, 360], 3, 2)
  const rtl = at([800, 360], 3, 2, {rtl: true})
  expect(rtl.pits).toEqual(ltr.pits)
  expect(rtl.seats.map(({x}) => Math.round(800 - x))).toEqual(ltr.seats.map(({x}) => Math.round(x)))
  expect(numbersRoom(ltr, false).corner).toBe('left')
  expect(numbersRoom(rtl, true).corner).toBe('right')
})

test('a board in a box of its own has its rows in the middle, as wide as asked', () => {
  const {pits, promptRoom, prompt, zone} = at([400, 300], 1, 1, {span: 0.8})
  const first = pits[0][0].x
  const last = pits[0][11].x
  expect(last - first).toBeCloseTo(320)
  expect(first + last).toBeCloseTo(400)
  expect(zone.y).toBeCloseTo(prompt + 14)
  expect(promptRoom).toBeUndefined()
})

test.each([
  [390, 420],
  [390, 260],
  [640, 360],
])('the painted scene shows the one across and the sticks in %i by %i', (w, h) => {
  const stage = makeSceneStage(w, h, table(3, 2), SCENE_12)
  const {seats, zone, pits, img} = stage
  expect(seats[3]).toEqual(seats[4])
  expect(seats[0]).toEqual(seats[2])
  expect(seats[3].y - 19).toBeGreaterThan(0)
  expect(zone.y + zone.h).toBeLessThan(h)
  expect(pits[0][0].x).toBeGreaterThan(0)
  expect(img.x + img.w / 2).toBeCloseTo(w / 2)
})

// Names

const NAMES = [60, 180, 40, 110]
const widthsOf = (stage: SigStage, names: number[]) =>
  stage.seatSide.map((side, seat) => (side === 'far' ? names[seat - 1] : undefined))

test.each([false, true])('far names share their row by their widths (rtl: %s)', rtl => {
  const stage = at([640, 360], 1, 4, {rtl})
  const spread = farRowFromNames(stage, widthsOf(stage, NAMES))
  const rooms = spread.look!.slice(1).map(({nameMax}) => nameMax)
  expect(rooms[1]).toBeGreaterThan(rooms[3])
  expect(rooms[3]).toBeGreaterThan(rooms[0])
  const things = thingsOf(spread).filter(([name]) => !name.endsWith(' 0'))
  for (const [i, [, box]] of things.entries()) {
    // They may touch, but not more.
    const inner = {...box, x: box.x + 0.01, w: box.w - 0.02}
    expect(things.slice(i + 1).some(([, other]) => overlap(inner, other))).toBe(false)
  }
})

test.each([
  ['two far seats', 2, NAMES],
  ['a name that is not measured', 3, [60, 180]],
  ['names that fit as they are', 4, [20, 20, 20, 20]],
])('%s change nothing', (_, far, names) => {
  const stage = at([640, 360], 1, far)
  expect(farRowFromNames(stage, widthsOf(stage, names))).toBe(stage)
})

test('names of a bench reach into the zone only beside their own line', () => {
  const stage = at([844, 390], 4, 1)
  const [, left] = stage.seats
  const reach = benchReach(stage, 'left', left.y, left.y + 4)!
  expect(reach).toBeCloseTo(left.x + 18 + stage.look![1].nameMax + PLATE_TAIL)
  expect(benchReach(stage, 'left', 0, left.y - 9)).toBeNull()
  expect(benchReach(at([844, 390], 2, 1), 'left', 0, 390)).toBeNull()
})

test('a turned stick is clear of a box that its own box would touch', () => {
  const stick = {len: 100, thick: 10}
  const box = {x: 25, y: -35, w: 10, h: 10}
  expect(liesClear({x: 0, y: 0, rot: 45}, stick, [box], 0)).toBe(true)
  expect(liesClear({x: 0, y: 0, rot: -45}, stick, [box], 0)).toBe(false)
  // Touching is not lying on it.
  const beside = {x: 53, y: 0, w: 10, h: 10}
  expect(liesClear({x: 0, y: 5, rot: 0}, stick, [beside], 3)).toBe(true)
  expect(liesClear({x: 0, y: 5, rot: 0}, stick, [beside], 4)).toBe(false)
})

test('a cry opens beside the only one across, away from the name', () => {
  const stage = at([640, 360], 1, 1)
  expect(cryBeside(stage, 1, false)).toMatchObject({side: 'left', out: 6, maxWidth: 148})
  expect(cryBeside(at([640, 360], 1, 1, {rtl: true}), 1, true)).toMatchObject({side: 'right'})
  expect(cryBeside(stage, 0, false)).toBeNull()
  expect(cryBeside(at([640, 360], 1, 2), 1, false)).toBeNull()
})

test('who waits says so beside the face, and never where sticks fall', () => {
  expect(laneOf(at([640, 360], 1, 1), 1)).toMatchObject({side: 'left'})
  expect(laneOf(at([640, 360], 1, 2), 1)).toBeNull()
  expect(laneOf(at([640, 360], 2, 1), 1)).toBeNull()
  const stage = at([1280, 800], 2, 1)
  const lane = laneOf(stage, 1)
  expect(lane?.side).toBe('right')
  const face = stage.seats[1].x + (stage.avatar + FRAME) / 2
  expect(face + (lane?.width ?? 0)).toBeLessThanOrEqual(stage.zone.x)
})

test.each([
  [300, [60, 100], false, true],
  [300, [60, 131], false, false],
  [300, [60, 100], true, true],
  [270, [60, 100], true, false],
  [10, [60, 0], true, true],
])('in %i points chips of %j fit evenly (art: %s): %s', (width, chips, art, fit) => {
  expect(chipsFitEvenly(width, chips, art)).toBe(fit)
})
