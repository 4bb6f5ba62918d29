import {useQuery} from '@tanstack/react-query'
import {useEffect, useState} from 'react'
import {createStore} from '@/base/store'
import {isRecord} from '@/base/values'
import {askLiveTable, leftTableName, readSigTable} from '@/lib/voz/api/tables'
import {isPlaying} from '@/lib/voz/table/record'
import {account} from '@/storage'

/** A table that the player may go back to. */
export interface KeptTable {
  code: string
  /** What is said of it, "With Youssef". */
  line: string
  at: number
}

/** "live": the player has a seat in it. "left": they went away from it in the middle of the match. */
type KeptKind = 'live' | 'left'

const KEPT_MS = 6 * 3_600_000
/** Each with a longer pause than the last. */
const TRIES = 5

/** Unread is not gone: the way back comes as soon as the service answers. */
function known<Answer>(answer: Answer | 'unknown'): Answer {
  if (answer === 'unknown') throw new Error('The table could not be read')
  return answer as Answer
}
const pathOf = (kind: KeptKind, me: string) => [me, 'sig-table', kind]

export function rememberedTable(kind: KeptKind, me: string, now = Date.now()): KeptTable | null {
  const kept = account.get(pathOf(kind, me))
  if (!isRecord(kept) || typeof kept.code !== 'string' || typeof kept.at !== 'number') return null
  if (now - kept.at >= KEPT_MS) return null
  return {code: kept.code, line: typeof kept.line === 'string' ? kept.line : '', at: kept.at}
}

export const rememberTable = (kind: KeptKind, me: string, table: Omit<KeptTable, 'at'>) =>
  account.set(pathOf(kind, me), {...table, at: Date.now()})

/** Forgets a table; with a code, only that one. */
export function letGo(kind: KeptKind, me: string, code?: string) {
  const kept = rememberedTable(kind, me)
  if (!code || kept?.code === code) account.remove(pathOf(kind, me))
}

/** The table at which the player sits right now. */
const seatedAt = createStore<string | null>(null)
export const seatedAtNow = seatedAt.get
export const setSeatedAt = (code: string | null) => seatedAt.set(code)
export const subscribeSeatedAt = (listener: (code: string | null) => void) =>
  seatedAt.subscribe(listener)

interface Input {
  me: string | undefined
  enabled: boolean
  focused: boolean
}

/** Read anew each time the lobby comes in front. */
function useRemembered(kind: KeptKind, {me, enabled, focused}: Input) {
  const read = () => (me && enabled && focused ? rememberedTable(kind, me) : null)
  const [kept, setKept] = useState(read)
  // These three are what it depends on
  useEffect(() => setKept(read), [me, enabled, focused])
  return kept
}

/** The match that the player can go back to, once the service says that it runs. */
export function useLiveSigTable(input: Input): KeptTable | null {
  const {me} = input
  const kept = useRemembered('live', input)
  const code = kept?.code
  const {data} = useQuery({
    queryKey: ['sig-live-table', code, me],
    queryFn: async () => {
      const answer = known(await askLiveTable(code!, me!))
      if (answer === 'gone') letGo('live', me!, code)
      return answer === 'live' ? code! : null
    },
    enabled: !!code,
    staleTime: 0,
    retry: TRIES,
  })
  return kept && data === code ? kept : null
}

/** The table whose seat the player left, while the service still has it. */
export function useLeftSigTable(input: Input): {code: string; name: string | null} | null {
  const {me} = input
  const code = useRemembered('left', input)?.code
  const {data} = useQuery({
    queryKey: ['sig-left-table', code, me],
    queryFn: async () => {
      const table = known(await readSigTable(code!))
      if (table !== 'gone' && isPlaying(table))
        return {code: code!, name: leftTableName(table, me!)}
      letGo('left', me!, code)
      return null
    },
    enabled: !!code,
    staleTime: 0,
    retry: TRIES,
  })
  return data && data.code === code ? data : null
}
