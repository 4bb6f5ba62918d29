import {Fragment, type ReactNode, useEffect, useState} from 'react'
import {useSteadyOrder} from '@/base/steady-order'
import {useInTime} from '@/lib/async/slow-values'
import {useAppState} from '@/platform/app-state'
import {useIsBehind} from '@/state/shell/layers'
import {useIsInFront} from '@/state/shell/navigation/in-front'
import {type KnownLines, lateLinesLast} from './late-lines'
import {Coming, Section, type SectionProps} from './parts'

export interface DayPart {
  key: string
  /** Whether there is any of it; nothing while that isn't known. */
  isThere: boolean | undefined
  /** What it shows: lines under a title, or anything else. */
  section?: SectionProps
  node?: ReactNode
}

/** What stands above and below a kind of day, whatever that day holds. */
export interface Around {
  before: readonly DayPart[]
  after: readonly DayPart[]
}

/** Whether there are any; nothing while they are on their way. */
export const hasSome = (list: readonly unknown[] | null | undefined) =>
  list === undefined ? undefined : !!list?.length

/** So long a part waits for those above it. */
const WAITS_MS = 1500

/** Whoever comes back to the app opens the page anew: what has come meanwhile is told a moment later. */
function useIsAway(): boolean {
  const isHidden = useAppState() !== 'active'
  const [isAway, setAway] = useState(isHidden)
  if (isHidden && !isAway) setAway(true)
  useEffect(() => {
    if (isHidden || !isAway) return
    const timer = setTimeout(setAway, WAITS_MS, false)
    return () => clearTimeout(timer)
  }, [isHidden, isAway])
  return isAway
}

/** The parts of a day, one below the other. What comes late stands last until the page is next opened, or pulled. */
export function DayParts({parts, isPulled}: {parts: readonly DayPart[]; isPulled: boolean}) {
  const late = parts.findIndex(({isThere}) => isThere === undefined)
  const isWhole = late < 0
  const mayWait = useInTime(isWhole, WAITS_MS) === undefined
  // Rides and meals begin in a layer over this page: whoever comes back finds them first.
  const isBehind = useIsBehind()
  const isAway = useIsAway()
  const isSeen = useIsInFront() && !isBehind && !isPulled && !isAway
  const {steady} = useSteadyOrder(isSeen)
  const [known, setKnown] = useState<KnownLines>(() => new Map())
  if (!isSeen && known.size) setKnown(new Map())
  const told = isWhole || !mayWait ? parts : parts.slice(0, late)
  const there = steady(
    'parts',
    told.filter(({isThere}) => isThere),
  )
  const shown = isSeen ? steady('day', lateLinesLast(there, known)) : there
  return (
    <>
      {shown.map(({key, section, node}) => (
        <Fragment key={key}>{section ? <Section {...section} /> : node}</Fragment>
      ))}
      {!isWhole && <Coming />}
    </>
  )
}
