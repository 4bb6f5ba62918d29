import {Storage} from '@/storage'
import {readClaims} from '../jwt'

export const SIGN_IN_KEEP_MS = 86_400_000
export const SIGN_IN_AHEAD_MS = 60_000

/**
 * A sign-in on this device that the own backend has not heard of yet. The mark outlives a restart, so
 * that the backend is told even if the app closes before it answers.
 */
interface Mark {
  /** Milliseconds since the epoch. */
  at: number
  /** When the sign-in's token was issued, in seconds since the epoch. */
  signInAt?: number
}

type Marks = Record<string, Mark>

const PATH = ['marks']
let storage: Storage | undefined
/** The last record written, for when the store can't be read. */
let memory: Marks = {}

const store = () => {
  storage ??= new Storage({id: 'mirvak_sign_in_mark'})
  return storage
}

export function markSignedIn(did: string, accessJwt: string, at = Date.now()) {
  if (!did.startsWith('did:')) return
  write({...freshMarks(read(), at), [did]: {at, ...issueTime(readClaims(accessJwt)?.iat)}})
}

/** What to add to the account's next registration; nothing when there is no sign-in to tell. */
export function signInToTell(
  did: string,
  now = Date.now(),
): {signIn: true; signInAt?: number} | null {
  const marks = read()
  const mark = marks[did]
  if (!mark) return null
  if (!isFresh(mark, now)) {
    write(freshMarks(marks, now))
    return null
  }
  return {signIn: true, ...issueTime(mark.signInAt)}
}

export function clearSignedIn(did: string) {
  const {[did]: told, ...others} = read()
  if (told) write(others)
}

function isFresh({at, signInAt}: Mark, now: number): boolean {
  const age = now - at
  const tokenAge = signInAt ? now / 1000 - signInAt : 0
  return age >= -SIGN_IN_AHEAD_MS && age <= SIGN_IN_KEEP_MS && tokenAge <= SIGN_IN_KEEP_MS / 1000
}

function freshMarks(marks: Marks, now: number): Marks {
  return Object.fromEntries(Object.entries(marks).filter(([, mark]) => isFresh(mark, now)))
}

function read(): Marks {
  const stored = store().get(PATH)
  if (stored === undefined) return memory
  const marks: Marks = {}
  if (typeof stored !== 'object' || stored === null) return marks
  for (const [did, value] of Object.entries(stored)) {
    const {at, signInAt} = typeof value === 'number' ? {at: value} : (value ?? {})
    if (did.startsWith('did:') && isTime(at)) marks[did] = {at, ...issueTime(signInAt)}
  }
  return marks
}

function write(marks: Marks) {
  memory = marks
  if (Object.keys(marks).length) store().set(PATH, marks)
  else store().remove(PATH)
}

const isTime = (value: unknown): value is number => Number.isFinite(value) && (value as number) > 0

const issueTime = (signInAt: unknown) => (isTime(signInAt) ? {signInAt} : {})
