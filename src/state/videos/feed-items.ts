import {useQueryClient} from '@tanstack/react-query'
import {useEffect, useEffectEvent, useMemo, useState} from 'react'
import {FOLLOWING} from '@/lib/feeds/api/descriptor'
import {RQKEY} from '@/state/feeds/queries/keys'
import {usePostFeedQuery} from '@/state/feeds/queries/query'
import {useModerationOpts} from '@/state/moderation/options'
import {STALE} from '@/state/queries'
import {loadNewest, truncateAndInvalidate} from '@/state/queries/truncate'
import {itemsOfPages, itemsOfPosts, startingAt, type VideoFeedItem} from './items'
import {descriptorOf, type VideoFeedSource} from './source'
import {useUriFeedPosts} from './uri-posts'

const NO_URIS: readonly string[] = []
const NOTHING: readonly VideoFeedItem[] = []

/** Where the network is slower than that, what was there before is watched, and stays. */
const PATIENCE_MS = 3000

interface VideoFeedItems {
  items: readonly VideoFeedItem[]
  isLoading: boolean
  /** Nothing could be had. */
  isFailed: boolean
  /** The next page could not be had. */
  isNextFailed: boolean
  hasNextPage: boolean
  /** The next list is another one: it is watched from its top. */
  isRenewed: boolean
  loadMore(): void
  retry(): void
  /** Reads the feed anew, from its top. A list of posts has none. */
  refresh?: () => Promise<void>
}

/** The pages of the full-screen feed for one source. */
export function useVideoFeedItems(source: VideoFeedSource): VideoFeedItems {
  const queryClient = useQueryClient()
  const opts = useModerationOpts()
  const feed = descriptorOf(source)
  const query = usePostFeedQuery(feed ?? FOLLOWING, undefined, {enabled: feed !== undefined})
  const listed = useUriFeedPosts(source.type === 'uris' ? source.uris : NO_URIS, postsOf(source))
  const [startsAt, setStartsAt] = useState(source.initialPostUri)

  // One list for as long as nothing changed: the pager settles anew with another one.
  const pages = query.data?.pages
  const all = useMemo(() => {
    if (!opts) return NOTHING
    return feed === undefined ? itemsOfPosts(listed.posts, opts) : itemsOfPages(pages ?? [])
  }, [opts, feed, listed.posts, pages])
  const isRead = opts !== undefined && (feed ? query.isFetched : !listed.isPending)

  // Whether the post that was pressed is in the list is settled once: a later page may bring it again.
  const [isLed, setLed] = useState(startsAt ? undefined : false)
  if (isLed === undefined && isRead) setLed(!all.some(({post}) => post.uri === startsAt))
  const wanted = useMemo(() => (isLed && startsAt ? [startsAt] : NO_URIS), [isLed, startsAt])
  const pressed = useUriFeedPosts(wanted)

  // Whoever opens a feed again after a while has seen its first videos. One that was pressed leads to those around it.
  const [isOpening, setOpening] = useState(() => {
    const readAt = feed && queryClient.getQueryState(RQKEY(feed))?.dataUpdatedAt
    return !source.initialPostUri && !!readAt && Date.now() - readAt > STALE.FEED
  })
  const open = useEffectEvent(async () => {
    if (!isOpening) return
    const from = Date.now()
    await loadNewest(queryClient, RQKEY(feed!), () => Date.now() - from > PATIENCE_MS)
    setOpening(false)
  })
  useEffect(() => void open(), [])
  const isSettled = isRead && isLed !== undefined && !pressed.isPending && !isOpening
  // Another video in its place would be taken for it.
  const isPressedLost = isLed === true && pressed.isError && !pressed.posts.length

  const [isRenewed, setRenewed] = useState(false)
  const {isFetching} = query
  useEffect(() => {
    if (!isFetching) setRenewed(false)
  }, [isFetching])
  const refresh = async () => {
    setRenewed(true)
    setStartsAt(undefined)
    setLed(false)
    await truncateAndInvalidate(queryClient, RQKEY(feed!))
  }
  const items = useMemo(() => {
    if (!isSettled || isPressedLost) return NOTHING
    const [lead] = isLed && opts ? itemsOfPosts(pressed.posts, opts) : []
    return startingAt(all, isLed ? undefined : startsAt, lead)
  }, [isSettled, isPressedLost, isLed, opts, pressed.posts, all, startsAt])
  const hasFailed = isPressedLost || (feed ? query.isError : listed.isError)
  return {
    items,
    isLoading: !isSettled || (items.length === 0 && (feed ? query.isFetching : listed.isFetching)),
    isFailed: items.length === 0 && hasFailed,
    // A feed that failed may still be led by the post that was pressed.
    isNextFailed: query.isFetchNextPageError || (query.isError && !pages),
    isRenewed,
    hasNextPage: feed !== undefined && query.hasNextPage,
    loadMore() {
      if (feed && query.hasNextPage && !query.isFetching) void query.fetchNextPage()
    },
    retry() {
      if (isPressedLost) void pressed.refetch()
      else if (!feed) void listed.refetch()
      else if (query.isFetchNextPageError) void query.fetchNextPage()
      else void query.refetch()
    },
    refresh: feed === undefined ? undefined : refresh,
  }
}

const postsOf = (source: VideoFeedSource) => (source.type === 'uris' ? source.posts : undefined)
