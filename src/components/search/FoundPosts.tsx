import type {ReactElement, ReactNode, Ref} from 'react'
import type {PostView} from '@/atproto/lexicon/feed'
import {moderatePost} from '@/atproto/moderation/decide'
import type {IconComponent} from '@/components/icons/template'
import type {ListRef} from '@/components/List/List'
import {PagedList} from '@/components/List/PagedList'
import {PostFeedLoadingPlaceholder} from '@/components/placeholders/lists'
import {Post} from '@/components/posts/Post'
import {usePostViewTracking} from '@/state/analytics/post-view'
import {useWithoutDeleted} from '@/state/cache/post-shadow'
import {useModerationOpts} from '@/state/moderation/options'
import {useLoadOn} from '@/state/queries/useLoadOn'
import {type SearchSort, useSearchPostsQuery} from '@/state/search/queries/posts'

/** So many posts fill the window. */
const ENOUGH = 5

interface Props {
  query: string
  sort: SearchSort
  /** Nothing is asked for before the page is shown. */
  active: boolean
  logContext: string
  ref?: Ref<ListRef<PostView>>
  top?: ReactElement
  /** The reader has come for one person's posts: a mute of that person hides none. */
  hasAuthor?: boolean
  emptyMessage?: string
  emptyIcon?: IconComponent
  empty?: ReactNode
  failed?: (error: unknown, retry: () => void) => ReactNode
}

/** The posts of the network that fit a search, page by page. */
export function FoundPosts({
  query,
  sort,
  active,
  logContext,
  hasAuthor = false,
  failed,
  ...list
}: Props) {
  const search = useSearchPostsQuery({query, sort, enabled: active})
  const opts = useModerationOpts()
  const track = usePostViewTracking(logContext)
  const isHidden = (post: PostView) => {
    const decision = opts && moderatePost(post, opts)
    return hasAuthor ? decision?.blocked : decision?.ui('contentList').filter
  }
  const posts = new Map(
    search.data?.pages.flatMap(page => page.posts.map(post => [post.uri, post] as const)),
  )
  const shown = useWithoutDeleted([...posts.values()]).filter(post => !isHidden(post))
  // Whole pages can be hidden, as with a word that the reader has muted.
  const {isLoadingOn, more} = useLoadOn({
    count: shown.length,
    enough: ENOUGH,
    pageCount: search.data?.pages.length ?? 0,
    query: search,
  })
  return (
    <PagedList
      {...list}
      items={shown}
      keyOf={({uri}) => uri}
      renderItem={({item, index}) => <Post post={item} hideTopBorder={index === 0} />}
      loading={<PostFeedLoadingPlaceholder />}
      failed={search.error && failed?.(search.error, () => void search.refetch())}
      list={{onItemSeen: track, onEndReachedThreshold: 4, keyboardDismissMode: 'on-drag'}}
      query={{
        ...search,
        isPending: search.isPending || isLoadingOn,
        hasNextPage: shown.length > 0 && search.hasNextPage,
        fetchNextPage: async () => (search.isFetchNextPageError ? search.fetchNextPage() : more()),
      }}
    />
  )
}
