import type {LessonLine} from '../coach/types'
import type {SigEvent, SigState} from '../engine/types'
import {LESSON_ME, linesOf} from './lesson'

/** After so many turns of their own the learner knows the way. */
const TURNS = 7

/** How long a line stays that waits for nobody, in milliseconds. */
export const LINE_MS = 3600

/** Where a lesson stands. */
export interface Course {
  /** What is to be said now, the first line first. */
  lines: LessonLine[]
  /** The learner's turns that have ended. */
  turns: number
  /** What the house took in its turn. */
  ate: number[]
  /** The coach has said its last. */
  isOver: boolean
}

export const beginCourse = (state: SigState): Course => ({
  lines: linesOf(state, [], state),
  turns: 0,
  ate: [],
  isOver: false,
})

/** The lesson after a step of the match. */
export function follow(
  course: Course,
  before: SigState,
  events: readonly SigEvent[],
  state: SigState,
): Course {
  // What ends the lesson stays until it is answered.
  if (course.isOver || course.lines[0]?.kind === 'done') return course
  const ends = events.some(event => event.type === 'pass' && event.seat === LESSON_ME)
  const turns = course.turns + (ends ? 1 : 0)
  const lines = linesOf(before, events, state)
  const done = lines.find(({kind}) => kind === 'done')
  if (done) return {...course, turns, lines: [done]}
  if (state.phase === 'over') return {...course, lines: [], isOver: true}
  const isMine = state.turn === LESSON_ME
  // What the house does with several numbers is told once, when it has played.
  const ate = [
    ...course.ate,
    ...lines.flatMap(line => (line.kind === 'house' ? (line.ate ?? []) : [])),
  ]
  if (!isMine) return {...course, turns, ate, lines: lines.filter(({kind}) => kind === 'read')}
  if (turns >= TURNS && before.turn !== LESSON_ME) {
    return {...course, turns, ate: [], lines: [{kind: 'done', killed: false}]}
  }
  const told = lines.map(line => (line.kind === 'house' && line.ate ? {...line, ate} : line))
  return {...course, turns, ate: [], lines: told}
}

/** A line that waits for the learner: the others make room by themselves. */
export const waits = ({kind}: LessonLine) => kind !== 'read' && kind !== 'house'

/** The next line, when one was read. The last one stays. */
export const nextLine = (course: Course): Course =>
  course.lines.length > 1 ? {...course, lines: course.lines.slice(1)} : course

/** The learner goes on without the coach. */
export const endCourse = (course: Course): Course => ({...course, lines: [], isOver: true})
