import {createSerial} from '@/base/serial'
import {logger} from '@/logger'
import {asyncStore} from '@/platform/async-store'
import {settleWithin} from '@/platform/settle'
import {device} from '@/storage'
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
/** Set while the store may hold a record that was not taken. */
let unread = false
const inTurn = createSerial()

/** Reads the record that was stored. Always settles, and leaves the defaults when there is none. */
export async function init(): Promise<void> {
  const text = await read()
  const record = text ? tryParse(text) : undefined
  if (!record) {
    unread = text !== null
    return
  }
  const languagePrefs = fill(defaults.languagePrefs, record.languagePrefs)
  const session = await joinTokens(record.session)
  state = normalizeData({...fill(defaults, record), languagePrefs, session})
  if (text !== hideTokens(text!)) void store(state, state)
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
  const before = state
  state = normalizeData({...state, [key]: value})
  await store(before, state)
}

/**
 * For platforms on which the app runs several times at once and hears of changes made elsewhere. A
 * phone runs it once, so nothing ever calls back.
 */
export function onUpdate<K extends keyof PersistedState>(
  _key: K,
  _callback: (value: PersistedState[K]) => void,
): () => void {
  return () => {}
}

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
    return await settleWithin(READ_LIMIT, asyncStore.getItem(ROOT), undefined)
  } catch (e) {
    logger.error('persisted state: failed reading root state from storage', {message: e})
    return undefined
  }
}

/** Records reach the store in the order in which they were made, or an old one could come back. */
async function store(before: PersistedState, record: PersistedState) {
  const text = tryStringify({...record, session: stripTokens(record.session)})
  if (!text) return
  await inTurn(ROOT, async () => {
    try {
      await saveTokens(before.session, record.session)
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
