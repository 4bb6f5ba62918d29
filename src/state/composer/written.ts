import {nextTid} from '@/atproto/ids/tid'
import {createTyped, registerAccountReset} from '@/base/account-scope'
import {type ComposerListing, isBegun} from '@/lib/composer/listing/listing'
import {isFileThere} from '@/platform/files'
import {keepTyped} from '../kept-typed'
import {unsentOf} from '../outbox/outbox'
import type {ComposerOpts} from './composer'
import {type PackedWritten, packWritten, unpackWritten} from './pack'
import {filmOf, hasContent} from './readiness'
import {isOnItsWay} from './sending'
import {type ComposerState, composerReducer} from './state'

/** What somebody is writing, or has set aside. */
export interface Written {
  state: ComposerState
  /** The line above the first post; nothing while it has none. */
  title?: string
  /** What the post sells. */
  listing?: ComposerListing
  /** What a new post was begun with. */
  options?: ComposerOpts
  /** There was no network to save it as a draft: that is still to be done. */
  isLateDraft?: boolean
}

type All = Readonly<Record<string, Written>>

/** Replies by the address that they answer, new posts by keys of their own, the oldest first. */
const all = createTyped<All>(() => ({}))

const NEW = 'new '
/** None comes twice: what was set aside is still there when the app starts anew. */
export const newKey = () => `${NEW}${nextTid()}`

export const isWorthKeeping = ({state, title, listing}: Written) =>
  !!title?.trim() || state.thread.posts.some(hasContent) || (!!listing && isBegun(listing))

type Packed = PackedWritten & Pick<Written, 'listing' | 'isLateDraft'>

keepTyped('posts', all, {
  isWorthKeeping,
  pack(written): Packed {
    const {listing, isLateDraft} = written
    return {...packWritten(written), listing, isLateDraft}
  },
  unpack({listing, isLateDraft, ...packed}: Packed, key) {
    const written = {...unpackWritten(packed), listing, isLateDraft}
    void markLostPictures(key, written)
    return written
  },
})

/** The phone clears away files that it was lent, as it likes. */
export async function markLostPictures(key: string, {state}: Written) {
  for (const {id: postId, embed} of state.thread.posts) {
    const images = embed.media?.type === 'images' ? embed.media.images : []
    for (const image of images) {
      const {path} = image.transformed ?? image.source
      if (await isFileThere(path).catch(() => true)) continue
      const postAction = {type: 'embed_update_image', image: {...image, isLost: true}} as const
      change(key, now => ({
        state: composerReducer(now.state, {type: 'update_post', postId, postAction}),
      }))
    }
  }
}

/** What is written under a key, or the part of it that a view shows. `select` must not build new objects. */
export function useWritten(key: string): Written | undefined
export function useWritten<Part>(key: string, select: (now: Written) => Part): Part | undefined
export function useWritten(key: string, select: (now: Written) => unknown = now => now) {
  return all.useValue(({[key]: now}) => now && select(now))
}
export const getWritten = (key: string): Written | undefined => all.get()[key]
/** Hears of every change, until the returned function is called. */
export const onWritten = (listener: () => void) => all.subscribe(listener)

/** The new post that was set aside last. One that is being sent is written no more. */
export const lastAside = () =>
  Object.keys(all.get()).findLast(
    key => key.startsWith(NEW) && !isOnItsWay(key) && isWorthKeeping(all.get()[key]!),
  )

/** Where the next one is kept that is to become a draft. */
export const useLateDraft = () =>
  all.useValue(now => Object.keys(now).find(key => now[key]!.isLateDraft))

/** Whether a post that is being written, was set aside, or waits to be sent shows this picture of a draft. */
export function isFileWritten(did: string, localRefPath: string) {
  const posts = [
    ...Object.values(all.get()).flatMap(({state}) => state.thread.posts),
    ...unsentOf(did, 'post').flatMap(({job}) => job.written.thread.posts),
  ]
  return posts.some(
    ({embed: {media}}) =>
      media?.type === 'images' &&
      media.images.some(image => image.localRefPath === localRefPath && !image.transformed),
  )
}

export const write = (key: string, written: Written) =>
  all.set(now => (now[key] === written ? now : {...now, [key]: written}))

/**
 * Once it was emptied, what is written next is neither the draft that was opened, nor what the composer was opened for:
 * both stay for another time.
 */
export function begunAnew(before: Written, now: Written): Written {
  if (isWorthKeeping(now) || !isWorthKeeping(before)) return now
  const {draftId: _draft, originalLocalRefs: _refs, loadedMediaMap: _media, ...state} = now.state
  return {...now, state, options: now.options && {...now.options, onPostSuccess: undefined}}
}

const endFilms = ({state}: Written) => {
  for (const post of state.thread.posts) filmOf(post)?.abortController.abort()
}

/** What comes late, as a picture may, brings nothing back that was discarded. */
export function change(key: string, part: (now: Written) => Partial<Written>) {
  const now = getWritten(key)
  if (!now) return
  const next = {...now, ...part(now)}
  const isSame = (['title', 'listing', 'options'] as const).every(name => next[name] === now[name])
  // Title, sale and sound belong to a draft as its text does.
  const state = isSame ? next.state : {...next.state, isDirty: true}
  write(key, begunAnew(now, {...next, state}))
}

/** For a post that is out, or that nobody wants any more. */
export function forget(key: string) {
  const {[key]: gone, ...rest} = all.get()
  if (!gone) return
  endFilms(gone)
  all.set(rest)
}

/** The jobs of films that are on their way: they run in an account's name. */
const jobs = new Set<AbortController>()

export function keepJob(control: AbortController, job: Promise<void>) {
  jobs.add(control)
  void job.finally(() => jobs.delete(control))
}

registerAccountReset('films on their way', () => {
  for (const control of jobs) control.abort()
})
