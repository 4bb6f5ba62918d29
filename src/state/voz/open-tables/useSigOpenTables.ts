import {useEffect, useMemo, useRef, useState} from 'react'
import {listSigOpenTables} from '@/lib/voz/api/open-tables'
import {
  hasFilling,
  liveOpenTables,
  nextFill,
  openTablesOf,
  openTablesPace,
  type SigOpenTable,
} from '@/lib/voz/table/open-tables'
import {useAppState} from '@/platform/app-state'

interface Input {
  me: string | null | undefined
  enabled: boolean
  /** The list can be seen. */
  inSight: boolean
  friends?: ReadonlySet<string>
}

interface Reply {
  me: string
  rows: unknown[]
  at: number
}

const NONE: unknown[] = []
const NOBODY: ReadonlySet<string> = new Set()

/** The tables that others have opened, asked for while somebody looks at them. */
export function useSigOpenTables({me, enabled, inSight, friends = NOBODY}: Input): {
  on: boolean
  /** Null before the first answer. */
  tables: SigOpenTable[] | null
  /** The last request came to nothing, and nothing is known from before. */
  isFailed: boolean
  retry: () => void
} {
  const isActive = useAppState() === 'active'
  const [kept, setKept] = useState<Reply>()
  const [now, setNow] = useState(Date.now)
  const [failed, setFailed] = useState<string>()
  const [again, setAgain] = useState(0)
  /** When each request began, and which one the shown answer belongs to. */
  const asked = useRef({me, last: Number.NEGATIVE_INFINITY, shown: Number.NEGATIVE_INFINITY})

  const on = enabled && !!me
  const reply = on && kept?.me === me ? kept : undefined
  const rows = reply?.rows ?? NONE
  const pace = openTablesPace(on && inSight && isActive, hasFilling(rows))

  useEffect(() => {
    if (!pace || !me) return
    // Another player has seen nothing yet, and doesn't wait for their turn.
    if (asked.current.me !== me)
      asked.current = {...asked.current, me, last: Number.NEGATIVE_INFINITY}
    let isOver = false
    let timer: ReturnType<typeof setTimeout>
    const ask = async () => {
      const began = Date.now()
      asked.current.last = began
      timer = setTimeout(ask, pace)
      try {
        const answer = await listSigOpenTables()
        // An answer that took long must not replace a later one.
        if (isOver || began < asked.current.shown) return
        asked.current.shown = began
        setKept({me, rows: answer, at: Date.now()})
        setFailed(undefined)
      } catch {
        if (!isOver) setFailed(me)
      }
    }
    timer = setTimeout(ask, Math.max(0, asked.current.last + pace - Date.now()))
    return () => {
      isOver = true
      clearTimeout(timer)
    }
  }, [pace, me, again])

  const at = reply?.at ?? 0
  const next = inSight ? nextFill(rows, at, Math.max(now, at)) : null
  useEffect(() => {
    if (next === null) return
    const timer = setTimeout(() => setNow(Date.now()), Math.max(0, next - Date.now()) + 1)
    return () => clearTimeout(timer)
  }, [next])

  const all = useMemo(
    () => (reply && me ? openTablesOf(reply.rows, me, friends, reply.at) : null),
    [reply, me, friends],
  )
  const tables = useMemo(() => all && liveOpenTables(all, Math.max(now, at)), [all, now, at])
  const retry = () => {
    asked.current.last = Number.NEGATIVE_INFINITY
    setFailed(undefined)
    setAgain(count => count + 1)
  }
  return {on, tables, isFailed: !!me && failed === me && !reply, retry}
}
