/*
 * Builds pages of the home timeline by drawing one post at a time from the timeline or from a
 * custom feed. A fetch first tops up the queues that run low, then draws until the page is full or
 * a draw gives nothing. The place in the feed is kept in the instance, so pages must be asked of
 * the same object in turn; a request without a cursor starts everything anew.
 */
import {MergeFeedSource_Custom, MergeFeedSource_Following, type MergeOptions} from './merge-source'
import {peekTimeline} from './sources/following'
import type {TunerFn} from './tuner/tuner'
import type {FeedAPI, FeedAPIResponse, FeedItem, FeedRequest} from './types'

const TIMELINE_REFILL = 60
const CUSTOM_REFILL = 10
const CUSTOM_MIN_READY = 5
/** So many custom feeds are refilled for one page. */
const GROUP = 3
/** The first steps draw from the timeline alone. */
const TIMELINE_STEPS = 15

interface MergeFeedParams {
  mergeFeedEnabled?: boolean
  mergeFeedSources?: string[]
}

/** The home timeline with posts of custom feeds among them: about two in five, further down. */
export class MergeFeedAPI implements FeedAPI {
  private readonly options: MergeOptions
  private readonly params: MergeFeedParams
  private readonly feedTuners: readonly TunerFn[]
  private following!: MergeFeedSource_Following
  private customFeeds: MergeFeedSource_Custom[] = []
  private feedCursor = 0
  private itemCursor = 0
  private sampleCursor = 0

  constructor({
    feedParams,
    feedTuners,
    ...options
  }: MergeOptions & {feedParams: MergeFeedParams; feedTuners: readonly TunerFn[]}) {
    this.options = options
    this.params = feedParams
    this.feedTuners = feedTuners
    // Reads the three fields set above, so it has to come last.
    this.reset()
  }

  /**
   * New sources drop the old queues and cursors with them. A refill still running fills only the
   * source it belongs to, and so can't mix old posts into the new run.
   */
  reset() {
    const {options, params} = this
    this.following = new MergeFeedSource_Following(options.agent, this.feedTuners)
    this.customFeeds = shuffled(params.mergeFeedSources ?? []).map(
      uri => new MergeFeedSource_Custom(options, uri),
    )
    this.feedCursor = 0
    this.itemCursor = 0
    this.sampleCursor = 0
  }

  async fetch({cursor, limit}: FeedRequest): Promise<FeedAPIResponse> {
    // Only whether there is a cursor counts; its value is not used to find the place.
    if (!cursor) this.reset()
    if (this.following.numReady < limit) await this.following.fetchNext(TIMELINE_REFILL)

    const group = this.customFeeds.slice(this.feedCursor, this.feedCursor + GROUP)
    this.feedCursor += GROUP
    // Goes round in groups: with seven feeds the pages start at 0, 3 and 6, and then 9 is past the
    // end and becomes 0.
    if (this.feedCursor > this.customFeeds.length) this.feedCursor = 0
    // Worked out after the timeline's refill, since only an empty answer tells that no more is
    // coming.
    const runsDry = !this.following.hasMore && this.following.numReady < limit
    if (this.params.mergeFeedEnabled || runsDry) {
      const low = group.filter(({numReady}) => numReady < CUSTOM_MIN_READY)
      await Promise.all(low.map(source => source.fetchNext(CUSTOM_REFILL)))
    }

    const feed: FeedItem[] = []
    while (feed.length < limit) {
      const item = this.sampleItem()
      if (!item) break
      feed.push(item)
    }
    // Draws are counted, also one that gave nothing, so even an empty page has a cursor.
    return {cursor: String(this.itemCursor), feed}
  }

  peekLatest() {
    return peekTimeline(this.options.agent)
  }

  private sampleItem(): FeedItem | undefined {
    const step = this.itemCursor++
    const ready = this.customFeeds.filter(({numReady}) => numReady > 0)
    // Of 20 steps in a row, five are multiples of 4 and four of 5, with one in common: eight, or
    // two in five. With fewer than two feeds ready the turn stays with the timeline.
    const isCustomTurn =
      this.params.mergeFeedEnabled &&
      step >= TIMELINE_STEPS &&
      ready.length >= 2 &&
      (step % 4 === 0 || step % 5 === 0)
    // What is left of the timeline is still shown when no more of it comes.
    const timelineIsOver = !this.following.hasMore && !this.following.numReady
    // An empty queue gives undefined here and ends the page, even if custom posts are ready, as
    // long as the timeline may have more.
    if (!isCustomTurn && !timelineIsOver) return this.following.take(1)[0]
    if (!ready.length) return
    // Takes turns among the feeds that have posts; the remainder keeps the index in range as feeds
    // run empty.
    return ready[this.sampleCursor++ % ready.length].take(1)[0]
  }
}

/**
 * Each item gets one random place before sorting, so comparisons stay consistent, and the caller's
 * list is left as it was.
 */
function shuffled<T>(items: readonly T[]): T[] {
  return items
    .map(item => ({item, place: Math.random()}))
    .sort((a, b) => a.place - b.place)
    .map(({item}) => item)
}
