import {date, flag, having, id, list, map, need, or, row, text} from '@/atproto/lexicon/read'
import {registerKept} from '@/base/account-scope'
import {createStore} from '@/base/store'
import {dropFilesForOthers} from '@/lib/files-for-others'
import {eraseSealedStore} from '@/platform/sealed-store'
import {account} from '@/storage'
import type {ConfirmationEvent, OwnAgent} from './types'

/** One store for each account: it can be erased by whoever knows nothing else of the register. */
export const registerStoreOf = (did: string) => `distribution-${did}`

type Agent = Pick<OwnAgent['agent'], 'id' | 'role'>

const readAgent = row<Agent>({id: need(id), role: need(text)})

const agentPath = (did: string) => [did, 'distributionAgent']

/** Who somebody was when the backend last told: with that the register opens without a network. */
export const keptAgent = (did: string) => account.get(agentPath(did), readAgent)

export const keepAgent = (did: string, {id, role}: Agent) => account.set(agentPath(did), {id, role})

export interface OutboxAction {
  kind: 'confirmPerson'
  /** The event's `clientEventId`: the backend knows it again. */
  id: string
  payload: ConfirmationEvent
}

/** The line of what waits holds ids, and no names. */
interface Outbox {
  /** Oldest first. */
  waiting: readonly OutboxAction[]
  refused: readonly {event: ConfirmationEvent; message: string}[]
}

const readEvent = row<ConfirmationEvent>({
  personId: need(id),
  clientEventId: need(id),
  kind: need(text),
  occurredAt: need(date),
})
const readKeptOutbox = row<Outbox>({
  waiting: or(list(having({kind: need(text), id: need(id), payload: need(readEvent)})), []),
  refused: or(list(having({event: need(readEvent), message: or(text, '')})), []),
})

const EMPTY: Outbox = {waiting: [], refused: []}
const outboxPath = (did: string) => [did, 'distributionOutbox']
const outboxes = new Map<string, Outbox>()

export function readOutbox(did: string): Outbox {
  const known = outboxes.get(did) ?? {...EMPTY, ...account.get(outboxPath(did), readKeptOutbox)}
  outboxes.set(did, known)
  return known
}

export function writeOutbox(did: string, change: Partial<Outbox>) {
  const next = {...readOutbox(did), ...change}
  outboxes.set(did, next)
  const isEmpty = !next.waiting.length && !next.refused.length
  account.set(outboxPath(did), isEmpty ? undefined : next)
}

const answersPath = (did: string) => [did, 'distributionAnswers']

/** By the person's id, what the backend answered, until its pages tell of it. */
export const keptAnswers = (did: string) => account.get(answersPath(did), map(flag))

export const keepAnswers = (did: string, answers: Record<string, boolean>) =>
  account.set(answersPath(did), Object.keys(answers).length ? answers : undefined)

/** Whose register was just erased. What is in memory of it has to go, too. */
export const forgotten = createStore('', 'always')

/**
 * For an account that is signed out, or is no agent any more. Its outbox stays, less the words of refusals,
 * which may name somebody.
 */
export function forgetRegister(did: string) {
  const {refused} = readOutbox(did)
  if (refused.length) writeOutbox(did, {refused: refused.map(letter => ({...letter, message: ''}))})
  account.remove(agentPath(did))
  account.remove(answersPath(did))
  eraseSealedStore(registerStoreOf(did))
  dropFilesForOthers()
  forgotten.set(did)
}

registerKept('register of the distribution', forgetRegister)
