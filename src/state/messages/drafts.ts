import type {MessageView} from '@/atproto/lexicon/chat'
import {anything, map, need, or, row, text} from '@/atproto/lexicon/read'
import {account} from '@/storage'
import type {MediaParams, MediaType} from './own/jobs'

/** What goes out with the next press on "send". */
export interface Staged {
  type: MediaType
  params: MediaParams
}

/** A message that was not sent yet, with all that was chosen for it. */
export interface Draft {
  text: string
  staged?: Staged
  replyingTo?: MessageView
  /** The quoted post. */
  embedUri?: string
}

const EMPTY: Draft = {text: ''}

const WRITE_AFTER_MS = 500

const pathOf = (did: string) => [did, 'message-drafts']

const readWhole = row<Draft>({
  text: or(text, ''),
  staged: row<Staged>({type: need(text), params: need(anything)}),
  replyingTo: anything,
  embedUri: text,
})
/** Drafts once were their words alone. */
const readKept = (value: unknown) => (typeof value === 'string' ? {text: value} : readWhole(value))
const read = (did: string) => account.get(pathOf(did), map(readKept)) ?? {}

interface Waiting {
  did: string
  convoId: string
  draft: Draft
}

let waiting: Waiting | undefined
let timer: ReturnType<typeof setTimeout> | undefined

export const readDraft = (did: string, convoId: string): Draft =>
  (waiting?.did === did && waiting.convoId === convoId ? waiting.draft : read(did)[convoId]) ??
  EMPTY

/** Keeps what changes of a message that is being written: its words a moment after the last key. */
export function keepDraft(did: string, convoId: string, change: Partial<Draft>) {
  const draft = {...readDraft(did, convoId), ...change}
  if (waiting && (waiting.did !== did || waiting.convoId !== convoId)) writeDraft()
  waiting = {did, convoId, draft}
  clearTimeout(timer)
  // What was sent must not be there again, whatever ends the app.
  if (change.text) timer = setTimeout(writeDraft, WRITE_AFTER_MS)
  else writeDraft()
}

/** At once: the page or the app is being left. */
export function writeDraft() {
  if (!waiting) return
  const {did, convoId, draft} = waiting
  forgetWaiting()
  const {[convoId]: _, ...others} = read(did)
  const {staged, replyingTo, embedUri} = draft
  const isKept = draft.text.trim() || staged || replyingTo || embedUri
  const drafts = isKept ? {...others, [convoId]: draft} : others
  account.set(pathOf(did), Object.keys(drafts).length ? drafts : undefined)
}

function forgetWaiting() {
  clearTimeout(timer)
  waiting = undefined
}

/** For an account that is signed out. */
export function forgetDrafts(did: string) {
  if (waiting?.did === did) forgetWaiting()
  account.remove(pathOf(did))
}
