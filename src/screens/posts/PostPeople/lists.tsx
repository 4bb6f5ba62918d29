/*
 * The three lists go one way: the address is resolved, the result is what the page query asks
 * with, and the pages are joined into one array that passes through useUnblocked before PagedList
 * draws it. Two requests stand behind each list, so withAddress decides which of them PagedList
 * hears about when something fails.
 */
import {useLingui} from '@lingui/react/macro'
import {Heart2_Stroke2_Corner0_Rounded as Heart} from '@/components/icons/Heart2'
import {OpenQuote_Stroke2_Corner0_Rounded as Quote} from '@/components/icons/OpenQuote'
import {Repeat as Repost} from '@/components/icons/Repeat'
import {PagedList} from '@/components/List/PagedList'
import {PeopleLoading} from '@/components/people/PeopleLoading'
import {PersonRow} from '@/components/people/PersonRow'
import {PostFeedLoadingPlaceholder} from '@/components/placeholders/lists'
import {Post} from '@/components/posts/Post'
import {useWithoutDeleted} from '@/state/cache/post-shadow'
import {useResolveUriQuery} from '@/state/feeds/queries/source/resolve-did'
import {useLikedByQuery} from '@/state/people/queries/my-accounts/liked-by'
import {usePostRepostedByQuery} from '@/state/people/queries/my-accounts/reposted-by'
import {useUnblocked} from '@/state/people/useUnblocked'
import {usePostQuotesQuery} from '@/state/posts/queries/quotes'

interface Props {
  /** The record's address; its author may be named by the handle. */
  uri: string
}

export function PostLikedBy({uri}: Props) {
  const {t} = useLingui()
  const record = useResolveUriQuery(uri)
  // Undefined until the address is resolved. The query gets the resolved address and not the uri
  // prop, which may still name the author by the handle.
  const query = useLikedByQuery(record.data?.uri)
  // Stays undefined until the first page is there, which is not the same as an empty array: that
  // one means that a page came without likes.
  const likes = query.data?.pages.flatMap(({likes}) => likes)
  // A like is not a person itself, so the second argument tells whose entry it is; the like stays
  // whole for the row.
  const people = useUnblocked(likes, ({actor}) => actor)
  return (
    <PagedList
      items={people}
      keyOf={({actor}) => actor.did}
      renderItem={({item, index}) => (
        <PersonRow profile={item.actor} position={index} noBorder={index === 0} />
      )}
      loading={<PeopleLoading />}
      emptyMessage={t`Nobody has liked this yet`}
      emptyIcon={Heart}
      query={withAddress(query, record)}
    />
  )
}

export function PostRepostedBy({uri}: Props) {
  const {t} = useLingui()
  const record = useResolveUriQuery(uri)
  const query = usePostRepostedByQuery(record.data?.uri)
  const reposters = query.data?.pages.flatMap(({repostedBy}) => repostedBy)
  // Here the entries are the people themselves, so they are passed on as they are.
  const people = useUnblocked(reposters, person => person)
  return (
    <PagedList
      items={people}
      keyOf={({did}) => did}
      renderItem={({item, index}) => (
        <PersonRow profile={item} position={index} noBorder={index === 0} />
      )}
      loading={<PeopleLoading />}
      emptyMessage={t`Nobody has reposted this yet`}
      emptyIcon={Repost}
      query={withAddress(query, record)}
    />
  )
}

export function PostQuotes({uri}: Props) {
  const {t} = useLingui()
  const record = useResolveUriQuery(uri)
  const query = usePostQuotesQuery(record.data?.uri)
  const quotes = query.data?.pages.flatMap(({posts}) => posts)
  // Deleted quotes are taken out first, then the rest is sorted out by author. The first row's
  // border depends on its index in what remains, not in the pages.
  const posts = useUnblocked(useWithoutDeleted(quotes), ({author}) => author)
  return (
    <PagedList
      items={posts}
      keyOf={post => post.uri}
      renderItem={({item, index}) => <Post post={item} hideTopBorder={index === 0} />}
      loading={<PostFeedLoadingPlaceholder />}
      emptyMessage={t`Nobody has quoted this yet`}
      emptyIcon={Quote}
      query={withAddress(query, record)}
    />
  )
}

/** Until the author is known there is nothing to ask; if they can't be found, that is what failed. */
function withAddress<Query extends {error: unknown; refetch: () => Promise<unknown>}>(
  query: Query,
  {data, error, refetch}: ReturnType<typeof useResolveUriQuery>,
) {
  // An address that was resolved before stays good when a later attempt fails, so the query is
  // then left alone. Otherwise the error and refetch of the address replace the query's own, and
  // trying again resolves the address anew.
  return error && !data ? {...query, error, refetch} : query
}
