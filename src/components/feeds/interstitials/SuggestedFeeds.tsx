/*
 * Shows the first few suggested feeds as cards, with placeholders while the query is pending. Once
 * it has settled without feeds, the whole strip goes, heading included. A press on a card hands
 * the feed view that is already loaded to the cache helper, and a button on the card pins the feed
 * without opening it.
 */
import {useLingui} from '@lingui/react/macro'
import {useQueryClient} from '@tanstack/react-query'
import {AtUri} from '@/atproto/ids/at-uri'
import type {GeneratorView} from '@/atproto/lexicon/feed'
import {SaveButton} from '@/components/feeds/card/SaveButton'
import {useLink} from '@/components/Link/useLink'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {makeCustomFeedLink} from '@/lib/links/makers'
import {precacheFeedFromGeneratorView} from '@/state/feeds/queries/source/queries'
import {useGetSuggestedFeedsQuery} from '@/state/feeds/queries/source/suggested-feeds'
import {CardStrip, SuggestedFeedsCardPlaceholder, SuggestionCard} from './SuggestionCard'

const MOST_CARDS = 8
const WAITING = ['a', 'b', 'c']

/** A strip of feeds that can be pinned to Home. */
export function SuggestedFeeds() {
  const {t} = useLingui()
  const {data, isPending} = useGetSuggestedFeedsQuery()
  // A failed first load leaves `data` undefined, and the empty list makes it end like an answer
  // without feeds. Of twelve feeds the first eight are kept.
  const feeds = data?.feeds.slice(0, MOST_CARDS) ?? []
  // The list is empty while pending too, so without the first check the placeholders would not
  // show.
  if (!isPending && !feeds.length) return null
  return (
    <CardStrip title={t`Feeds to read`}>
      {isPending
        ? WAITING.map(key => <SuggestedFeedsCardPlaceholder key={key} />)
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
    onPress: () => void precacheFeedFromGeneratorView(queryClient, feed),
  })
  return (
    <SuggestionCard
      label={feed.displayName}
      picture={<UserAvatar type="algo" size={64} avatar={feed.avatar} />}
      name={feed.displayName}
      words={feed.description}
      action={<SaveButton view={feed} pin />}
      onPress={link.onPress}
    />
  )
}
