import {useEffect, useRef} from 'react'
import type {Person} from '@/lib/distribution/api/types'

/** A tap that comes so soon was meant for whoever stood there before. */
const AIMED_MS = 300

/** A letter or a sync puts others under the finger: nobody may be confirmed for their neighbour. */
export function useIsMoving(people: readonly Person[], question: string) {
  const last = useRef({question, people, movedAt: Number.NEGATIVE_INFINITY})
  useEffect(() => {
    const before = last.current
    const end = before.people.length - 1
    const hasMoved = before.question !== question || people[end]?.id !== before.people[end]?.id
    const movedAt = hasMoved ? performance.now() : before.movedAt
    last.current = {question, people, movedAt}
  }, [people, question])
  return () => performance.now() - last.current.movedAt < AIMED_MS
}
