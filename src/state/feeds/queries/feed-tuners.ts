import {useMemo} from 'react'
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

/** How a feed is tuned for this reader. */
export function useFeedTuners(feedDesc: FeedDescriptor): readonly TunerFn[] {
  // As a text, for the list is a new one whenever any setting of languages is written.
  const languages = useLanguagePrefs().contentLanguages.join(',')
  const userDid = useSession().currentAccount?.did ?? ''
  const prefs = usePreferencesQuery().data?.feedViewPrefs
  const {hideReplies = false, hideReposts = false, hideQuotePosts = false} = prefs ?? {}
  // A new list of tuners, though equal, would have every loaded page tuned and moderated again.
  return useMemo(() => {
    const contentLanguages = languages.split(',').filter(Boolean)
    const choice = {contentLanguages, userDid, hideReplies, hideReposts, hideQuotePosts}
    return chooseTuners(feedDesc, choice)
  }, [feedDesc, languages, userDid, hideReplies, hideReposts, hideQuotePosts])
}
