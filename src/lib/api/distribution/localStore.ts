import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'
import {logger} from '@/logger'
import {openSealedStore} from '@/platform/sealed-store'
import {getMirvakApiClient} from '../mirvak/client'
import {forgotten, registerStoreOf} from './kept'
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

/** What the backend answered, and as which answer: a page that was asked for before doesn't know of it. */
const answers = new Map<string, {confirmed: boolean; number: number}>()
let answered = 0

/** How many answers a page knows that is asked for now. */
export const answersSoFar = () => answered

function shownAs(record: Person): Person {
  const mark = marks.get(record.id)
  return mark === undefined || mark === !!record.confirmed ? record : {...record, confirmed: mark}
}

const openOf = (agentKey: string) => (open?.agentKey === agentKey ? open : undefined)

/** What came is drawn first, and written after that. */
function writeSoon(own: Open) {
  own.writing ??= setTimeout(() => {
    own.writing = undefined
    if (own === open) own.register.write()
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

/** The last page that there was has come. */
export function setLocalStoreLoaded(agentKey: string) {
  const own = openOf(agentKey)
  if (!own) return
  const isFirst = !own.register.loadedAt
  own.register.setLoaded()
  writeSoon(own)
  if (isFirst) tell()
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
  for (const [id, {number}] of answers) if (number <= known) answers.delete(id)
  const own = openOf(agentKey)
  if (!own) return
  own.register.put(
    people.map(person => {
      const answer = answers.get(person.id)
      return answer ? {...person, confirmed: answer.confirmed} : person
    }),
  )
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
export function keepAnswer(id: string, confirmed: boolean) {
  answers.set(id, {confirmed, number: ++answered})
  const own = open
  const keep = () => {
    const record = own?.register.get(id)?.record
    if (!own || own !== open || !record || record.deleted) return
    own.register.put([{...record, confirmed}])
    own.register.write()
    tell()
  }
  if (own && !own.isRead) void own.reading.then(keep)
  else keep()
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
