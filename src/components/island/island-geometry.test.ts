import {makeMutable} from 'react-native-reanimated'
import {beforeEach, expect, test} from 'vitest'
import {
  type DragForm,
  dragEnd,
  dragIsland,
  heldAt,
  type IslandValues,
  isIslandAtRest,
  settleTime,
} from './drag'
import {
  fieldDrop,
  type IslandForm,
  type IslandMoves,
  islandFrame,
  topMarkOpacity,
  wholeGround,
} from './shape'

const form: IslandForm = {
  becomesWhole: false,
  aboveBar: false,
  slideUp: false,
  growsInPlace: false,
  collapsedH: 0,
  fullH: 0,
  barBottom: 28,
  seat: 0,
  fieldBottom: 28,
  cornerOfGlass: 0,
  topInset: 24,
  sky: 0,
  screenH: 800,
}
const open: IslandMoves = {
  progress: 1,
  targetH: 400,
  expanded: 0,
  lift: 0,
  full: 0,
  sheet: 0,
  exitGrow: 0,
  bleed: 0,
  keyboard: 0,
}
const whole = {becomesWhole: true, cornerOfGlass: 40}

test.each<
  [string, Partial<IslandForm>, Partial<IslandMoves>, Partial<ReturnType<typeof islandFrame>>]
>([
  ['it begins as the pill', {}, {progress: 0}, {height: 46, bottom: 28, left: 20, topRadius: 23}],
  ['it opens over the bar', {}, {}, {height: 400, bottom: 28, left: 8, topRadius: 26, slide: 0}],
  ['its upper edge stays over the keyboard', {}, {keyboard: 300}, {height: 120, bottom: 308}],
  ['it is never less than the pill', {}, {keyboard: 600}, {height: 46, bottom: 608}],
  [
    'a form rises as it is',
    {rises: true},
    {targetH: 260, keyboard: 300},
    {height: 260, bottom: 308},
  ],
  ['as far as it can', {rises: true}, {targetH: 500, keyboard: 300}, {height: 456, bottom: 308}],
  [
    'a whole island begins as what it grows from',
    {...whole, origin: {left: 300, right: 20, bottom: 700, height: 40}},
    {progress: 0},
    {height: 40, bottom: 700, left: 300, right: 20, topRadius: 20, bottomRadius: 20},
  ],
  ['and rests at the foot', whole, {}, {height: 400, bottom: 8, topRadius: 34, bottomRadius: 32}],
  ['or above the bar', {...whole, aboveBar: true}, {}, {bottom: 28, bottomRadius: 26}],
  ['it rises with the keyboard', whole, {keyboard: 300}, {height: 400, bottom: 308}],
  ['as far as there is room', whole, {keyboard: 300, targetH: 700}, {height: 456, bottom: 308}],
  [
    'it fills the screen, and takes its corners',
    whole,
    {full: 1},
    {height: 800, bottom: 0, left: 0, right: 0, topRadius: 40, bottomRadius: 40},
  ],
  ['but for a sheet’s gap', whole, {full: 1, sheet: 1}, {height: 768, topRadius: 34}],
  [
    'or the room for what goes on behind it',
    {...whole, sky: 56},
    {full: 1, sheet: 1},
    {height: 720},
  ],
  ['which goes with the page it becomes', whole, {exitGrow: 1, sheet: 1}, {height: 800}],
  ['whole, it ends on the keyboard', whole, {full: 1, keyboard: 300}, {height: 492, bottom: 308}],
  ['a sliding one waits below the screen', {slideUp: true}, {progress: 0}, {slide: 98}],
  [
    'it reaches the screen’s sides',
    {},
    {bleed: 1},
    {left: 0, right: 0, bottom: 0, topRadius: 0, bottomRadius: 0},
  ],
  [
    'it rests at either of its heights',
    {growsInPlace: true, collapsedH: 300, fullH: 500},
    {expanded: 0.5, lift: 20},
    {height: 420},
  ],
])('%s', (_, shape, moves, frame) => {
  expect(islandFrame({...form, ...shape}, {...open, ...moves})).toMatchObject(frame)
})

test('the field keeps its place while the island moves around it', () => {
  for (const moves of [{progress: 0}, {progress: 0.4}, {full: 0.5}, {full: 1}]) {
    const frame = islandFrame({...form, ...whole}, {...open, ...moves})
    expect(frame.bottom - fieldDrop(form, frame, 0)).toBe(28)
  }
  expect(-fieldDrop(form, {...islandFrame(form, open), bottom: 0}, 300)).toBe(328)
})

test('the mark above the island comes last and goes first', () => {
  expect(topMarkOpacity(0.8, 0)).toBe(0)
  expect(topMarkOpacity(1, 0)).toBeCloseTo(0.55)
  expect(topMarkOpacity(1, 0.25)).toBeCloseTo(0)
})

const PLAIN: DragForm = {
  becomesWhole: false,
  growsIntoPage: false,
  expandable: false,
  liftRoom: 0,
}
const WHOLE = {...PLAIN, becomesWhole: true}
const TALLER = {...PLAIN, expandable: true, liftRoom: 200}
const PAGE = {...PLAIN, growsIntoPage: true}

let values: IslandValues
const look = () => ({
  full: values.full.get(),
  dragY: values.dragY.get(),
  lift: values.lift.get(),
  exitGrow: values.exitGrow.get(),
})
beforeEach(() => {
  values = {
    progress: makeMutable(1),
    full: makeMutable(0),
    exitGrow: makeMutable(0),
    lift: makeMutable(0),
    dragY: makeMutable(0),
    expanded: makeMutable(0),
    pageRoom: makeMutable(400),
    handing: makeMutable(false),
    startFull: makeMutable(false),
    onBar: makeMutable(false),
    baseTy: makeMutable(0),
    scrolled: makeMutable(0),
  }
})

test.each<[string, DragForm, number, Partial<ReturnType<typeof look>>]>([
  ['down, any island goes along', PLAIN, 30, {dragY: 30}],
  ['up, one that can’t grow stays', PLAIN, -30, {dragY: 0, lift: 0}],
  ['up, one that becomes whole grows with the finger', WHOLE, -100, {full: 0.25, dragY: 0}],
  ['never further than whole', WHOLE, -900, {full: 1}],
  ['one with two heights is lifted', TALLER, -150, {lift: 150}],
  ['and gives way beyond the second', TALLER, -300, {lift: 222}],
  ['one that opens a page grows into it', PAGE, -100, {exitGrow: 0.25, lift: 0}],
])('%s', (_, how, ty, moved) => {
  dragIsland(values, how, ty)
  expect(look()).toMatchObject(moved)
})

test('a whole island lets its list scroll, and collapses under the same finger without a jump', () => {
  values.full.set(1)
  values.startFull.set(true)
  const seen = [
    [120, 80],
    [160, 40],
    [200, 0],
    [240, 0],
    [200, 0],
  ].map(([ty, scroll]) => {
    values.scrolled.set(scroll)
    dragIsland(values, WHOLE, ty)
    return values.full.get()
  })
  expect(seen).toEqual([1, 1, 0.9, 0.8, 0.9])

  values.full.set(1)
  values.baseTy.set(0)
  values.scrolled.set(80)
  values.onBar.set(true)
  dragIsland(values, WHOLE, 100)
  expect(values.full.get()).toBe(0.75)
})

test('a finger takes a moving island where it is', () => {
  for (const [how, ty] of [
    [WHOLE, -130],
    [WHOLE, 40],
    [TALLER, -60],
    [PAGE, -90],
  ] as const) {
    dragIsland(values, how, ty)
    expect(heldAt(values)).toBeCloseTo(ty)
    dragIsland(values, how, 0)
  }
  values.handing.set(true)
  dragIsland(values, WHOLE, -100)
  expect(values.full.get()).toBe(0)
})

test.each<[DragForm, number, number, string]>([
  [PLAIN, 60, 0, 'rest'],
  [PLAIN, 60, 900, 'close'],
  [PLAIN, 140, 0, 'close'],
  [PLAIN, 140, -900, 'rest'],
  [WHOLE, -100, 0, 'rest'],
  [WHOLE, -100, -900, 'whole'],
  [WHOLE, -250, 0, 'whole'],
  [TALLER, -24, 0, 'rest'],
  [TALLER, -30, 0, 'lift'],
  [TALLER, -100, 900, 'rest'],
  [PAGE, -250, 0, 'page'],
  [PAGE, -250, 2000, 'rest'],
])('let go: %o at %i with speed %i: %s', (how, ty, velocity, end) => {
  dragIsland(values, how, ty)
  expect(dragEnd(values, how, velocity)).toBe(end)
})

test('the island settles as fast as the finger left it', () => {
  expect(settleTime(0.02 * 400)).toBe(160)
  expect(settleTime(700)).toBe(360)
  expect(settleTime(400, 4000)).toBe(200)
})

test('an island that moves in any way is not at rest', () => {
  expect(isIslandAtRest(values)).toBe(true)
  for (const [name, rest, moving] of [
    ['progress', 1, 0.98],
    ['dragY', 0, 1],
    ['lift', 0, 1],
    ['exitGrow', 0, 0.01],
    ['full', 1, 0.5],
  ] as const) {
    values[name].set(moving)
    expect(isIslandAtRest(values), name).toBe(false)
    values[name].set(rest)
  }
  expect(isIslandAtRest(values)).toBe(true)
})

test.each([
  ['at rest', [0, 30], {top: -50, height: 100, topRadius: 20, bottomRadius: 10}],
  ['half whole', [0.5, 30], {top: -75, height: 115, topRadius: 30, bottomRadius: 25}],
  ['whole', [1, 30], {top: -100, height: 130, topRadius: 40, bottomRadius: 40}],
  ['whole on a keyboard', [1, 30, 0, 0.4], {topRadius: 40, bottomRadius: 6}],
] as const)('a ground grows from its content, %s', (_, [k, extra, ...foot], expected) => {
  const shape = {contentTop: 50, contentBottom: 20, restTop: 20, restBottom: 10, display: 40}
  expect(wholeGround(shape, 100, k, extra, ...foot)).toMatchObject(expected)
})
