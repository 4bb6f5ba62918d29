import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'
import {keepPeerPref} from '@/state/games/voice/peers'

const TABLES_MAX = 20
const NOBODY: ReadonlySet<string> = new Set()

/**
 * Whom the player does not want to hear, by table; the last changed stands last. The phone keeps only that their
 * voice is off, at every table.
 */
const muted = createStore<ReadonlyMap<string, ReadonlySet<string>>>(new Map())
registerAccountReset('sig-mutes', forgetMutes)

export const mutedAt = (code: string | null | undefined) =>
  (code && muted.get().get(code)) || NOBODY

export function setMutedAt(code: string, did: string, isMuted: boolean) {
  const before = mutedAt(code)
  if (!code || before.has(did) === isMuted) return
  const dids = new Set(before)
  if (isMuted) dids.add(did)
  else dids.delete(did)
  const tables = new Map(muted.get())
  tables.delete(code)
  if (dids.size > 0) tables.set(code, dids)
  for (const oldest of tables.keys()) {
    if (tables.size <= TABLES_MAX) break
    tables.delete(oldest)
  }
  muted.set(tables)
  keepPeerPref(did, {muted: isMuted})
}

export const useMutedAt = (code: string | null | undefined) => muted.useValue(() => mutedAt(code))

/** Nobody is muted any more, at no table. */
export function forgetMutes() {
  muted.set(new Map())
}
