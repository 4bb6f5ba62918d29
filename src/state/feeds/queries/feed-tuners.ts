import {type FeedDescriptor, parseFeed} from '@/lib/feeds/api/descriptor'
import {FeedTuner, type TunerFn} from '@/lib/feeds/api/tuner/tuner'
import {useLanguagePrefs} from '@/state/preferences'
import {usePreferencesQuery} from '@/state/queries/preferences/query'
import {useSession} from '@/state/session'

interface TunerChoice {
  contentLanguages: readonly string[]
  userDid: string
  hideReplies: boolean
  hideReposts: boolean
  hideQuotePosts: boolean
}

const NONE: readonly TunerFn[] = []

export function chooseTuners(feedDesc: FeedDescriptor, choice: TunerChoice): readonly TunerFn[] {
  const {kind, filter, isVideo} = parseFeed(feedDesc)
  if (kind === 'author') return filter === 'posts_with_replies' ? [FeedTuner.removeReposts] : NONE
  if (kind === 'feedgen') {
    if (isVideo) return [FeedTuner.removeMutedThreads]
    return [FeedTuner.preferredLangOnly(choice.contentLanguages), FeedTuner.removeMutedThreads]
  }
  if (kind !== 'following' && kind !== 'list') return NONE
  const {userDid, hideReplies, hideReposts, hideQuotePosts} = choice
  return [
    FeedTuner.removeOrphans,
    ...(hideReposts ? [FeedTuner.removeReposts] : []),
    hideReplies ? FeedTuner.removeReplies : FeedTuner.followedRepliesOnly({userDid}),
    ...(hideQuotePosts ? [FeedTuner.removeQuotePosts] : []),
    FeedTuner.dedupThreads,
    FeedTuner.removeMutedThreads,
  ]
}

const chosen = new Map<string, readonly TunerFn[]>()

/**
 * The same list for the same choice. A new one, though equal, would have every loaded page tuned and moderated again,
 * also for whoever only comes back to the feed.
 */
function keptTuners(feedDesc: FeedDescriptor, choice: TunerChoice): readonly TunerFn[] {
  const key = JSON.stringify([feedDesc, choice])
  const tuners = chosen.get(key) ?? chooseTuners(feedDesc, choice)
  chosen.set(key, tuners)
  return tuners
}

/** How a feed is tuned for this reader. */
export function useFeedTuners(feedDesc: FeedDescriptor): readonly TunerFn[] {
  const contentLanguages = useLanguagePrefs().contentLanguages.filter(Boolean)
  const userDid = useSession().currentAccount?.did ?? ''
  const prefs = usePreferencesQuery().data?.feedViewPrefs
  const {hideReplies = false, hideReposts = false, hideQuotePosts = false} = prefs ?? {}
  const choice = {contentLanguages, userDid, hideReplies, hideReposts, hideQuotePosts}
  return keptTuners(feedDesc, choice)
}
