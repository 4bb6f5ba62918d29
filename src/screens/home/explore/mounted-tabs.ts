import {useEffect, useState} from 'react'
import {idle} from '@/base/idle'

/** The phone does not tell when it has nothing else to do. */
const SOON_MS = 500

/** Whoever goes to and fro between two tabs makes no other page come and go. */
const KEPT = 2

interface Options {
  count: number
  /** The page in front, and the one that comes in. */
  settled: number
  wanted: number
}

/** The pages that are there after a change: those close to the one in front stay, all others go. */
function mountedAfter(
  before: readonly number[],
  {count, settled, wanted}: Options,
  isBuilding: boolean,
): readonly number[] {
  const away = (page: number) => Math.abs(page - settled)
  const next = Array.from({length: count}, (_, page) => page).filter(
    page =>
      page === settled ||
      page === wanted ||
      (away(page) <= 1 && isBuilding) ||
      (away(page) <= KEPT && before.includes(page)),
  )
  return next.length === before.length && next.every((page, at) => page === before[at])
    ? before
    : next
}

/** The pages that are there. Those beside the one in front follow once that stands. */
export function useMountedTabs(options: Options): readonly number[] {
  const {settled, wanted} = options
  const isAtRest = settled === wanted
  const [built, setBuilt] = useState(-1)
  useEffect(() => {
    if (!isAtRest) return
    let isLeft = false
    void idle(SOON_MS).then(() => !isLeft && setBuilt(settled))
    return () => {
      isLeft = true
    }
  }, [isAtRest, settled])
  const [held, setHeld] = useState<readonly number[]>([settled])
  const mounted = mountedAfter(held, options, built === settled)
  if (mounted !== held) setHeld(mounted)
  return mounted
}
