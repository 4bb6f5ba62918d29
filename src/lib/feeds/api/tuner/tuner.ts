import {isPostInLanguage} from '@/locale/helpers'
import type {FeedItem} from '../types'
import {areSameAuthor, shouldDisplayReplyInFollowing} from './following'
import {FeedViewPostsSlice} from './slice'

/** Gets a list of its own, which it may change, and returns what remains. */
export type TunerFn = (
  tuner: FeedTuner,
  slices: FeedViewPostsSlice[],
  dryRun: boolean,
) => FeedViewPostsSlice[]

const keep =
  (test: (slice: FeedViewPostsSlice) => boolean): TunerFn =>
  (_tuner, slices) =>
    slices.filter(test)

/** Makes slices of a feed's items and leaves out what the reader doesn't want or has already seen. */
export class FeedTuner {
  readonly seenKeys: Set<string>
  readonly seenUris: Set<string>
  readonly seenRootUris: Set<string>

  /** With `before` it begins with what that tuner has shown, and leaves it as it is. */
  constructor(
    readonly tunerFns: readonly TunerFn[],
    before?: FeedTuner,
  ) {
    this.seenKeys = new Set(before?.seenKeys)
    this.seenUris = new Set(before?.seenUris)
    this.seenRootUris = new Set(before?.seenRootUris)
  }

  /** A dry run remembers nothing. */
  tune(feed: readonly FeedItem[], {dryRun = false} = {}): FeedViewPostsSlice[] {
    let slices = feed
      .map(item => new FeedViewPostsSlice(item))
      .filter(slice => slice.items.length > 0 || slice.isFallbackMarker)
    for (const tunerFn of this.tunerFns) slices = tunerFn(this, [...slices], dryRun)
    return slices.filter(slice => this.isNew(slice, dryRun))
  }

  /** Takes seen posts off the top of the slice. */
  private isNew(slice: FeedViewPostsSlice, dryRun: boolean): boolean {
    if (this.seenKeys.has(slice._reactKey)) return false
    const {items} = slice
    // A reposted reply may still come on its own, with its thread.
    const remembers = !dryRun && !(slice.isReply && slice.isRepost)
    for (let i = 0; i < items.length; i++) {
      const {uri} = items[i].post
      if (!this.seenUris.has(uri)) {
        if (remembers) this.seenUris.add(uri)
      } else if (i === items.length - 1) {
        return false
      } else if (i === 0) {
        items.shift()
        i--
      }
    }
    if (!dryRun) this.seenKeys.add(slice._reactKey)
    return true
  }

  static removeReposts = keep(slice => !slice.isRepost)
  static removeQuotePosts = keep(slice => !slice.isQuotePost)
  static removeOrphans = keep(slice => !slice.isOrphan)
  static removeMutedThreads = keep(slice => !slice.isThreadMuted)

  /** Self-threads stay, and so do replies that somebody reposted. */
  static removeReplies = keep(
    slice => !slice.isReply || slice.isRepost || areSameAuthor(slice.getAuthors()),
  )

  static followedRepliesOnly({userDid}: {userDid: string}): TunerFn {
    return keep(
      slice =>
        !slice.isReply ||
        slice.isRepost ||
        shouldDisplayReplyInFollowing(slice.getAuthors(), userDid),
    )
  }

  static dedupThreads: TunerFn = (tuner, slices, dryRun) =>
    slices.filter(({isRepost, rootUri}) => {
      if (!isRepost && tuner.seenRootUris.has(rootUri)) return false
      if (!dryRun) tuner.seenRootUris.add(rootUri)
      return true
    })

  /** A page without a single post in these languages is better than none. */
  static preferredLangOnly(languages: readonly string[]): TunerFn {
    return (_tuner, slices) => {
      if (!languages.length) return slices
      const inLanguage = slices.filter(({items}) =>
        items.some(({post}) => isPostInLanguage(post, languages)),
      )
      return inLanguage.length ? inLanguage : slices
    }
  }
}
