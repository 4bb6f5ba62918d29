import {useSyncExternalStore} from 'react'
import {id, list, need, number, row, text} from '@/atproto/lexicon/read'
import {registerAccountReset, registerKept} from '@/base/account-scope'
import {isStrangeRefusal} from '@/base/fetch-within'
import {createOnceEach} from '@/base/once'
import {createStore} from '@/base/store'
import {MINUTE} from '@/base/time'
import {kindOf} from '@/lib/errors/kinds'
import {cleanError} from '@/lib/errors/texts'
import {randomUUID} from '@/platform/random'
import {currentAccount, GUEST} from '@/state/session/current-account'
import {account} from '@/storage'
import {isSameJob, type Job, type JobOf, type Kind, type Line, readJob, rulesOf} from './jobs'

/** Something that was done on this phone and that its service has not answered yet. */
export interface Unsent<AnyJob extends Job = Job> {
  id: string
  job: AnyJob
  /** When it was done. */
  at: number
  /** Why the job does not go out by itself. Its writer decides. */
  asks?: string
  /** How often the service was reached and could not do its part. */
  troubles?: number
  /** When something else last answered in the service's place. */
  strangeAt?: number
}

const readUnsent = row<Unsent>({
  id: need(id),
  job: need(readJob<Job>),
  at: need(number),
  asks: text,
  troubles: number,
  strangeAt: number,
})

/** More than anybody does in a tunnel. What comes after that fails as it would without an outbox. */
const MOST = 200
/** A service that fails so often over one thing must not hold up the rest. */
const MOST_TROUBLES = 6
/** A service that restarts, or a proxy before it, speaks of all that it is asked, and of no one thing. */
const AWAY: readonly unknown[] = [502, 503, 504, 511]
/** An office's network that answers for the service is one trouble in so long a time: people go home from there. */
const STRANGE_MS = 15 * MINUTE

const NONE: Unsent[] = []
const pathOf = (did = GUEST) => [did, 'outbox']

/** A job that is not whole is left out: it must not end the app. */
const isWhole = ({job}: Unsent) => rulesOf(job).isWhole?.(job) ?? true

function read(did: string): Unsent[] {
  const items = account.get(pathOf(did), list(readUnsent))
  return items?.every(isWhole) === false ? items.filter(isWhole) : (items ?? NONE)
}

function change(did: string, make: (items: Unsent[]) => Unsent[]) {
  const items = make(read(did))
  account.set(pathOf(did), items.length ? items : undefined)
}

/**
 * The jobs on their way at this moment, and who sends each: a line, or the screen on which it was done. That screen
 * is gone once others have taken their turn at the phone: a line ends what it began. A job that is not named here
 * waits, also after the app was ended over it.
 */
const onItsWay = createStore<Readonly<Record<string, 'screen' | 'gone' | Line>>>({})

registerAccountReset('what screens are sending', () =>
  onItsWay.set(now => {
    const screens = Object.keys(now).filter(id => now[id] === 'screen')
    return {...now, ...Object.fromEntries(screens.map(id => [id, 'gone' as const]))}
  }),
)

const letGo = (id: string) => onItsWay.set(({[id]: _, ...others}) => others)
const firstWaiting = (items: readonly Unsent[], line: Line) =>
  items.find(({id, asks, job}) => !asks && !onItsWay.get()[id] && rulesOf(job).line === line)

const isOf =
  <AnyKind extends Kind>(kind: AnyKind) =>
  (item: Unsent): item is Unsent<JobOf<AnyKind>> =>
    item.job.kind === kind

/** The jobs that an account has not sent yet, in the order in which they were done. */
export const unsentOf = <AnyKind extends Kind>(did: string, kind: AnyKind) =>
  read(did).filter(isOf(kind))

/** Those of them that nobody is sending yet: only they can still be changed. */
export const waitingOf = <AnyKind extends Kind>(did: string, kind: AnyKind) =>
  unsentOf(did, kind).filter(({id}) => !onItsWay.get()[id])

export interface ShownUnsent<AnyJob extends Job> extends Unsent<AnyJob> {
  /** The job is just going out: nobody can change it now. */
  isGoing: boolean
}

/** By account and kind, with its text: nothing is drawn anew for what others do. */
const shown = new Map<string, {text: string; items: readonly Unsent[]}>()

function shownOf(did: string, kind: Kind): readonly Unsent[] {
  const senders = onItsWay.get()
  const items = unsentOf(did, kind)
    .filter(({id}) => senders[id] !== 'screen')
    .map(item => ({...item, isGoing: item.id in senders}))
  const text = JSON.stringify(items)
  const before = shown.get(did + kind)
  if (before?.text === text) return before.items
  shown.set(did + kind, {text, items})
  return items
}

function useOutboxValue<T>(read: (did: string) => T, nobody: T): T {
  const did = currentAccount.useValue(now => now?.did)
  const look = () => (did ? read(did) : nobody)
  return useSyncExternalStore(follow, look, look)
}

function follow(listener: () => void) {
  const ends = [account.subscribe(listener), onItsWay.subscribe(listener)]
  return () => {
    for (const end of ends) end()
  }
}

/** The same for a view, without what its own screen still sends. */
export const useUnsent = <AnyKind extends Kind>(kind: AnyKind) =>
  useOutboxValue(did => shownOf(did, kind), NONE) as readonly ShownUnsent<JobOf<AnyKind>>[]

/** Whether anything is to go out by itself, or is just doing so. */
export const useHasUnsent = () =>
  useOutboxValue(
    did => read(did).some(({id, asks}) => !asks && onItsWay.get()[id] !== 'screen'),
    false,
  )

export const dropUnsent = (did: string, id: string) =>
  change(did, items => items.filter(item => item.id !== id))

const changeUnsent = (did: string, id: string, part: Partial<Unsent>) =>
  change(did, items => items.map(item => (item.id === id ? {...item, ...part} : item)))

const add = (did: string, job: Job, id = randomUUID()) =>
  change(did, items => [
    ...items.filter(item => onItsWay.get()[item.id] || !isSameJob(item.job, job)),
    {id, job, at: Date.now()},
  ])

/** Puts something at the end of the line. It outlives the app. */
export function keepForLater(did: string, job: Job) {
  add(did, job)
  void flushOutbox()
}

/**
 * Sends something now. Without a network it is kept, and goes out by itself later, after all that was done
 * before it. Any other failure is the caller's, who still has it on the screen.
 */
export async function sendOrKeep<T>(
  did: string,
  job: Job,
  send: () => Promise<T>,
): Promise<{sent: T} | 'kept'> {
  const before = read(did)
  if (before.length >= MOST) return {sent: await send()}
  const {line, hasForm} = rulesOf(job)
  if (Object.values(onItsWay.get()).includes(line) || firstWaiting(before, line)) {
    keepForLater(did, job)
    return 'kept'
  }
  // Written down first: a request can hang for long in a tunnel, and the app be ended over it.
  const id = randomUUID()
  onItsWay.set(now => ({...now, [id]: 'screen'}))
  add(did, job, id)
  const isGone = () => onItsWay.get()[id] === 'gone'
  try {
    const sent = await send()
    if (!hasForm || !isGone()) dropUnsent(did, id)
    return {sent}
  } catch (error) {
    if (isGone() || kindOf(error) === 'offline') return 'kept'
    dropUnsent(did, id)
    throw error
  } finally {
    letGo(id)
  }
}

interface Sender<AnyJob extends Job> {
  send(job: AnyJob): Promise<unknown>
  /** Why it does not go out unasked after so long a time, if it doesn't. */
  tooOld?: (job: AnyJob) => string | undefined
  /** The job does not go out. Without an answer here it is gone; with "asks" it stays, for its writer to decide. */
  onRefused(job: AnyJob, why: string): 'asks' | undefined
}

export type Senders = {[AnyKind in Kind]: Sender<JobOf<AnyKind>>}

let lent: {did: string; senders: Senders} | undefined

/** The senders of an account, for as long as somebody is there who can send in its name. */
export function lendSenders(did: string, senders: Senders) {
  const own = {did, senders}
  lent = own
  return () => {
    if (lent === own) lent = undefined
  }
}

/** Nothing once others have taken their turn. */
const sendersOf = (did: string) =>
  lent?.did === did && currentAccount.get()?.did === did ? lent.senders : undefined

/** By then the world may have moved on. */
const TOO_OLD_MS = 24 * 3600_000

const once = createOnceEach<void>()

/** Sends what waits, one after the other, the oldest first. Each line ends at what finds no way out. */
export async function flushOutbox() {
  const did = currentAccount.get()?.did
  if (!did) return
  await once(did, async () => {
    await sendAll(did, 'network')
    await sendAll(did, 'own')
  })
}

async function sendAll(did: string, line: Line) {
  for (;;) {
    const senders = sendersOf(did)
    const next = firstWaiting(read(did), line)
    if (!senders || !next) return
    const {id, job} = next
    const sender = senders[job.kind] as Sender<Job>
    onItsWay.set(now => ({...now, [id]: line}))
    try {
      const tooOld = Date.now() - next.at > TOO_OLD_MS && sender.tooOld?.(job)
      if (tooOld) {
        refuse(did, next, tooOld)
        continue
      }
      await sender.send(job)
      dropUnsent(did, id)
    } catch (error) {
      // Others took their turn meanwhile: what that ended was not refused.
      if (sendersOf(did) !== senders) return
      if (AWAY.includes((error as {status?: unknown} | null)?.status)) return
      const troubles = (next.troubles ?? 0) + 1
      const isStrange = isStrangeRefusal(error)
      if (isStrange && Date.now() - (next.strangeAt ?? 0) < STRANGE_MS) return
      const kind = isStrange ? 'trouble' : kindOf(error)
      if (kind === 'trouble' && troubles < MOST_TROUBLES) {
        changeUnsent(did, id, {troubles, ...(isStrange && {strangeAt: Date.now()})})
        return
      }
      // Away, too fast, signed out, given up: none of it is a no.
      if (kind && kind !== 'refused' && kind !== 'trouble') return
      refuse(did, next, cleanError(error))
    } finally {
      letGo(id)
    }
  }
}

function refuse(did: string, {id, job}: Unsent, why: string) {
  const senders = sendersOf(did)
  if (!senders) return
  // What another version of the app left behind has no sender, and goes.
  const sender = senders[job.kind] as Sender<Job> | undefined
  if (sender?.onRefused(job, why) === 'asks') changeUnsent(did, id, {asks: why})
  else dropUnsent(did, id)
}

/** The writer wants it to go out after all. */
export function sendAgain(did: string, id: string) {
  changeUnsent(did, id, {
    asks: undefined,
    troubles: undefined,
    strangeAt: undefined,
    at: Date.now(),
  })
  return flushOutbox()
}

/** For an account that is signed out. */
function forgetOutbox(did: string) {
  account.remove(pathOf(did))
}

registerKept('outbox', forgetOutbox)
