import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'
import {getMirvakApiClient} from '@/lib/api/mirvak/client'
import {logger} from '@/logger'
import {openSealedStore} from '@/platform/sealed-store'
import {forgotten, keepAnswers, keptAnswers, registerStoreOf} from './kept'
import {type LocalSearch, Register} from './register'
import {forgetNames} from './search'
import type {Person} from './types'

interface Open {
  did: string
  agentKey: string
  register: Register
  reading: Promise<void>
  isRead: boolean
  writing?: ReturnType<typeof setTimeout>
}

let open: Open | undefined

/** Grows with each change of the people. What else is told leaves the number as it is. */
const changes = createStore(0, 'always')
const tell = () => changes.set(number => number + 1)

export const subscribeToLocalStore = (listener: () => void) => changes.subscribe(() => listener())
export const localStoreChanges = () => changes.get()

/** What was last done to somebody here, as long as the backend has not answered. It is what is shown. */
const marks = new Map<string, boolean>()

/**
 * What the backend answered since, and as which answer: a page that was asked for before doesn't know of it. It is
 * shown over the register, which holds what pages tell and nothing else: no later page repeats what one has told.
 */
const answers = new Map<string, {confirmed: boolean; number: number}>()
let answered = 0

/** How many answers a page knows that is asked for now. */
export const answersSoFar = () => answered

function shownAs(record: Person): Person {
  const done = marks.get(record.id) ?? answers.get(record.id)?.confirmed
  return done === undefined || done === !!record.confirmed ? record : {...record, confirmed: done}
}

/** Whatever was asked for after an answer tells of it, too. */
function endAnswer(id: string, known: number): boolean {
  const answer = answers.get(id)
  return !!answer && answer.number <= known && answers.delete(id)
}

const openOf = (agentKey: string) => (open?.agentKey === agentKey ? open : undefined)

/** What came is drawn first, and written after that. */
function writeSoon(own: Open) {
  own.writing ??= setTimeout(() => {
    own.writing = undefined
    if (own !== open) return
    own.register.write()
    const left = [...answers].map(([id, {confirmed}]) => [id, confirmed] as const)
    keepAnswers(own.did, Object.fromEntries(left))
  })
}

/** So much is read from the phone before others take their turn, in milliseconds. */
const READ_MS = 8

/** Without its message, which can quote a part of the register. */
const nameOf = (error: unknown) => ({name: error instanceof Error ? error.name : typeof error})

async function openDevice(did: string) {
  const store = await openSealedStore(registerStoreOf(did))
  const set = (key: string, text: string) => {
    try {
      store.set(key, text)
      return true
    } catch (error) {
      logger.error('distribution: the register is not written', nameOf(error))
      return false
    }
  }
  return {...store, set}
}

async function read(own: Open) {
  try {
    const device = await openDevice(own.did)
    if (open !== own) return
    let since = Date.now()
    for (const _ of own.register.read(device)) {
      if (Date.now() - since < READ_MS) continue
      tell()
      await new Promise(resolve => setTimeout(resolve))
      if (open !== own) return
      since = Date.now()
    }
  } catch (error) {
    logger.error('distribution: the register can not be read', nameOf(error))
    own.register.clear()
  }
  own.isRead = true
  tell()
}

/** Opens an agent's register. It can be searched while it is read. */
export function loadLocalPeople(agentKey: string): Promise<void> {
  const did = getMirvakApiClient().getCurrentDid()
  if (!did) return Promise.resolve()
  if (open?.did !== did || open.agentKey !== agentKey) {
    for (const [id, confirmed] of Object.entries(keptAnswers(did) ?? {})) {
      if (!answers.has(id)) answers.set(id, {confirmed, number: 0})
    }
    const register = new Register(agentKey, shownAs)
    open = {did, agentKey, register, reading: Promise.resolve(), isRead: false}
    open.reading = read(open)
  }
  return open.reading
}

export function clearLocalStore(agentKey: string) {
  openOf(agentKey)?.register.clear()
  tell()
}

export const getSyncCursor = (agentKey: string) => openOf(agentKey)?.register.cursor

export function setSyncCursor(agentKey: string, cursor: string) {
  const own = openOf(agentKey)
  if (!own) return
  own.register.cursor = cursor
  writeSoon(own)
}

/** The last page that there was has come. `known` is what `answersSoFar` gave when it was asked for. */
export function setLocalStoreLoaded(agentKey: string, known = answersSoFar()) {
  const own = openOf(agentKey)
  if (!own) return
  const isFirst = !own.register.loadedAt
  const ended = [...answers.keys()].filter(id => endAnswer(id, known))
  for (const id of ended) own.register.refresh(id)
  own.register.setLoaded()
  writeSoon(own)
  if (isFirst || ended.length) tell()
  else changes.set(number => number)
}

/** When that was last, in milliseconds. */
export const localStoreLoadedAt = () => open?.register.loadedAt

/** `known` is what `answersSoFar` gave when these people were asked for. */
export function mergeLocalPeople(
  agentKey: string,
  people: readonly Person[],
  known = answersSoFar(),
) {
  const own = openOf(agentKey)
  if (!own) return
  for (const {id} of people) endAnswer(id, known)
  own.register.put(people)
  writeSoon(own)
  tell()
}

/** Shows at once what was done. It holds against everything the backend tells, until that has answered. */
export function setLocalPersonConfirmed(agentKey: string, id: string, confirmed: boolean) {
  if (openOf(agentKey)) markLocalPeople([[id, confirmed]])
}

export function markLocalPeople(done: Iterable<readonly [id: string, confirmed: boolean]>) {
  for (const [id, confirmed] of done) {
    marks.set(id, confirmed)
    open?.register.refresh(id)
  }
  tell()
}

/** Nothing that was done to somebody here waits any more: what the backend says is shown again. */
export function unmarkLocalPerson(id: string) {
  marks.delete(id)
  open?.register.refresh(id)
  tell()
}

/** What the backend answered to something that was done here. */
export function keepAnswer(did: string, id: string, confirmed: boolean) {
  keepAnswers(did, {...keptAnswers(did), [id]: confirmed})
  if (getMirvakApiClient().getCurrentDid() !== did) return
  answers.set(id, {confirmed, number: ++answered})
  open?.register.refresh(id)
  tell()
}

/** In order of their names, all whom each typed word fits. */
export const searchLocalPeople = (query: string, options: LocalSearch = {}): Person[] =>
  open?.register.search(query, options) ?? []

export function getLocalPerson(id: string): Person | undefined {
  const person = open?.register.get(id)?.person
  return person?.deleted ? undefined : person
}

/** "reading" until the phone has told what it has; "partial" until everybody was loaded once. */
export function localStoreState(): 'reading' | 'partial' | 'whole' {
  if (!open?.isRead) return 'reading'
  return open.register.loadedAt ? 'whole' : 'partial'
}

function forget() {
  open = undefined
  marks.clear()
  answers.clear()
  forgetNames()
  tell()
}
registerAccountReset('distribution register', forget)
forgotten.subscribe(did => {
  if (open?.did === did) forget()
})
