/*
 * Checks the timing of the figure's pictures and faces, the places of the tent's set pieces, and
 * the counts and sizes of the shapes behind the worlds. The tent tests build their stages with
 * makeStage, so a change of layout there can fail them as well.
 */
import {describe, expect, it, test} from 'vitest'
import {overlap} from '@/lib/voz/stage/lookups'
import {makeStage} from '@/lib/voz/stage/stage'
import {FADE_MS, figureLength, LOOK_MS, lookAt, takeAt, takesOf} from './figure'
import {MOUND_HOLES} from './room/MiniMound'
import {clearOfHoles, dressingSide, hemTassels} from './set-pieces'
import {wallPath} from './worlds/Ksar'
import {STARS} from './worlds/Night'

/**
 * Left and right differ, so that a mix-up of the two sides shows in the result.
 */
const insets = {top: 0, bottom: 0, left: 47, right: 12}
const seats = (far: number) => [{team: 0}, ...Array.from({length: far}, () => ({team: 1}))] as const
const stageOf = (far: number, w = 844, h = 390) => makeStage(w, h, 12, seats(far) as never, insets)

describe('the figure', () => {
  // Four cells of 100 ms make a clip of 400 ms.
  const clip = (frame: number) => ({key: 0, frame, patch: {cells: [0, 0, 0, 0]}})
  const actions = {throw: clip(100), move: clip(100), celebrate: clip(100), upset: clip(100)}
  const takes = takesOf(
    [
      {action: 'throw', at: -150},
      {action: 'move', at: 1000},
      {action: 'upset', at: 1200},
    ],
    {actions} as never,
  )

  // The throw began at -150, so at 0 it is 150 ms in and shows picture 1. It ends at 250, yet 400
  // still gives picture 3, as the last picture is held while it fades. At 1200 upset cuts off
  // move, which would have run to 1400.
  it.each([
    [0, 'throw', 1],
    [249, 'throw', 3],
    [400, 'throw', 3],
    [600, undefined, undefined],
    [1199, 'move', 1],
    [1300, 'upset', 1],
  ])('%s ms into a step shows %s, picture %s', (now, action, cell) => {
    const take = takeAt(takes, now)
    expect([take?.action, take?.cell]).toEqual([action, cell])
  })

  test('the last picture fades into rest', () => {
    expect(takeAt(takes, 250 + FADE_MS / 2)?.shown).toBeCloseTo(0.5)
    // The last take starts at 1200 and runs 400 ms; its fade counts towards the length.
    expect(figureLength(takes, [])).toBe(1600 + FADE_MS)
  })

  test('a look comes, stays and goes, and gives way to the next', () => {
    const looks = [
      {face: 'smile', at: 0},
      {face: 'frown', at: 1000},
    ] as const
    expect(lookAt(looks, FADE_MS / 2)).toEqual({face: 'smile', shown: 0.5})
    expect(lookAt(looks, 1000 + FADE_MS + LOOK_MS)).toEqual({face: 'frown', shown: 1})
    // A look fades in, stays for LOOK_MS and fades out. The end is exclusive: at that very moment
    // there is no look left.
    expect(lookAt(looks, 1000 + 2 * FADE_MS + LOOK_MS)).toBeNull()
  })
})

describe('the tent', () => {
  test('side pieces mirror each other within the insets', () => {
    const stage = stageOf(1)
    expect(dressingSide(stage).lantern.x).toBe(844 - 12 - 30)
    expect(dressingSide(stage, 'left').lantern.x).toBe(47 + 30)
    const [column] = dressingSide(stage).things('khaima')
    expect(column.h).toBe(0.2 * 390 + 106)
    expect(dressingSide(stage).things('ksar')).toEqual([])
  })

  it.each([
    [640, 360],
    [844, 390],
    [1280, 800],
  ])('nothing beside the board covers a hole in a window of %s by %s', (w, h) => {
    for (const side of ['left', 'right'] as const) {
      const stage = stageOf(1, w, h)
      const {lantern, tray, fire} = clearOfHoles(stage, side)
      const boxes = [
        {x: lantern.x - 14, y: lantern.top + 50, w: 28, h: 56},
        {x: tray.x - 45, y: tray.y - 32, w: 90, h: 54},
        {x: fire.x - 21, y: fire.y - 42, w: 42, h: 42},
      ]
      const holes = stage.pits
        .flat()
        .map(({x, y, cm}) => ({x: x - cm, y: y - cm, w: 2 * cm, h: 2 * cm}))
      // Filtering down to the boxes that meet a hole lets a failure print which ones they are.
      expect(boxes.filter(box => holes.some(hole => overlap(box, hole)))).toEqual([])
    }
  })

  test('no tassel hangs over a face or its name', () => {
    // One far seat stands in the middle of the edge.
    expect(hemTassels(stageOf(1))).toEqual([211, 633])
    const bare = {...stageOf(1), seats: [], look: undefined}
    // The three joints of four scallops on 844 lie at 211, 422 and 633; without seats none is
    // dropped.
    expect(hemTassels(bare)).toEqual([211, 422, 633])
  })
})

test('the worlds hold what they are drawn from', () => {
  expect(STARS).toHaveLength(90)
  // Each of the 46 teeth adds five L, the closing line adds two, and the piece before the first L
  // makes the third.
  expect(wallPath().split('L')).toHaveLength(46 * 5 + 3)
  expect(MOUND_HOLES).toHaveLength(40)
  // Rows hold ten holes, so index 9 is the last of a row; its distance from x 296 shows that the
  // two middle rows reach further.
  const reach = (row: number) => MOUND_HOLES[row * 10 + 9].x - 296
  expect([0, 1, 2, 3].map(reach)).toEqual([91.2, 98.8, 98.8, 91.2].map(x => expect.closeTo(x)))
})
