/*
 * Keeps, by tab key, what each tab's screen wants of the shared header, and gives out the setters
 * that change it. A setter merges its one field into that tab's entry, and the hub reads the entry
 * of the tab in front through `lentBy`.
 */
import {useState} from 'react'
import type {HeaderActionsSetter, LeaveGuard} from '@/components/forms/header-actions'

/** What the screen of a tab has put on the hub's header. */
export interface Lent {
  title: string | null
  back: (() => void) | null
  hidesTabs: boolean
  bg: string | null
  guard: LeaveGuard | null
}

const NOTHING: Lent = {title: null, back: null, hidesTabs: false, bg: null, guard: null}

/** What each tab has lent to the header. The setters of a tab stay the same. */
export function useLentHeaders() {
  const [lent, setLent] = useState<ReadonlyMap<string, Lent>>(new Map())
  // Made once, in a state initializer, so the map of setters outlives renders and the memoized
  // TabSlot is not redrawn for a new setter.
  const [setterOf] = useState(() => {
    const setters = new Map<string, HeaderActionsSetter>()
    const settersOf = (key: string): HeaderActionsSetter => {
      const change = (part: Partial<Lent>) =>
        setLent(now => {
          const before = now.get(key) ?? NOTHING
          const next = {...before, ...part}
          // Setting equal values returns the same map and causes no update. Functions are compared
          // by identity, so a new back handler counts as a change.
          const isSame = (Object.keys(next) as (keyof Lent)[]).every(at => next[at] === before[at])
          return isSame ? now : new Map(now).set(key, next)
        })
      return {
        setTitle: title => change({title}),
        setBackHandler: back => change({back}),
        setHideTabs: hidesTabs => change({hidesTabs}),
        setBg: bg => change({bg}),
        setGuard: guard => change({guard}),
      }
    }
    return (key: string) => {
      const setter = setters.get(key) ?? settersOf(key)
      setters.set(key, setter)
      return setter
    }
  })
  return {lentBy: (key: string) => lent.get(key) ?? NOTHING, setterOf}
}
