import type {PersistedState} from './schema'

type Key = keyof PersistedState

const isRecord = (value: unknown) => typeof value === 'object' && value !== null

/** A record that came after the start, with what was written since: nothing of either is lost. */
export function joinRecords(
  late: PersistedState,
  now: PersistedState,
  changed: ReadonlySet<Key>,
): PersistedState {
  const joined = [...changed].map(key => [key, join(late[key], now[key])])
  const record: PersistedState = {...late, ...Object.fromEntries(joined)}
  if (changed.has('session')) record.session = joinSessions(late.session, now.session)
  return record
}

function join(late: unknown, now: unknown): unknown {
  if (Array.isArray(late) && Array.isArray(now)) return [...new Set([...late, ...now])]
  return isRecord(late) && isRecord(now) ? {...(late as object), ...(now as object)} : now
}

function joinSessions(late: PersistedState['session'], now: PersistedState['session']) {
  const isNew = ({did}: {did: string}) => !now.accounts.some(account => account.did === did)
  const accounts = [...now.accounts, ...late.accounts.filter(isNew)]
  return {...late, ...now, accounts}
}
