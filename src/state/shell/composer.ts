import type {ProfileViewBasic} from '@/atproto/lexicon/actor'
import {createStore} from '@/base/store'
import {registerFloating} from './navigation/floating'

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
  onPostSuccess?: (...answer: never[]) => void
  /** From where it was opened. */
  logContext?: 'PostReply' | 'Fab' | 'Studio' | 'Other'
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
export const composer = createStore<ComposerOpts | undefined>(undefined)

export const openComposerAnywhere = (options: ComposerOpts = {}) => composer.set(options)

/** Tells whether it was open. */
export function closeComposer(): boolean {
  const wasOpen = composer.get() !== undefined
  composer.set(undefined)
  return wasOpen
}

registerFloating('composer', {close: closeComposer})

const controls = {openComposer: openComposerAnywhere, closeComposer}
export const useComposerControls = () => controls
