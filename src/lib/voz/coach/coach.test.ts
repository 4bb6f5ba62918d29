/*
 * Plays whole lessons through the engine and checks what the coach says, how large its card is and
 * where it lies. A helper makes the moves and hands each course and state to a callback, which
 * gathers the kinds of lines or measures the card. Other tests call the placing and measuring
 * functions directly, with default options of which each changes a few. Nothing is drawn; all
 * checks are on boxes, numbers and words.
 */
import {expect, test} from 'vitest'
import {applySig} from '../engine/engine'
import {movesFor} from '../engine/moves'
import type {SigRules} from '../engine/rules'
import type {SigState} from '../engine/types'
import {beginCourse, type Course, endCourse, follow, nextLine} from '../lesson/course'
import {lessonGame} from '../lesson/lesson'
import {overlap} from '../stage/lookups'
import {restSpots} from '../stage/spots'
import {makeStage} from '../stage/stage'
import type {Translate} from '../words/call'
import {cardHeight, lowSizes, wrappedLines} from './card'
import {coachFocus, decide, killsOf} from './coach'
import {bottomPlace, placeCoach, topPlace} from './place'
import type {CoachOptions, LessonLine} from './types'
import {coachWords} from './words'

const MAIN = {openStart: true}
const GAMES = {edition: 2, oct31: true, sharib: true} as const
const SEATS = [{team: 0}, {team: 1}] as const

/** The lesson has a column of buttons where reading begins. */
const RAIL = 54

/**
 * The column of buttons is added to the notch on the reading side only: with a notch of 47 the
 * insets are 101 and 47, and the other way round from right to left.
 */
function stageOf(w: number, h: number, side = 0, rtl = false) {
  const sides = [side + RAIL, side]
  if (rtl) sides.reverse()
  const insets = {top: 0, bottom: 0, left: sides[0], right: sides[1]}
  return makeStage(w, h, 12, SEATS, insets, undefined, 'sand', rtl)
}

/** Plays a lesson as a beginner who takes what there is to take, and shows each moment of it. */
function play(rules: Partial<SigRules>, see: (course: Course, state: SigState) => void) {
  let state = lessonGame(rules)
  let course = beginCourse(state)
  // The state before the first step is shown too, or the opening line would be missed.
  see(course, state)
  const thrown: string[] = []
  // The limit of 200 steps keeps a lesson that never reaches "done" from running forever.
  for (let step = 0; step < 200 && !course.lines.some(({kind}) => kind === 'done'); step++) {
    const moves = movesFor(state)
    // A move that kills comes first, then simply the first one. Where there is no move, the seat
    // throws.
    const move = moves.find(({kill}) => kill !== null) ?? moves[0]
    const seat = state.turn
    const after = applySig(
      state,
      move
        ? {type: 'move', seat, piece: move.piece, steps: move.steps, back: move.back}
        : {type: 'throw', seat},
    )
    for (const event of after.events) if (event.type === 'throw') thrown.push(event.roll.name)
    // The course needs the state before the events as well as after them, so the state is replaced
    // only afterwards.
    course = follow(course, state, after.events, after.state)
    state = after.state
    see(course, state)
  }
  return thrown
}

test.each([
  ['the main app', MAIN, true],
  ['the games edition', GAMES, false],
])('the lesson of %s shows every throw but the rarest in four turns', (_, rules, kills) => {
  const kinds: string[] = []
  const thrown = play(rules, ({lines}) => kinds.push(...lines.map(({kind}) => kind)))
  const start = ['five', 'three', 'sig', 'five', 'five', 'four', 'six', 'six', 'hajba', 'five']
  // Only the first ten throws are compared; the lesson may go on after them.
  expect(thrown.slice(0, 10)).toEqual(start)
  // A line is seen again at each step that it stays, so the kinds are compared as a set. Danger is
  // expected only under the first rules.
  expect(new Set(kinds)).toEqual(
    new Set(['first', 'turn', 'read', 'place', 'house', 'done', ...(kills ? ['danger'] : [])]),
  )
  expect(kinds[0]).toBe('first')
})

/** No language says anything longer. */
const LONGEST = 'abcdefgh '.repeat(10).trim()

test.each([
  [640, 360, 0],
  [640, 360, 47],
  [844, 390, 47],
  [1280, 800, 0],
])('in %i by %i (notch %i) the card covers nothing that it speaks of', (w, h, side) => {
  // Troubles are gathered by name and compared at the end, so one run reports every kind of line
  // that fails, each once.
  const covered = new Set<string>()
  for (const rtl of [false, true]) {
    const stage = stageOf(w, h, side, rtl)
    for (const fontScale of [0.85, 1, 1.3, 2]) {
      for (const rules of [MAIN, GAMES]) {
        play(rules, ({lines}, state) => {
          for (const line of lines) {
            // Only a "place" line has pieces to pick from. Null is the case where none is picked,
            // and the set drops repeats, as one piece can have several moves.
            const picks = line.kind === 'place' ? movesFor(state).map(({piece}) => piece) : []
            for (const pick of [null, ...new Set(picks)]) {
              const {place} = decide(line, pick, {
                stage,
                state,
                isRTL: rtl,
                fontScale,
                thrown: false,
                names: ['Abderrahmane El Idrissi', 'Khadijetou'],
                // Whatever gets translated comes out at full length, which tests the card at its
                // largest.
                translate: () => LONGEST,
              })
              const {x, y, w: wide, h: tall} = place.box
              // The card must stay off the notch width on both sides and inside the screen from
              // top to bottom.
              if (x < side || x + wide > w - side || y < 0 || y + tall > h) {
                covered.add(`${line.kind} is cut`)
              }
              const speaksOf = coachFocus(stage, state, line, pick)
              if (speaksOf.some(box => overlap(box, place.box))) covered.add(line.kind)
            }
          }
        })
      }
    }
  }
  expect([...covered]).toEqual([])
})

/**
 * The changes are spread last, so they win over the defaults.
 */
const options = (more: Partial<CoachOptions> = {}): CoachOptions => ({
  words: LONGEST,
  buttons: [],
  bare: false,
  board: false,
  keepClear: [],
  isRTL: false,
  names: ['Amina', 'Lalla'],
  kills: [0, 0],
  ...more,
})

test('a card that finds every place taken lies low, or on top where nothing is low', () => {
  const stage = stageOf(844, 390)
  // One box over the whole stage, so no place can be clear of it.
  const everywhere = [{x: 0, y: 0, w: 844, h: 390}]
  const board = {board: true, keepClear: everywhere}
  expect(placeCoach(stage, options(board)).dock).toBe('bottom')
  // Beside such a bundle nothing has room; only what speaks of the board may cover it.
  const sticks = {x: 150, y: 280, w: 540, h: 60}
  // Null means that no place was found at the bottom, and placeCoach then has to choose.
  expect(bottomPlace(stage, options({sticks}))).toBeNull()
  expect(placeCoach(stage, options({pieces: everywhere, sticks})).dock).toBe('top')
  expect(placeCoach(stage, options({...board, sticks})).dock).toBe('bottom')
})

test('the near pile is in the way once it has taken something', () => {
  const stage = stageOf(844, 390)
  const numbers = {...stage, numbers: {x: 0, y: 0, w: 0, h: 0}}
  // Both cards have the same words, long enough to be wide, and differ only in the kills, so a
  // shift can only come from the pile.
  const before = bottomPlace(numbers, options({words: LONGEST.repeat(4)}))!
  const after = bottomPlace(numbers, options({words: LONGEST.repeat(4), kills: [1, 0]}))!
  expect(after.place.box.x).toBeGreaterThanOrEqual(before.place.box.x)
  expect(after.place.box.x).toBeGreaterThan(50)
})

test('the card goes to the side where one begins to read', () => {
  // 54 for the column and 8 beyond it; from right to left the same distance counts from the right
  // edge.
  expect(topPlace(stageOf(844, 390), options()).left).toBe(RAIL + 8)
  expect(topPlace(stageOf(844, 390, 0, true), options({isRTL: true})).right).toBe(RAIL + 8)
})

test('the height of a card follows its words and buttons', () => {
  const two = options({words: 'one two three four'})
  // A letter is 0.56 * 13 = 7.28 wide. "one two" takes 50.96 and fits in 60, "three" would make it
  // 94.64 and starts a line, and "four" would bring that to 72.8 and starts the third.
  expect(wrappedLines('one two three four', 60, 1)).toBe(3)
  expect(wrappedLines('one two three four', 600, 1)).toBe(1)
  const plain = cardHeight(two, 300, 'top')
  // On top a button adds 3 + 2 + 36 = 41 to the plain height of 56.
  expect(cardHeight({...two, buttons: ['Got it']}, 300, 'top')).toBeGreaterThan(plain + 36)
  // At the bottom the buttons stand beside the words.
  expect(cardHeight({...two, buttons: ['Got it']}, 300, 'bottom')).toBeLessThan(plain + 36)
})

test('text scales at the bottom run from the phone’s own down to the least', () => {
  const sizes = lowSizes(1.3)
  expect([sizes[0], sizes.at(-1)]).toEqual([1.3, 0.85])
  // The steps down from 1.3 and the fixed scales both give 1 and 0.9; rounding makes them equal,
  // so each is tried once.
  expect(sizes).toEqual([...new Set(sizes)].sort((a, b) => b - a))
  // A phone set below the least scale keeps its own.
  expect(lowSizes(0.8)).toEqual([0.8])
})

/**
 * Fills in the {name} places from the values; a value that isn't given would show as "undefined".
 */
const translate: Translate = ({message = '', values = {}}) =>
  message.replace(/\{(\w+)\}/g, (_, name) => String(values[name]))

test('every case has words of its own', () => {
  const rolls = ['sig', 'bagra', 'hajba', 'four', 'five'] as const
  const lines: LessonLine[] = [
    ...[true, false].flatMap((sharib): LessonLine[] => [
      {kind: 'first', sharib},
      ...rolls.map(roll => ({kind: 'read' as const, sharib, roll})),
    ]),
    {kind: 'turn'},
    {kind: 'place', kill: true, numbers: [4, 6]},
    {kind: 'place', kill: false, numbers: [4, 6]},
    {kind: 'house', ate: [3], donkey: false},
    {kind: 'house', ate: [], donkey: false},
    {kind: 'house', donkey: true},
    {kind: 'house', donkey: false},
    {kind: 'danger', pieces: [3]},
    {kind: 'danger', pieces: []},
    {kind: 'done', killed: true},
    {kind: 'done', killed: false},
  ]
  const words = lines.map(line => coachWords(line, translate))
  // Numbers read alike whatever the start.
  expect(new Set(words).size).toBe(lines.length - 1)
  // LONGEST has 89 characters, ten times nine less the last space, so this limit keeps the
  // messages near the length that the placing test tries.
  expect(words.filter(({length}) => length > 90)).toEqual([])
  expect(words.join()).toContain('4 · 6')
})

test('a piece that is off the board needs no room', () => {
  const state = lessonGame(MAIN)
  const stage = stageOf(844, 390)
  const danger: LessonLine = {kind: 'danger', pieces: [0, 1]}
  expect(coachFocus(stage, state, danger, null)).toHaveLength(2)
  // At -1 the piece is off the board, so its box drops out of the focus. The kills and resting
  // spots below are counted with this piece gone.
  state.pieces[0].at = -1
  expect(coachFocus(stage, state, danger, null)).toHaveLength(1)
  expect(killsOf(state)).toEqual([0, 1])
  expect(restSpots(stage, state).size).toBe(23)
})

test('lines make room for the next one, and the last one stays', () => {
  const lines: LessonLine[] = [{kind: 'house', ate: [], donkey: false}, {kind: 'turn'}]
  const course: Course = {lines, turns: 1, ate: [], isOver: false}
  // The first call drops the "house" line; the second finds only one left and keeps it.
  expect(nextLine(nextLine(course)).lines).toEqual([{kind: 'turn'}])
  const over = endCourse(course)
  const state = lessonGame(MAIN)
  // An ended course comes back as the same object, even when a pass event arrives.
  expect(follow(over, state, [{type: 'pass', seat: 1, to: 0, lost: []}], state)).toBe(over)
})
