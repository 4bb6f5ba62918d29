import {useState} from 'react'

/** Why a story waits. */
type Reason = 'finger' | 'drag' | 'reads' | 'types' | 'draft' | 'sends' | 'alert'
export type Hold = (why: Reason, isOn: boolean) => void

const NONE: ReadonlySet<Reason> = new Set()

/** What holds the story on show. Another look begins without. */
export function useHolds(look: number) {
  const [held, setHeld] = useState({look, by: NONE})
  const by = held.look === look ? held.by : NONE
  const hold: Hold = (why, isOn) =>
    setHeld(now => {
      const before = now.look === look ? now.by : NONE
      if (before.has(why) === isOn) return now
      const after = new Set(before)
      if (isOn) after.add(why)
      else after.delete(why)
      return {look, by: after}
    })
  return {by, hold}
}
