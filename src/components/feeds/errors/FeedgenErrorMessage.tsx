/*
 * Turns a known failure of a feed generator into a sentence and offers what fits it: another try,
 * a link to the owner's profile or the removal of the feed. The error code picks the sentence and
 * also decides between a retry button and a warning icon. The descriptor yields the address and
 * the owner. Removal is a component of its own, with a prompt before the write.
 */
import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {Trans, useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import type {SavedFeed} from '@/atproto/lexicon/actor'
import {Button, ButtonText} from '@/components/Button/Button'
import {Warning_Stroke2_Corner0_Rounded as Warning} from '@/components/icons/Warning'
import {TextLink} from '@/components/Link/older'
import {Error as PageError} from '@/components/List/Error'
import * as Prompt from '@/components/Prompt'
import * as Toast from '@/components/Toast'
import {atoms as a, useTheme} from '@/components/theme'
import {type FeedDescriptor, parseFeed} from '@/lib/feeds/api/descriptor'
import {isMirvakFeed} from '@/lib/feeds/api/sources/mirvak'
import {feedgenErrorText, KnownError, safeParseFeedgenUri} from '@/lib/feeds/known-error'
import {logger} from '@/logger'
import {useRemoveFeedMutation} from '@/state/queries/preferences/mutations'

/**
 * Partial because not each code has a sentence: FeedgenUnknown, for one, is left out and gets its
 * text from the raw error. The msg macro only describes a message; t translates it at render, in
 * the language active then.
 */
const SENTENCES: Partial<Record<KnownError, MessageDescriptor>> = {
  [KnownError.FeedgenDoesNotExist]: msg`This feed can’t be found. It may have been deleted.`,
  [KnownError.FeedgenMisconfigured]: msg`This feed is not set up correctly. Its owner can help.`,
  [KnownError.FeedgenBadResponse]: msg`This feed’s server sent an answer that can’t be read. Its owner can help.`,
  [KnownError.FeedgenOffline]: msg`This feed’s server seems to be offline.`,
  [KnownError.FeedSignedInOnly]: msg`This feed is for signed-in readers only.`,
  [KnownError.FeedTooManyRequests]: msg`This feed is getting too many requests right now.`,
}

/** Failures that may be over in a moment. */
const PASSING = [
  KnownError.FeedgenBadResponse,
  KnownError.FeedgenOffline,
  KnownError.FeedgenUnknown,
  KnownError.FeedTooManyRequests,
]

/** A feed generator that fails, in words, with what a reader can do about it. */
export function FeedgenErrorMessage({
  feedDesc,
  knownError,
  rawError,
  onPressTryAgain,
  savedFeedConfig,
}: {
  feedDesc: FeedDescriptor
  knownError: KnownError
  /**
   * Read only when the code has no sentence in the table.
   */
  rawError: unknown
  onPressTryAgain: () => void
  /**
   * Without a saved entry there is nothing to remove, and the button is left out.
   */
  savedFeedConfig?: SavedFeed
}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {subject: uri} = parseFeed(feedDesc)
  // An empty ownerDid means that no owner could be read from the address; the profile link is then
  // dropped, as its path would lack the did.
  const {ownerDid} = safeParseFeedgenUri(uri)
  const sentence = SENTENCES[knownError]
  const text = sentence ? t(sentence) : feedgenErrorText(rawError)
  // Retry and icon exclude each other. FeedgenOffline is in PASSING and gets onRetry;
  // FeedgenDoesNotExist is not, so it gets the warning icon and no retry.
  return (
    <PageError
      message={text}
      {...(PASSING.includes(knownError) ? {onRetry: onPressTryAgain} : {icon: Warning})}
    >
      <View style={[a.flex_row, a.align_center, a.gap_lg, a.pt_md]}>
        {ownerDid !== '' && !isMirvakFeed(uri) && (
          <TextLink
            href={`/profile/${ownerDid}`}
            text={t`See who runs this feed`}
            type="sm-medium"
            style={atoms.text_contrast_high}
          />
        )}
        {savedFeedConfig && <RemoveFeed savedFeed={savedFeedConfig} />}
      </View>
    </PageError>
  )
}

/**
 * Split off so that the prompt and the mutation are set up only where a saved entry exists.
 */
function RemoveFeed({savedFeed}: {savedFeed: SavedFeed}) {
  const {t} = useLingui()
  const control = Prompt.usePromptControl()
  const {mutateAsync: removeFeed, isPending} = useRemoveFeedMutation()

  // Runs when the prompt is confirmed. It handles its own failure, and the button, enabled again
  // once the mutation settles, allows another go.
  async function remove() {
    try {
      // The entry itself is passed, not just its address. The success message waits for the write.
      await removeFeed(savedFeed)
      Toast.show(t`Removed from your feeds`)
    } catch (error) {
      logger.error('Failed to remove feed', {safeMessage: String(error)})
      Toast.show(t`The feed could not be removed. Check your connection and try again.`, {
        type: 'error',
      })
    }
  }

  return (
    <>
      <Button
        label={t`Remove feed`}
        color="secondary"
        size="small"
        disabled={isPending}
        onPress={() => control.open()}
      >
        <ButtonText>
          <Trans>Remove feed</Trans>
        </ButtonText>
      </Button>
      <Prompt.Basic
        control={control}
        title={t`Remove this feed?`}
        description={t`It will no longer be among your saved feeds.`}
        confirmButtonCta={t`Remove`}
        confirmButtonColor="negative"
        onConfirm={remove}
      />
    </>
  )
}
