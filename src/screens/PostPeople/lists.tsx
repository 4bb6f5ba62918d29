/*
 * Shows who liked, reposted or quoted a post, as three paged lists of the same build. Each first
 * turns the address into one with the author's DID, asks its query with that, flattens the loaded
 * pages and drops blocked people. The query then goes to the list together with any failure to
 * find the author, so that both kinds of error show in one place.
 */
import {useLingui} from '@lingui/react/macro'
import type {AnyProfileView} from '@/atproto/lexicon/actor'
import {moderateProfile} from '@/atproto/moderation/decide'
import {PagedList} from '@/components/List/PagedList'
import {PersonRow} from '@/components/people/PersonRow'
import {
  PostFeedLoadingPlaceholder,
  ProfileCardFeedLoadingPlaceholder,
} from '@/components/placeholders/lists'
import {Post} from '@/components/post/Post'
import {useModerationOpts} from '@/state/moderation/options'
import {useLikedByQuery} from '@/state/queries/my-accounts/liked-by'
import {usePostRepostedByQuery} from '@/state/queries/my-accounts/reposted-by'
import {usePostQuotesQuery} from '@/state/queries/post/quotes'
import {useRecordByDid} from './useRecordByDid'

interface Props {
  /** The record's address; its author may be named by the handle. */
  uri: string
}

/** Leaves out who was blocked since: the next answer of the network's service does so by itself. */
function useUnblocked<Item>(items: Item[] = [], personOf: (item: Item) => AnyProfileView): Item[] {
  // Until the moderation options have loaded, the items pass through unfiltered. Missing items
  // count as an empty list.
  const opts = useModerationOpts()
  return opts ? items.filter(item => !moderateProfile(personOf(item), opts).blocked) : items
}

export function PostLikedBy({uri}: Props) {
  const {t} = useLingui()
  const record = useRecordByDid(uri)
  // Undefined until the handle is resolved; an address that already names a DID needs no lookup.
  const query = useLikedByQuery(record.uri)
  const likes = query.data?.pages.flatMap(({likes}) => likes)
  // A like wraps its person in actor, so moderation, key and row all reach through it.
  const people = useUnblocked(likes, ({actor}) => actor)
  return (
    <PagedList
      items={people}
      keyOf={({actor}) => actor.did}
      renderItem={({item}) => <PersonRow profile={item.actor} />}
      loading={<ProfileCardFeedLoadingPlaceholder />}
      emptyMessage={t`Nobody has liked this yet`}
      query={withAddress(query, record)}
    />
  )
}

export function PostRepostedBy({uri}: Props) {
  const {t} = useLingui()
  const record = useRecordByDid(uri)
  const query = usePostRepostedByQuery(record.uri)
  const reposters = query.data?.pages.flatMap(({repostedBy}) => repostedBy)
  // The items here are the profiles themselves, so nothing needs unwrapping.
  const people = useUnblocked(reposters, person => person)
  return (
    <PagedList
      items={people}
      keyOf={({did}) => did}
      renderItem={({item}) => <PersonRow profile={item} />}
      loading={<ProfileCardFeedLoadingPlaceholder />}
      emptyMessage={t`Nobody has reposted this yet`}
      query={withAddress(query, record)}
    />
  )
}

export function PostQuotes({uri}: Props) {
  const {t} = useLingui()
  const record = useRecordByDid(uri)
  const query = usePostQuotesQuery(record.uri)
  const quotes = query.data?.pages.flatMap(({posts}) => posts)
  // Judged by who wrote the quoting post, not by the author of the quoted one.
  const posts = useUnblocked(quotes, ({author}) => author)
  return (
    <PagedList
      items={posts}
      keyOf={post => post.uri}
      renderItem={({item, index}) => <Post post={item} hideTopBorder={index === 0} />}
      loading={<PostFeedLoadingPlaceholder />}
      emptyMessage={t`Nobody has quoted this yet`}
      query={withAddress(query, record)}
    />
  )
}

/** Until the author is known there is nothing to ask; if they can't be found, that is what failed. */
function withAddress<Query extends {error: unknown; refetch: () => Promise<unknown>}>(
  query: Query,
  {error, retry}: ReturnType<typeof useRecordByDid>,
) {
  // Swaps both error and refetch. Retrying the list's own query would not help while its address
  // is unknown, so the retry resolves the handle again.
  return error ? {...query, error, refetch: retry} : query
}
