/*
 * Checks the marks of walkers on real stages: that a row looks even, that no stroke ends on a
 * piece, and that places are stored and reused. The strokes are rebuilt from each place and
 * compared with piece rectangles worked out here, apart from the code that chose the place. The
 * last test takes bare vectors instead of a stage and covers the bounds of a mark's size and its
 * dashes.
 */
import {expect, test} from 'vitest'
import {PIECE_CM, PIECE_DRAWN, PIECE_KINDS, pieceFoot} from '@/lib/voz/look/pieces'
import {type SigPieces, theirPieces} from '@/lib/voz/seats/table'
import {cmAt} from '../lookups'
import {stepSpot} from '../spots'
import {makeStage} from '../stage'
import {dashesOf, strokesOf, walkerLie} from './lie'
import {walkerPlaceAt, walkerPlaces} from './places'

const SEATS = [{team: 0}, {team: 1}] as const
const stageOf = (w: number, h: number, holes: number, side = 0) =>
  makeStage(w, h, holes, SEATS, {top: 0, bottom: 0, left: side, right: side})

const WINDOWS = [
  [640, 360, 0],
  [640, 360, 47],
  [844, 390, 47],
  [1280, 800, 0],
]

test.each(WINDOWS)(
  'on 12 holes in %i by %i (notch %i) the marks of a row stand alike',
  (w, h, side) => {
    const stage = stageOf(w, h, 12, side)
    for (const team of [0, 1] as const) {
      const places = [...walkerPlaces(stage, team, ['twigs', 'dung'], true).values()]
      // The map keeps the order in which places were laid, so the first twelve belong to one row
      // and the rest to the next.
      for (const row of [places.slice(0, 12), places.slice(12)]) {
        expect(new Set(row.map(place => `${place.where} ${place.double}`)).size).toBe(1)
      }
    }
  },
)

test.each([12, 16, 21])('on %i holes no mark lies on a piece', holes => {
  const stage = stageOf(844, 390, holes, 47)
  const kinds: [SigPieces, SigPieces] = ['twigs', 'dung']
  for (const team of [0, 1] as const) {
    for (const [at, place] of walkerPlaces(stage, team, kinds)) {
      // A tight place promises no clearance, so the check below would mean little for it.
      expect(place.where).not.toBe('tight')
      if (holes > 12) expect(place.double).toBe(false)
      const ends = strokesOf(place, place.double).flatMap(({x, y, length, turn}) =>
        [-1, 1].map(end => {
          // The strokes lie in a square that points along the row: to the right or to the left.
          const forth = Math.abs(place.angle) < 90 ? 1 : -1
          const angle = (turn * Math.PI) / 180
          const half = (end * length) / 2
          return {
            x: place.cx + forth * (x + half * Math.cos(angle) - place.box / 2),
            y: place.cy + forth * (y + half * Math.sin(angle) - place.box / 2),
          }
        }),
      )
      // Comparing with `pit === own` needs the very object from the stage's pits, not an equal
      // one.
      const own = stepSpot(stage, team, at)
      for (const [row, pits] of stage.pits.entries()) {
        for (const pit of pits) {
          // The same rule as in standingOn: the middle rows hold only the other side's kind, the
          // outer ones both.
          const standing = row === 1 || row === 2 ? [kinds[team === 0 ? 1 : 0]] : kinds
          for (const kind of pit === own ? [kinds[team]] : standing) {
            // Foot and scale have to be applied just as artRect does, or the rectangles would not
            // match what the places avoid.
            const unit = PIECE_CM * cmAt(stage, pit.y) * stage.pieceScale![kind]
            const {x0, x1, y0, y1} = PIECE_DRAWN[kind]
            const foot = pieceFoot(kind, 'sand')
            const covers = ends.some(
              end =>
                end.x > pit.x - (foot.x - x0) * unit &&
                end.x < pit.x + (x1 - foot.x) * unit &&
                end.y > pit.y - (foot.y - y0) * unit &&
                end.y < pit.y + (y1 - foot.y) * unit,
            )
            expect(covers).toBe(false)
          }
        }
      }
    }
  }
})

test('places are worked out once for a stage, and for every kind of pieces', () => {
  const stage = stageOf(844, 390, 16)
  const all = PIECE_KINDS.map(kind => walkerPlaces(stage, 0, [kind, theirPieces(kind)]))
  expect(new Set(all).size).toBe(3)
  // toBe asks for the same map, which shows that equal kinds in a new array still find the stored
  // one.
  expect(walkerPlaces(stage, 0, ['twigs', 'dung'])).toBe(all[0])
  // On 16 holes the second half of the path runs from 32 to 63.
  expect([...all[0].keys()]).toEqual(Array.from({length: 32}, (_, i) => 32 + i))
  // On the first half of the path a mark lies as it would on an empty board.
  expect(walkerPlaceAt(stage, 0, 3, ['twigs', 'dung'])).toMatchObject({
    where: 'row',
    double: false,
    cx: stage.pits[0][3].x + 0.42 * (stage.pits[0][4].x - stage.pits[0][3].x),
  })
})

test('a mark keeps its size between near and far holes, and its dashes lie on its strokes', () => {
  const lie = walkerLie({x: 0, y: 0}, {x: -0.2, y: 0})
  // A step of 0.2 is raised to a reach of 1, and the arm of 0.21 that follows to the least of 8. A
  // step of 90 would give 18.9 and is cut to 10.
  expect(lie).toMatchObject({reach: 1, arm: 8, angle: 180})
  expect(walkerLie({x: 0, y: 0}, {x: 90, y: 0}).arm).toBe(10)
  const [upper, lower] = strokesOf(walkerLie({x: 0, y: 0}, {x: 50, y: 0}), false)
  expect([upper.turn, lower.turn]).toEqual([45, -45])
  // Each dash is a third of the stroke and sits a third of its length from the middle, so the
  // middle third stays open and both ends are kept.
  const dashes = dashesOf(upper)
  expect(dashes.map(({length}) => length)).toEqual([upper.length / 3, upper.length / 3])
  expect((dashes[0].x + dashes[1].x) / 2).toBeCloseTo(upper.x)
})
