/*
 * Shows a strip of suggested feeds, each of which can be opened or pinned from its card.
 * Placeholders stand in while the suggestions load, then at most eight feeds take their place. The
 * pin button keeps no state of its own: it looks the feed up in the reader's preferences and adds
 * or removes it by a mutation, so its label changes only when the preferences do.
 */
import {useLingui} from '@lingui/react/macro'
import {useQueryClient} from '@tanstack/react-query'
import {AtUri} from '@/atproto/ids/at-uri'
import type {GeneratorView} from '@/atproto/lexicon/feed'
import {Button, ButtonIcon, ButtonText} from '@/components/Button/Button'
import {Check_Stroke2_Corner0_Rounded as Check} from '@/components/icons/Check'
import {Pin_Stroke2_Corner0_Rounded as Pin} from '@/components/icons/Pin'
import {useLink} from '@/components/Link/useLink'
import * as Toast from '@/components/Toast'
import {UserAvatar} from '@/components/UserAvatar/UserAvatar'
import {makeCustomFeedLink} from '@/lib/links/makers'
import {logger} from '@/logger'
import {precacheFeedFromGeneratorView} from '@/state/queries/feed-source/queries'
import {useGetSuggestedFeedsQuery} from '@/state/queries/feed-source/suggested-feeds'
import {
  useAddSavedFeedsMutation,
  useRemoveFeedMutation,
} from '@/state/queries/preferences/mutations'
import {usePreferencesQuery} from '@/state/queries/preferences/query'
import {CardStrip, SuggestionCard, SuggestionPlaceholder} from './SuggestionCard'

const MOST_CARDS = 8
const WAITING = ['a', 'b', 'c']

/** A strip of feeds that can be pinned to Home. */
export function SuggestedFeeds() {
  const {t} = useLingui()
  const {data, isPending} = useGetSuggestedFeedsQuery()
  const feeds = data?.feeds.slice(0, MOST_CARDS) ?? []
  // A failed request is no longer pending and has no data, so it ends here like an empty answer,
  // and the strip disappears without a message.
  if (!isPending && !feeds.length) return null
  return (
    <CardStrip title={t`Feeds to read`}>
      {isPending
        ? WAITING.map(key => <SuggestionPlaceholder key={key} />)
        : feeds.map(feed => <FeedCard key={feed.uri} feed={feed} />)}
    </CardStrip>
  )
}

function FeedCard({feed}: {feed: GeneratorView}) {
  const queryClient = useQueryClient()
  const {host, rkey} = new AtUri(feed.uri)
  const link = useLink({
    to: makeCustomFeedLink(host, rkey),
    displayText: '',
    // Hands over the view that the card already holds, for the feed's page to start from.
    onPress: () => void precacheFeedFromGeneratorView(queryClient, feed),
  })
  return (
    <SuggestionCard
      label={feed.displayName}
      picture={<UserAvatar type="algo" size={64} avatar={feed.avatar} />}
      name={feed.displayName}
      words={feed.description}
      action={<PinButton feed={feed} />}
      onPress={link.onPress}
    />
  )
}

function PinButton({feed: {uri, displayName}}: {feed: GeneratorView}) {
  const {t} = useLingui()
  // The whole saved entry and not just a flag, because `remove` takes it. It is found by its
  // value, which is the URI that `press` stores when it adds a feed.
  const saved = usePreferencesQuery().data?.savedFeeds.find(({value}) => value === uri)
  const {mutateAsync: add, isPending: isAdding} = useAddSavedFeedsMutation()
  const {mutateAsync: remove, isPending: isRemoving} = useRemoveFeedMutation()
  // Either mutation disables the button while it runs, so a second press cannot start the opposite
  // change in between.
  const press = async () => {
    try {
      // The `await` keeps a rejected mutation inside this `try`; without it the error would pass
      // by the log and the toast.
      await (saved ? remove(saved) : add([{type: 'feed', value: uri, pinned: true}]))
    } catch (error) {
      logger.error('suggested feeds: a feed was not pinned', {safeMessage: String(error)})
      Toast.showError(error, t`That did not work. Please try again.`)
    }
  }
  return (
    <Button
      label={saved ? t`Unpin ${displayName}` : t`Pin ${displayName}`}
      size="small"
      color={saved ? 'secondary' : 'primary_subtle'}
      disabled={isAdding || isRemoving}
      onPress={press}
    >
      <ButtonIcon icon={saved ? Check : Pin} position="left" />
      <ButtonText>{saved ? t`Pinned` : t`Pin`}</ButtonText>
    </Button>
  )
}
