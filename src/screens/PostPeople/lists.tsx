import {useLingui} from '@lingui/react/macro'
import {PagedList} from '@/components/List/PagedList'
import {PersonRow} from '@/components/people/PersonRow'
import {
  PostFeedLoadingPlaceholder,
  ProfileCardFeedLoadingPlaceholder,
} from '@/components/placeholders/lists'
import {Post} from '@/components/post/Post'
import {useLikedByQuery} from '@/state/queries/my-accounts/liked-by'
import {usePostRepostedByQuery} from '@/state/queries/my-accounts/reposted-by'
import {usePostQuotesQuery} from '@/state/queries/post/quotes'
import {useRecordByDid} from './useRecordByDid'

interface Props {
  /** The record's address; its author may be named by the handle. */
  uri: string
}

export function PostLikedBy({uri}: Props) {
  const {t} = useLingui()
  const record = useRecordByDid(uri)
  const query = useLikedByQuery(record.uri)
  const people = query.data?.pages.flatMap(({likes}) => likes.map(({actor}) => actor)) ?? []
  return (
    <PagedList
      items={people}
      keyOf={({did}) => did}
      renderItem={({item}) => <PersonRow profile={item} />}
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
  return (
    <PagedList
      items={query.data?.pages.flatMap(({repostedBy}) => repostedBy) ?? []}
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
  return (
    <PagedList
      items={query.data?.pages.flatMap(({posts}) => posts) ?? []}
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
  return error ? {...query, error, refetch: retry} : query
}
