import type {ProfileViewBasic} from '@/atproto/lexicon/actor'
import {createTyped} from '@/base/account-scope'
import {
  change,
  forget,
  getWritten,
  isWorthKeeping,
  lastAside,
  markLostPictures,
  newKey,
  type Written,
  write,
} from './written'

interface Picture {
  uri: string
  width: number
  height: number
  altText?: string
}

/** What the composer of posts opens with. */
export interface ComposerOpts {
  replyTo?: {
    uri: string
    cid: string
    text: string
    /** The first post of the thread, when the answered one is a reply itself. */
    root?: {uri: string; cid: string}
    author: ProfileViewBasic
    embed?: unknown
    moderation?: unknown
    langs?: string[]
  }
  /** Hears the addresses of the new posts, in their order; none while they wait for the network. */
  onPostSuccess?: (uris: string[]) => void
  /** From where it was opened. */
  logContext?: 'PostReply' | 'Fab' | 'Studio' | 'Other'
  /** The address of a post to quote. */
  quoteUri?: string
  /** The handle that the post begins with. */
  mention?: string
  text?: string
  imageUris?: Picture[]
  videoUri?: Omit<Picture, 'altText'>
  soundId?: string
  soundTitle?: string
  soundAudioUrl?: string
  soundTrimStartMs?: number
  soundTrimEndMs?: number
  sell?: {kind: 'product' | 'service'; projectId?: string}
}

interface Open {
  options: ComposerOpts
  /** Where what is written in it is kept. */
  writtenAt: string
}

/** What the composer is open on; nothing while it is closed. */
export const composer = createTyped<Open | undefined>(() => undefined)

/** Asks before something is lost. */
let keeper: (() => boolean) | undefined

/**
 * The open composer is asked before it closes. It answers whether it stays for now, and closes itself
 * with `leaveComposer` once its user agrees.
 */
export function keepComposer(asksFirst: () => boolean) {
  keeper = asksFirst
  return () => {
    if (keeper === asksFirst) keeper = undefined
  }
}

/** Closes it, and throws away what is in it. */
export function leaveComposer(key = composer.get()?.writtenAt) {
  if (key === undefined) return
  forget(key)
  if (composer.get()?.writtenAt === key) composer.set(undefined)
}

/** Closes it without a question. What is in it comes back with the next opening. */
export function setComposerAside() {
  const key = composer.get()?.writtenAt
  if (key === undefined) return
  const written = getWritten(key)
  if (written && !isWorthKeeping(written)) forget(key)
  else if (written) written.state.mutableNeedsFocusActive = true
  composer.set(undefined)
}

const bringsContent = ({text, mention, quoteUri, imageUris, videoUri, sell}: ComposerOpts) =>
  !!(text || mention || quoteUri || imageUris?.length || videoUri || sell)

/** Goes on with a reply to the same post, or with the post that was set aside last. */
export function openComposerAnywhere(options: ComposerOpts = {}) {
  setComposerAside()
  const key = options.replyTo?.uri ?? (bringsContent(options) ? undefined : lastAside())
  if (key === undefined) return composer.set({options, writtenAt: newKey()})
  if (getWritten(key)?.isLateDraft) change(key, () => ({isLateDraft: undefined}))
  composer.set({options: getWritten(key)?.options ?? options, writtenAt: key})
}

/** Goes on with something that had left the composer already. */
export function reopenWritten(written: Written) {
  setComposerAside()
  const key = newKey()
  write(key, written)
  void markLostPictures(key, written)
  composer.set({options: written.options ?? {}, writtenAt: key})
}

/** Tells whether it was open. */
export function closeComposer(): boolean {
  if (!composer.get()) return false
  if (!keeper?.()) leaveComposer()
  return true
}

const controls = {openComposer: openComposerAnywhere, closeComposer}
export const useComposerControls = () => controls
