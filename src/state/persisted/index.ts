import {createSerial} from '@/base/serial'
import {logger} from '@/logger'
import {asyncStore} from '@/platform/async-store'
import {settleWithin} from '@/platform/settle'
import {device} from '@/storage'
import {joinRecords} from './join'
import {normalizeData} from './normalize'
import {checkRecord, defaults, type PersistedState} from './schema'
import {hideTokens, joinTokens, saveTokens, stripTokens} from './tokens'

export {normalizeLanguageTagToTwoLetterCode} from '@/locale/helpers'
export type {LanguagePrefs, PersistedState, SessionAccount} from './schema'
export {defaults, normalizeData}

const ROOT = 'DERI_RUVARAR'
/** Where a record that this app could not take is kept when the next write replaces it. */
const REJECTED = 'DERI_RUVARAR_REJECTED'
/** The first screen waits for the record: a store that hangs must not hold it up for ever. */
const READ_LIMIT = 4000

let state: PersistedState = defaults
/** What the store holds, as far as this run has read or written it. */
let stored: PersistedState = defaults
/** What was written while the record was not there. */
const changed = new Set<keyof PersistedState>()
/** Takes over the record, when the app had to start without it. Nothing is written before. */
let catchUp: (() => Promise<void>) | undefined
/** Set while the store may hold a record that was not taken. */
let unread = false
const inTurn = createSerial()

/**
 * Reads the record that was stored. Always settles, and leaves the defaults when there is none. What
 * comes too late is joined with what was changed meanwhile.
 */
export async function init(): Promise<void> {
  const answer = read()
  const text = await settleWithin(READ_LIMIT, answer, undefined)
  if (text !== undefined) return take(text)
  const late = answer.then(takeLate)
  // A store that failed is asked once more.
  catchUp = async () => {
    await late
    if (unread) await takeLate(await read())
  }
}

async function takeLate(text: string | null | undefined) {
  const before = state
  await take(text)
  for (const {key, tell} of [...listeners]) if (state[key] !== before[key]) tell()
}

async function take(text: string | null | undefined) {
  const record = text ? tryParse(text) : undefined
  unread = !record && text !== null
  if (!record) return
  const languagePrefs = fill(defaults.languagePrefs, record.languagePrefs)
  const session = await joinTokens(record.session)
  stored = normalizeData({...fill(defaults, record), languagePrefs, session})
  state = joinRecords(stored, state, changed)
  changed.clear()
  if (text !== hideTokens(text!)) void store()
}

/** The value in force, which callers must not change in place. */
export function get<K extends keyof PersistedState>(key: K): PersistedState[K] {
  return state[key]
}

/** Takes effect at once; the promise settles when the record has been stored. */
export async function write<K extends keyof PersistedState>(
  key: K,
  value: PersistedState[K],
): Promise<void> {
  state = normalizeData({...state, [key]: value})
  if (catchUp) changed.add(key)
  await store()
}

const listeners = new Set<{key: keyof PersistedState; tell: () => void}>()

/** Hears of values that the app did not write itself: those of a record that came after the start. */
export function onUpdate<K extends keyof PersistedState>(
  key: K,
  callback: (value: PersistedState[K]) => void,
): () => void {
  const listener = {key, tell: () => callback(state[key])}
  listeners.add(listener)
  return () => void listeners.delete(listener)
}

/** For tests, which begin with an empty phone; the app forgets one account at a time. */
export async function clearStorage(): Promise<void> {
  try {
    await inTurn(ROOT, async () => {
      await saveTokens(state.session, {accounts: []})
      await asyncStore.removeItem(REJECTED)
      await asyncStore.removeItem(ROOT)
    })
    device.removeAll()
  } catch (e) {
    logger.error('persisted store: failed to clear', {message: String(e)})
  }
}

export function tryParse(text: string): PersistedState | undefined {
  let record: PersistedState
  try {
    record = JSON.parse(text)
  } catch (e) {
    logger.error('persisted state: failed to parse root state from storage', {message: e})
    return undefined
  }
  if (!record) return undefined
  if (record.studio && 'lastPane' in Object(record.studio)) delete record.studio.lastPane
  const issues = checkRecord(record)
  if (issues.length === 0) return record
  logger.error('persisted store: data failed validation on read', {
    errors: issues.map(({code, expected, path}) => ({code, expected, path: path.join('.')})),
  })
  return undefined
}

export function tryStringify(record: PersistedState): string | undefined {
  try {
    return JSON.stringify(record)
  } catch (e) {
    logger.error('persisted state: failed stringifying root state', {message: e})
    return undefined
  }
}

/** A record of an older app lacks keys, and callers read some of them without a test. */
function fill<T extends object>(whole: T, stored: T): T {
  const present = Object.entries(stored).filter(([, value]) => value !== null)
  return {...whole, ...Object.fromEntries(present)}
}

async function read(): Promise<string | null | undefined> {
  try {
    return await asyncStore.getItem(ROOT)
  } catch (e) {
    logger.error('persisted state: failed reading root state from storage', {message: e})
    return undefined
  }
}

/** One after the other, or an old record could come back. */
async function store() {
  await inTurn(ROOT, async () => {
    try {
      await catchUp?.()
      catchUp = undefined
      const record = state
      const text = tryStringify({...record, session: stripTokens(record.session)})
      if (!text) return
      await saveTokens(stored.session, record.session)
      stored = record
      if (unread) await keepRejected()
      await asyncStore.setItem(ROOT, text)
    } catch (e) {
      logger.error('persisted state: failed writing root state to storage', {message: e})
    }
  })
}

async function keepRejected() {
  const text = await asyncStore.getItem(ROOT)
  if (text) await asyncStore.setItem(REJECTED, hideTokens(text))
  unread = false
}
