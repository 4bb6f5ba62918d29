/*
 * Feeds each new table record to a `LineWatch` and keeps what it reports as state. A notice is
 * taken away after three seconds, while `settling` stays as the watch last gave it.
 */
import {useEffect, useState} from 'react'
import {type LinesNow, LineWatch} from '@/lib/voz/table/line-watch'
import type {SigOnlineTable} from '@/lib/voz/table/record'

const NOTICE_MS = 3000
const NOTHING: LinesNow = {notice: null, settling: new Set()}

/** What there is to tell of the others' lines. */
export function useLineNews(table: SigOnlineTable | null, me: string | null): LinesNow {
  const [now, setNow] = useState(NOTHING)
  const [watch, setWatch] = useState<LineWatch>()
  useEffect(() => {
    const made = new LineWatch(me, change => setNow(before => ({...before, ...change})))
    // Kept in state, not in a ref, so that the effect below runs again and shows the current table
    // to a new watch after `me` changes.
    setWatch(made)
    return () => made.stop()
  }, [me])
  useEffect(() => watch?.see(table), [watch, table])
  const {notice} = now
  useEffect(() => {
    if (!notice) return
    const timer = setTimeout(() => setNow(before => ({...before, notice: null})), NOTICE_MS)
    return () => clearTimeout(timer)
  }, [notice])
  return now
}
