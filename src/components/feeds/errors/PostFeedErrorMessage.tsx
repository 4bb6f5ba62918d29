/*
 * Chooses what stands in for the posts of a feed that failed to load. The error is first
 * classified together with the descriptor; generator failures with a known cause go to the
 * detailed message, a block gets a plain note, and the rest gets a general message with a retry.
 */
import {useLingui} from '@lingui/react/macro'
import type {SavedFeed} from '@/atproto/lexicon/actor'
import {Warning_Stroke2_Corner0_Rounded as Warning} from '@/components/icons/Warning'
import {Empty} from '@/components/notes/Empty'
import {type FeedDescriptor, parseFeed} from '@/lib/feeds/api/descriptor'
import {detectKnownError, feedErrorText, KnownError} from '@/lib/feeds/known-error'
import {ErrorMessage} from './ErrorMessage'
import {FeedgenErrorMessage} from './FeedgenErrorMessage'

/** What a feed list shows in place of its posts when they could not be loaded. */
export function PostFeedErrorMessage({
  feedDesc,
  error,
  onPressTryAgain,
  savedFeedConfig,
}: {
  feedDesc: FeedDescriptor
  error: unknown
  onPressTryAgain: () => void
  savedFeedConfig?: SavedFeed
}) {
  const {t} = useLingui()
  const knownError = detectKnownError(feedDesc, error)
  const isFeedgen = parseFeed(feedDesc).kind === 'feedgen'
  // Both conditions count: a generator error that is unrecognised or Unknown falls through to the
  // general message at the end.
  if (isFeedgen && knownError && knownError !== KnownError.Unknown) {
    return (
      <FeedgenErrorMessage
        feedDesc={feedDesc}
        knownError={knownError}
        rawError={error}
        onPressTryAgain={onPressTryAgain}
        savedFeedConfig={savedFeedConfig}
      />
    )
  }
  // Offers no retry, since loading again would meet the same block.
  if (knownError === KnownError.Block) {
    const sentence = t`There is a block between you and this account, so its posts can’t be shown.`
    return <Empty icon={Warning} sentence={sentence} />
  }
  return <ErrorMessage message={feedErrorText(error)} onPressTryAgain={onPressTryAgain} />
}
