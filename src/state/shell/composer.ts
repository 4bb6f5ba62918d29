import type {ProfileViewBasic} from '@/atproto/lexicon/actor'
import {createTyped} from '@/base/account-scope'
import type {ComposerState} from '../composer/state'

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
    author: ProfileViewBasic
    embed?: unknown
    moderation?: unknown
    langs?: string[]
  }
  /** Hears the addresses of the new posts, in their order. */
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

/** What the open composer was opened with; nothing while it is closed. */
export const composer = createTyped<ComposerOpts | undefined>(() => undefined)

/** What has been written in it so far. */
export const written = createTyped<ComposerState | undefined>(() => undefined)

/** Keeps the composer open while there is something in it to lose. */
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

export const leaveComposer = () => open(undefined)

function open(options: ComposerOpts | undefined) {
  written.set(undefined)
  composer.set(options)
}

/** What is being written is never replaced: the composer stays on it. */
export function openComposerAnywhere(options: ComposerOpts = {}) {
  if (composer.get() && keeper?.()) return
  open(options)
}

/** Tells whether it was open. */
export function closeComposer(): boolean {
  if (!composer.get()) return false
  if (!keeper?.()) leaveComposer()
  return true
}

const controls = {openComposer: openComposerAnywhere, closeComposer}
export const useComposerControls = () => controls
