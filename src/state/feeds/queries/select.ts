import type {InfiniteData} from '@tanstack/react-query'
import type {PostView} from '@/atproto/lexicon/feed'
import {moderatePost, moderateProfile} from '@/atproto/moderation/decide'
import {ModerationDecision} from '@/atproto/moderation/decision'
import type {ModerationOpts} from '@/atproto/moderation/types'
import type {FeedViewPostsSlice} from '@/lib/feeds/api/tuner/slice'
import {FeedTuner, type TunerFn} from '@/lib/feeds/api/tuner/tuner'
import {seen} from '@/state/people/queries/my-accounts/action-history'
import {STALE} from '@/state/queries'
import type {FeedDisplayItem, FeedDisplayPage, FeedDisplaySlice, FeedPageRecord} from './types'

interface SelectionInputs {
  feedTuners: readonly TunerFn[]
  moderationOpts: ModerationOpts
  /** Whose posts are never filtered out: the reader has opened this account's own page. */
  ignoreFilterFor?: string
  isDiscover: boolean
}

type Pages<Page> = InfiniteData<Page, unknown>

const areSame = (a: SelectionInputs, b: SelectionInputs) =>
  a.feedTuners === b.feedTuners &&
  a.moderationOpts === b.moderationOpts &&
  a.ignoreFilterFor === b.ignoreFilterFor &&
  a.isDiscover === b.isDiscover

interface Selection {
  data: Pages<FeedPageRecord>
  inputs: SelectionInputs
  result: Pages<FeedDisplayPage>
  judgedAt: number
}

/** For whoever soon opens the same feed again. Later, muted words and labels may have run out. */
const selections = new WeakMap<Pages<FeedPageRecord>, Selection>()

const recent = (selection: Selection | undefined) =>
  selection && Date.now() - selection.judgedAt < STALE.MINUTES.FIVE ? selection : undefined

/**
 * Makes of the fetched pages what is shown of them. It remembers its last answer: a page that has not
 * changed keeps its very slices, so that adding a page redraws no row of those before.
 */
export function createPageSelection() {
  let last: Selection | undefined

  return (data: Pages<FeedPageRecord>, inputs: SelectionInputs): Pages<FeedDisplayPage> => {
    last ??= recent(selections.get(data))
    let before = last && areSame(last.inputs, inputs) ? last : undefined
    if (before?.data === data) return before.result

    // When pages were only added, the last tuner knows all that was shown before them.
    const grows = before?.data.pages.every((page, i) => page === data.pages[i])
    const known = grows ? before?.result.pages.at(-1)?.tuner : undefined
    const toDisplay = createDisplay(inputs)
    // In front: what isn't shown takes no post with it that comes again by itself.
    const dropUnwanted: TunerFn = (_tuner, slices) => slices.filter(slice => toDisplay(slice))
    const tuner = new FeedTuner([dropUnwanted, ...inputs.feedTuners], known)
    const pages: FeedDisplayPage[] = []
    for (const [i, page] of data.pages.entries()) {
      if (before?.data.pages[i] !== page) before = undefined
      if (before) {
        if (!known) tuner.tune(page.feed)
        pages.push(before.result.pages[i])
      } else {
        pages.push(toDisplayPage(page, tuner, toDisplay, inputs.isDiscover))
      }
    }
    const result = {pageParams: data.pageParams, pages}
    last = {data, inputs, result, judgedAt: Date.now()}
    selections.set(data, last)
    return result
  }
}

function toDisplayPage(
  {api, cursor, fetchedAt, feed}: FeedPageRecord,
  tuner: FeedTuner,
  toDisplay: ToDisplay,
  isDiscover: boolean,
): FeedDisplayPage {
  const slices = tuner.tune(feed).flatMap(slice => toDisplay(slice) ?? [])
  if (isDiscover) seen(slices.flatMap(toSeenItems))
  return {api, cursor, fetchedAt, tuner, slices}
}

/** Nothing for what the reader doesn't want to see. */
type ToDisplay = (slice: FeedViewPostsSlice) => FeedDisplaySlice | undefined

function createDisplay({moderationOpts, ignoreFilterFor}: SelectionInputs): ToDisplay {
  // Each slice is asked about twice: before the tuners, and after them.
  const decisions = new WeakMap<PostView, ModerationDecision>()
  const decide = (post: PostView) => {
    const decision = decisions.get(post) ?? moderatePost(post, moderationOpts)
    decisions.set(post, decision)
    return decision
  }
  return slice => {
    const {_reactKey, reason} = slice
    if (reason?.$type === 'app.zudi.feed.defs#reasonRepost' && reason.by.did !== ignoreFilterFor) {
      const {muted, blocked} = moderateProfile(reason.by, moderationOpts)
      if (muted || blocked) return
    }
    const items: FeedDisplayItem[] = []
    for (const [i, item] of slice.items.entries()) {
      const {uri, author} = item.post
      let moderation = decide(item.post)
      if (author.did === ignoreFilterFor) moderation = withoutOwnMute(moderation)
      else if (moderation.causes.length && moderation.ui('contentList').filter) return
      items.push({...item, _reactKey: `${_reactKey}-${i}-${uri}`, uri, moderation})
    }
    return {
      _reactKey,
      _isFeedPostSlice: true,
      items,
      isIncompleteThread: slice.isIncompleteThread,
      isFallbackMarker: slice.isFallbackMarker,
      feedContext: slice.feedContext,
      reqId: slice.reqId,
      reason,
      feedPostUri: slice.feedPostUri,
    }
  }
}

/** The pages without what was deleted since they were read. One that had none of it stays the same object. */
export function createDeletion() {
  let last: {pages: Pages<FeedDisplayPage>; deleted: ReadonlySet<string>} | undefined
  let result: Pages<FeedDisplayPage>

  return (pages: Pages<FeedDisplayPage>, deleted: ReadonlySet<string>) => {
    if (last?.pages === pages && last.deleted === deleted) return result
    last = {pages, deleted}
    result = deleted.size
      ? {...pages, pages: pages.pages.map(page => without(page, deleted))}
      : pages
    return result
  }
}

const cleaned = new WeakMap<FeedDisplayPage, FeedDisplayPage>()

function without(page: FeedDisplayPage, deleted: ReadonlySet<string>): FeedDisplayPage {
  const before = cleaned.get(page) ?? page
  const slices = before.slices.flatMap(slice => {
    if (!slice.items.some(({uri}) => deleted.has(uri))) return slice
    // A thread stands there for its last post.
    if (deleted.has(slice.feedPostUri)) return []
    return {...slice, items: slice.items.filter(({uri}) => !deleted.has(uri))}
  })
  const isSame = slices.every((slice, i) => slice === before.slices[i])
  const now = isSame && slices.length === before.slices.length ? before : {...before, slices}
  cleaned.set(page, now)
  return now
}

/** Who opens the page of somebody whom they muted wants to read them. */
function withoutOwnMute({did, isMe, causes}: ModerationDecision) {
  const others = causes.filter(({type, quoted}) => type !== 'muted' || quoted)
  return new ModerationDecision(did, isMe, others)
}

const toSeenItems = ({items, feedContext, reqId}: FeedDisplaySlice) =>
  items.map(({uri, post}) => ({
    feedContext,
    reqId,
    likeCount: post.likeCount ?? 0,
    repostCount: post.repostCount ?? 0,
    replyCount: post.replyCount ?? 0,
    isFollowedBy: Boolean(post.author.viewer?.followedBy),
    uri,
  }))
