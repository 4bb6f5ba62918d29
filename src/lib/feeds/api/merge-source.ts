/*
 * Fetches and queues posts for the mixed home timeline, one source object per feed. A source's
 * refill asks for a page from its cursor, moves the cursor on and appends the items, which take
 * later removes from the front. The timeline source lets its errors through to the page, while a
 * custom source swallows them and limits how long it is waited for. Cursor and queue live in the
 * source, so starting over means building a new one.
 */
import type {Agent} from '@/atproto/agent'
import {DAY} from '@/base/time'
import {timeout} from '@/lib/async/wait'
import {feedUriToHref} from '@/lib/links/urls'
import {readCustomFeed} from './sources/custom'
import {isMirvakFeed, MirvakFeedAPI} from './sources/mirvak'
import {FeedTuner, type TunerFn} from './tuner/tuner'
import type {FeedAPIResponse, FeedItem, ReasonFeedSource} from './types'

const PATIENCE_MS = 500

/** While a call runs, later ones join it, whatever their arguments. */
export function bundleAsync<Args extends unknown[], T>(run: (...args: Args) => Promise<T>) {
  // Cleared on success and failure alike, so a failed call is not handed to those who come later.
  let running: Promise<T> | undefined
  return (...args: Args): Promise<T> => {
    running ??= run(...args).finally(() => {
      running = undefined
    })
    return running
  }
}

/** Holds what was fetched of one feed until the mixed timeline takes it. */
abstract class MergeFeedSource {
  hasMore = true
  protected cursor?: string
  private readonly queue: FeedItem[] = []

  /**
   * Bundled because two refills at once would start from the same cursor and queue the same page
   * twice.
   */
  protected readonly refill = bundleAsync(async (count: number) => {
    const {cursor, feed} = await this._getFeed(this.cursor, count)
    this.cursor = cursor
    if (feed.length) this.queue.push(...feed)
    else this.hasMore = false
  })

  get numReady() {
    return this.queue.length
  }

  /**
   * Gives fewer items, or none, when the queue is shorter than count; it never fetches.
   */
  take(count: number): FeedItem[] {
    return this.queue.splice(0, count)
  }

  abstract fetchNext(count: number): Promise<void>
  protected abstract _getFeed(cursor: string | undefined, count: number): Promise<FeedAPIResponse>
}

export class MergeFeedSource_Following extends MergeFeedSource {
  private readonly tuner: FeedTuner

  constructor(
    private readonly agent: Agent,
    feedTuners: readonly TunerFn[],
  ) {
    super()
    this.tuner = new FeedTuner(feedTuners)
  }

  fetchNext(count: number) {
    return this.refill(count)
  }

  protected async _getFeed(cursor: string | undefined, limit: number) {
    const {data} = await this.agent.call('app.zudi.feed.getTimeline', {cursor, limit})
    // A dry run: only who shows the posts knows whom the reader has muted, and what stands there once already.
    const slices = this.tuner.tune(data.feed, {dryRun: true})
    return {cursor: data.cursor, feed: slices.map(slice => slice._feedPost)}
  }
}

export interface MergeOptions {
  agent: Agent
  userInterests?: string
}

export class MergeFeedSource_Custom extends MergeFeedSource {
  /**
   * Fixed when the source is built, so the limit of one day does not move between pages.
   */
  private readonly minDate = Date.now() - DAY
  private readonly sourceInfo: ReasonFeedSource
  /**
   * Kept apart from hasMore, which a failure or a page of old posts also turns off without
   * stopping further requests.
   */
  private hasEnded = false

  constructor(
    private readonly options: MergeOptions,
    private readonly feedUri: string,
  ) {
    super()
    this.sourceInfo = {$type: 'reasonFeedSource', uri: feedUri, href: feedUriToHref(feedUri)}
  }

  /** Never holds up a page for long: what comes later is shown later. */
  async fetchNext(count: number) {
    // After the last page the cursor is undefined, and another refill would read the feed from its
    // start again.
    if (this.hasEnded) return
    // A failure leaves the cursor where it was, so the next refill asks for the same page. Caught
    // here, it can't surface as an unhandled rejection after the race is over.
    const done = this.refill(count).catch(() => {
      this.hasMore = false
    })
    // Losing the race does not cancel the refill: its items still reach the queue, and a fetchNext
    // in the meantime joins it.
    await Promise.race([done, timeout(PATIENCE_MS)])
  }

  protected async _getFeed(cursor: string | undefined, count: number) {
    const {feedUri, options} = this
    // A date that can't be parsed gives NaN, which is greater than nothing, so such a post is left
    // out.
    const isNew = ({post}: FeedItem) => Date.parse(post.indexedAt) > this.minDate
    const page = isMirvakFeed(feedUri)
      ? await new MirvakFeedAPI({agent: options.agent, feedUri}).fetch({cursor, limit: count})
      : await readCustomFeed({...options, feedParams: {feed: feedUri}}, {cursor, limit: count})
    this.hasEnded = !page.cursor
    const feed = page.feed.filter(isNew).slice(0, count)
    return {cursor: page.cursor, feed: feed.map(item => ({...item, __source: this.sourceInfo}))}
  }
}
