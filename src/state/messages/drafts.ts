import {map, text} from '@/atproto/lexicon/read'
import {account} from '@/storage'

const WRITE_AFTER_MS = 500

const pathOf = (did: string) => [did, 'message-drafts']

const read = (did: string) => account.get(pathOf(did), map(text)) ?? {}

interface Waiting {
  did: string
  convoId: string
  text: string
}

let waiting: Waiting | undefined
let timer: ReturnType<typeof setTimeout> | undefined

export const readDraft = (did: string, convoId: string): string =>
  (waiting?.did === did && waiting.convoId === convoId ? waiting.text : read(did)[convoId]) ?? ''

/** Keeps what is being written in a conversation, a moment after the last key. */
export function keepDraft(did: string, convoId: string, text: string) {
  if (waiting && (waiting.did !== did || waiting.convoId !== convoId)) writeDraft()
  waiting = {did, convoId, text}
  clearTimeout(timer)
  // What was sent must not be there again, whatever ends the app.
  if (text) timer = setTimeout(writeDraft, WRITE_AFTER_MS)
  else writeDraft()
}

/** At once: the page or the app is being left. */
export function writeDraft() {
  if (!waiting) return
  const {did, convoId, text} = waiting
  forgetWaiting()
  const {[convoId]: _, ...others} = read(did)
  const drafts = text.trim() ? {...others, [convoId]: text} : others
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
