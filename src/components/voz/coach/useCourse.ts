import {useEffect, useState} from 'react'
import type {SigState} from '@/lib/voz/engine/types'
import {
  beginCourse,
  type Course,
  endCourse,
  follow,
  LINE_MS,
  nextLine,
  waits,
} from '@/lib/voz/lesson/course'
import {throwClock} from '@/lib/voz/stage/throw/clock'
import type {VozFeed} from '@/state/voz/driver/match'

interface Input {
  state: SigState
  feed: VozFeed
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
  const isLying = useLying(feed)
  const isTold = !isShowing || (isLying && lines[0]?.kind === 'read')
  const line = isTold && !isOver ? lines[0] : undefined
  const isPassing = !!line && lines.length > 1 && !waits(line)
  useEffect(() => {
    if (!isPassing) return
    // Who picks a piece has read the sticks.
    const timer = setTimeout(change, pick === null ? LINE_MS : 0, nextLine)
    return () => clearTimeout(timer)
  }, [line, isPassing, pick])
  return {line, next: () => change(nextLine), end: () => change(endCourse)}
}

/** The sticks of the last step lie still: they can be read, though more is still to come. */
function useLying({seq, events}: VozFeed): boolean {
  const [lying, setLying] = useState<number>()
  const thrown = events.find(event => event.type === 'throw')
  const settled = thrown && throwClock(thrown.roll).settled
  useEffect(() => {
    if (settled === undefined) return
    const timer = setTimeout(setLying, settled, seq)
    return () => clearTimeout(timer)
  }, [seq, settled])
  return lying === seq
}
