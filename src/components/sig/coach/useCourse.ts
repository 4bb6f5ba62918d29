import {useEffect, useState} from 'react'
import type {SigState} from '@/lib/sig/engine/types'
import {
  beginCourse,
  type Course,
  endCourse,
  follow,
  LINE_MS,
  nextLine,
  waits,
} from '@/lib/sig/lesson/course'
import type {SigFeed} from '@/state/games/sig/driver/match'

interface Input {
  state: SigState
  feed: SigFeed
  /** The board still shows the last step: the coach speaks when it has ended. */
  isShowing: boolean
  /** The piece that the learner picked. */
  pick: number | null
}

/** What the coach has to say now, as the match goes on. */
export function useCourse({state, feed, isShowing, pick}: Input) {
  const [told, setTold] = useState(() => ({seq: feed.seq, course: beginCourse(state)}))
  const change = (change: (course: Course) => Course) =>
    setTold(({seq, course}) => ({seq, course: change(course)}))
  if (told.seq !== feed.seq) {
    const {seq, before, events} = feed
    setTold({seq, course: follow(told.course, before, events, state)})
  }
  const {lines, isOver} = told.course
  const line = isShowing || isOver ? undefined : lines[0]
  const isPassing = !!line && lines.length > 1 && !waits(line)
  useEffect(() => {
    if (!isPassing) return
    // Who picks a piece has read the sticks.
    const timer = setTimeout(change, pick === null ? LINE_MS : 0, nextLine)
    return () => clearTimeout(timer)
  }, [line, isPassing, pick])
  return {line, next: () => change(nextLine), end: () => change(endCourse)}
}
