import {useQueryClient} from '@tanstack/react-query'
import {useEffect, useEffectEvent, useRef, useState} from 'react'
import {makeMirvakFeedItem, type NewsRow, timeOf} from '@/lib/notifications/days'
import {mergeSources} from '@/lib/notifications/merge'
import {useModerationOpts} from '@/state/moderation/options'
import {
  type NotificationView,
  RQKEY,
  useNotificationFeedQuery,
} from '@/state/notifications/queries/feed'
import {
  MIRVAK_CHAT_MIRROR_TYPES,
  OWN_LIST_KEY,
  useMirvakNotificationsQuery,
} from '@/state/notifications/queries/own'
import {markOwnSeen, markSocialSeen} from '@/state/notifications/queries/unread'
import {usePreferencesQuery} from '@/state/queries/preferences/query'
import {truncateAndInvalidate} from '@/state/queries/truncate'
import {useAskOn} from '@/state/queries/useAskOn'
import {withMore} from '@/state/queries/with-more'
import {useAgent} from '@/state/session'
import {useIsInFront} from '@/state/shell/navigation/in-front'
import {useWantedNews} from './wanted'

/** So many further rows are loaded each time that the reader comes near the end. */
const AHEAD = 15
/** A service that takes longer than this does not keep the news of the other. */
const PATIENCE_MS = 4000

/**
 * The news of both services in one order, newest first, and what loads more of them. What was read before
 * `openedAt` is read again.
 */
export function useNews(view: NotificationView, openedAt: number) {
  const queryClient = useQueryClient()
  const socialNews = useNotificationFeedQuery(view)
  const own = useMirvakNotificationsQuery(view === 'all')
  const moderationOpts = useModerationOpts()
  const preferences = usePreferencesQuery()
  // The network's news wait for them: as long as there are none, their failure is that of the list.
  const lacks = !moderationOpts && preferences.isError
  const social = lacks
    ? withMore(socialNews, {isPending: false, isError: true, error: preferences.error})
    : socialNews
  const socialRows: NewsRow[] = useWantedNews(social.data?.pages)
  const [wanted, setWanted] = useState(AHEAD)
  const [leftOut, setLeftOut] = useState<string>()

  const ownRows = (own.data?.pages ?? [])
    .flatMap(({data}) => data)
    .filter(({type}) => !MIRVAK_CHAT_MIRROR_TYPES.includes(type))
    .map(makeMirvakFeedItem)
  const sources = [
    {key: RQKEY(view), query: social, rows: socialRows},
    ...(view === 'all' ? [{key: OWN_LIST_KEY, query: own, rows: ownRows}] : []),
  ]
  const nameOf = ({key}: {key: readonly string[]}) => key.join()
  const waiting = sources.filter(({query}) => query.isPending)
  const late = waiting.length < sources.length ? waiting.map(nameOf)[0] : undefined
  useEffect(() => {
    if (!late) return
    const timer = setTimeout(() => setLeftOut(late), PATIENCE_MS)
    return () => clearTimeout(timer)
  }, [late])

  // What came too late waits for the reader to ask for it: nothing moves while they read.
  const taken = sources.filter(source => nameOf(source) !== leftOut)
  const loaded = taken.filter(({query}) => query.data)
  const isPending = taken.some(({query}) => query.isPending)
  const shown = isPending ? [] : taken.map(({query}) => query)
  useSeen(view, socialNews, own, shown)
  const {rows, behind} = isPending
    ? {rows: [], behind: undefined}
    : mergeSources(
        loaded.map(({query, rows}) => ({rows, hasMore: query.hasNextPage})),
        timeOf,
      )
  const next = behind === undefined ? undefined : loaded[behind].query
  const hasNextFailed = Boolean(next?.isFetchNextPageError)
  const loadMore = next?.fetchNextPage
  const asksOn = Boolean(next && !next.isFetching && !hasNextFailed && rows.length < wanted)
  useAskOn(asksOn, () => loadMore?.())

  const refresh = async () => {
    setLeftOut(undefined)
    setWanted(AHEAD)
    await Promise.all([
      lacks && preferences.refetch(),
      ...sources.map(({key}) => truncateAndInvalidate(queryClient, key)),
    ])
  }
  const readAgain = useEffectEvent(() => {
    const isOld = sources.some(({query}) => query.data && query.dataUpdatedAt < openedAt)
    if (isOld) void refresh()
  })
  useEffect(() => readAgain(), [])

  const failed = taken.filter(({query}) => query.isError && !query.isFetchNextPageError)
  return {
    rows: unique(rows),
    isPending,
    hasMore: Boolean(next),
    /** Nothing at all could be loaded. */
    error: loaded.length ? undefined : failed[0]?.query.error,
    isPartial: loaded.length > 0 && (failed.length > 0 || taken.length < sources.length),
    hasNextFailed,
    retryNext: () => void loadMore?.(),
    loadAhead: () => setWanted(rows.length + AHEAD),
    refresh,
  }
}

/** A like that was taken back and given again can stand on two pages. */
function unique(rows: NewsRow[]): NewsRow[] {
  const keys = new Set<string>()
  return rows.filter(({_reactKey}) => !keys.has(_reactKey) && keys.add(_reactKey))
}

/** Once news that were just read stand on the screen, they are not unread any more. */
function useSeen(
  view: NotificationView,
  social: ReturnType<typeof useNotificationFeedQuery>,
  own: ReturnType<typeof useMirvakNotificationsQuery>,
  shown: readonly unknown[],
) {
  const agent = useAgent()
  useOnceShown(view === 'all' ? social : undefined, shown.includes(social), () => {
    const page = social.data?.pages[0]
    if (page) void markSocialSeen(agent, page.isCurrentTo)
  })
  useOnceShown(view === 'all' ? own : undefined, shown.includes(own), () => void markOwnSeen())
}

type Reading = Record<'isFetching' | 'isFetchingNextPage' | 'isSuccess', boolean>

function useOnceShown(query: Reading | undefined, isShown: boolean, tell: () => void) {
  const isReading = query?.isFetching && !query.isFetchingNextPage
  const isThere = useIsInFront() && isShown && query?.isSuccess
  const isNew = useRef(false)
  const told = useEffectEvent(tell)
  useEffect(() => {
    if (isReading) isNew.current = true
    else if (isNew.current && isThere) {
      isNew.current = false
      told()
    }
  }, [isReading, isThere])
}
