import {registerAccountReset} from '@/base/account-scope'
import {createBackoff} from '@/base/backoff'
import {createStore} from '@/base/store'
import {getMirvakApiClient} from '@/lib/api/mirvak/client'
import {DistributionApiError} from '@/lib/distribution/api/client'
import {type OutboxAction, readOutbox, writeOutbox} from '@/lib/distribution/api/kept'
import {keepAnswer, markLocalPeople, unmarkLocalPerson} from '@/lib/distribution/api/localStore'
import {confirmPerson} from '@/lib/distribution/api/requests'
import type {Confirmation, ConfirmationEvent} from '@/lib/distribution/api/types'
import {getCurrentState, onAppStateChange} from '@/platform/app-state'
import {onNetworkChange} from '@/platform/network'
import {currentAccount} from '@/state/session/current-account'

/** Whose actions are sent and counted: the account for which the area is open. */
let bound: string | null = null
const changes = createStore(undefined, 'always')

/** Those whose first try has not ended yet: they don't count as waiting, and somebody awaits their answer. */
const firstTries = new Map<string, (answer: Confirmation) => void>()

const isConfirmed = ({kind}: ConfirmationEvent) => kind === 'confirm'
const expected = (event: ConfirmationEvent): Confirmation => ({
  state: isConfirmed(event) ? 'confirmed' : 'unconfirmed',
})

function endTry({id, payload}: OutboxAction, answer = expected(payload)) {
  firstTries.get(id)?.(answer)
  firstTries.delete(id)
}

const markOf = ({payload}: OutboxAction) => [payload.personId, isConfirmed(payload)] as const

const isHere = (did: string) => getMirvakApiClient().getCurrentDid() === did

/** Unless something else was done to the same person since. */
function unmark(did: string, {personId}: ConfirmationEvent) {
  const waits = readOutbox(did).waiting.some(({payload}) => payload.personId === personId)
  if (isHere(did) && !waits) unmarkLocalPerson(personId)
}

const without = (did: string, gone: string) => readOutbox(did).waiting.filter(({id}) => id !== gone)

/** A "no" for good. Anything else may be otherwise in a moment, and is tried for ever. */
function isRefusal(error: unknown): error is DistributionApiError {
  if (!(error instanceof DistributionApiError)) return false
  const {status} = error
  return status >= 200 && status < 500 && ![401, 408, 429].includes(status)
}

/** The backend stumbles over this one person. Through 502, 503 and 504 it speaks of itself. */
const isAboutOne = (error: unknown) =>
  error instanceof DistributionApiError &&
  error.status >= 500 &&
  ![502, 503, 504].includes(error.status)

const isSamePerson = (one: ConfirmationEvent, other: ConfirmationEvent) =>
  one.personId === other.personId

function refuse(did: string, action: OutboxAction, message: string) {
  const {refused} = readOutbox(did)
  const waiting = without(did, action.id)
  // What was taken back, or done anew, is nobody's wish any more: it must not be tried again.
  const isOver = waiting.some(({payload}) => isSamePerson(payload, action.payload))
  writeOutbox(did, {
    waiting,
    refused: isOver ? refused : [...refused, {event: action.payload, message}],
  })
  unmark(did, action.payload)
}

const sending = new Set<string>()
const pauses = createBackoff(2000)
let isAutomatic = false

/**
 * One after the other, the oldest first, and never in another account's name. Whom the backend can't take holds up
 * nobody else: all that was done to them keeps its order, and waits for the next run.
 */
async function sendAll(did: string) {
  if (sending.has(did)) return
  sending.add(did)
  const aside = new Set<string>()
  try {
    for (;;) {
      if (bound !== did || !isHere(did)) return
      const next = readOutbox(did).waiting.find(({payload}) => !aside.has(payload.personId))
      if (!next) {
        // Not before: each success in between resets the pauses.
        if (aside.size) tryLater()
        return
      }
      try {
        const answer = (await confirmPerson(next.payload)) ?? expected(next.payload)
        if (bound === did) pauses.reset()
        // Written first: if the app ends in between, the event goes out once more, and nothing is lost.
        keepAnswer(did, next.payload.personId, answer.state === 'confirmed')
        writeOutbox(did, {waiting: without(did, next.id)})
        unmark(did, next.payload)
        endTry(next, answer)
      } catch (error) {
        if (isRefusal(error)) refuse(did, next, error.message)
        else if (isAboutOne(error)) aside.add(next.payload.personId)
        else {
          tryLater()
          return
        }
        endTry(next)
      }
      changes.set(undefined)
    }
  } finally {
    sending.delete(did)
    // Whatever is left waits from now on.
    for (const action of readOutbox(did).waiting) endTry(action)
    changes.set(undefined)
  }
}

/** The try that has just failed counts as the first: the next one waits. */
function tryLater() {
  pauses.isReady()
  // In a pocket it waits until the app comes back.
  if (isAutomatic) pauses.run(() => getCurrentState() !== 'background' && flushOutbox())
}

export function flushOutbox() {
  if (bound) void sendAll(bound)
}

function flushNow() {
  pauses.reset()
  pauses.run(flushOutbox)
}

export function setOutboxAgent(did: string | null) {
  bound = did
  if (did) markLocalPeople(readOutbox(did).waiting.map(markOf))
  changes.set(undefined)
  if (isAutomatic) flushNow()
}

/** Sends by itself from now on: at once, when the network or the app comes back, and now and then. */
export function startOutboxAutoFlush(): () => void {
  isAutomatic = true
  const appState = onAppStateChange(state => {
    if (state === 'active') flushNow()
  })
  const network = onNetworkChange(({isConnected}) => {
    if (isConnected) flushNow()
  })
  flushNow()
  return () => {
    isAutomatic = false
    pauses.stop()
    appState.remove()
    network.remove()
  }
}

/**
 * Writes an action down, and sends it as soon as those before it are gone. Gives the backend's answer, or the
 * expected one as soon as it is clear that it has to wait.
 */
export function enqueueOutboxAction(
  kind: OutboxAction['kind'],
  id: string,
  payload: ConfirmationEvent,
): Promise<Confirmation> {
  const did = bound ?? currentAccount.get()?.did
  if (!did) return confirmPerson(payload).then(answer => answer ?? expected(payload))
  return new Promise(resolve => {
    firstTries.set(id, resolve)
    const {waiting, refused} = readOutbox(did)
    writeOutbox(did, {
      waiting: [...waiting, {kind, id, payload}],
      refused: refused.filter(({event}) => !isSamePerson(event, payload)),
    })
    void sendAll(did)
  })
}

const ownOutbox = () => (bound ? readOutbox(bound) : undefined)
const pending = () => ownOutbox()?.waiting.filter(({id}) => !firstTries.has(id)) ?? []

export const subscribeToOutbox = (listener: (pending: OutboxAction[]) => void) =>
  changes.subscribe(() => listener(pending()))

export const getPendingCount = () => pending().length

const NONE: {event: ConfirmationEvent; message: string}[] = []

/** What the backend refused for good, with its reason. */
export const getDeadLetters = () => ownOutbox()?.refused ?? NONE
export const getDeadLetterCount = () => getDeadLetters().length

function takeDeadLetter(clientEventId: string): ConfirmationEvent | undefined {
  if (!bound) return
  const letters = getDeadLetters()
  const refused = letters.filter(({event}) => event.clientEventId !== clientEventId)
  writeOutbox(bound, {refused})
  changes.set(undefined)
  return letters.find(({event}) => event.clientEventId === clientEventId)?.event
}

export function retryDeadLetter(clientEventId: string) {
  const event = takeDeadLetter(clientEventId)
  if (!event) return
  markLocalPeople([[event.personId, isConfirmed(event)]])
  void enqueueOutboxAction('confirmPerson', clientEventId, event)
}

export const discardDeadLetter = (clientEventId: string) => void takeDeadLetter(clientEventId)

registerAccountReset('distribution outbox', () => setOutboxAgent(null))
