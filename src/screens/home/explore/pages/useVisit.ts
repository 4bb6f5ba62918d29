import {useState} from 'react'

/** Whoever was away for longer comes for what is new. */
const REVISIT_MS = 10 * 60_000

interface Visit {
  start: number
  /** Rises with each visit. */
  round: number
  /** When the page was left, while it is. */
  left: number | null
}

/** The visit after a page has become active, or been left. */
function visitAfter(visit: Visit, isActive: boolean, now: number): Visit {
  if (!isActive) return visit.left === null ? {...visit, left: now} : visit
  if (visit.left === null) return visit
  const isNew = now - visit.left > REVISIT_MS
  return {...visit, left: null, ...(isNew && {start: now, round: visit.round + 1})}
}

/** Since when the reader is on a page. `begin` makes it a new visit at once. */
export function useVisit(isActive: boolean) {
  const [visit, setVisit] = useState<Visit>(() => ({start: Date.now(), round: 0, left: null}))
  const next = isActive === (visit.left === null) ? visit : visitAfter(visit, isActive, Date.now())
  if (next !== visit) setVisit(next)
  const begin = () => setVisit(now => ({...now, start: Date.now(), round: now.round + 1}))
  return {start: next.start, round: next.round, begin}
}
