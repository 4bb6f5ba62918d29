/*
 * Renders the notification list of one view. The useNews hook supplies the rows, the paging and
 * the refresh; withDaySections puts headings between the rows, and a marker row may close the list
 * to show loading, a failed page or emptiness. RowView then picks the component for each row by
 * the keys that the row carries. A refresh comes from a pull, a retry, a soft reset, or the app's
 * return while the list is at its top.
 */
import {useLingui} from '@lingui/react/macro'
import {useEffectEvent, useRef, useState} from 'react'
import {View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {isAtTop} from '@/components/feeds/newest/top'
import {Bell_Stroke2_Corner0_Rounded as Bell} from '@/components/icons/Bell'
import {useReading} from '@/components/kit/reading'
import {Error as LoadError} from '@/components/List/Error'
import {List, type ListRef} from '@/components/List/List'
import {ListFooter} from '@/components/List/ListFooter'
import {Empty} from '@/components/notes/Empty'
import {NotificationFeedLoadingPlaceholder} from '@/components/placeholders/lists'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {cleanError} from '@/lib/errors/texts'
import {
  EMPTY,
  type FeedRow,
  LOAD_MORE_ERROR,
  LOADING,
  withDaySections,
} from '@/lib/notifications/days'
import {onAppStateChange} from '@/platform/app-state'
import {useTickEveryMinute} from '@/state/device/tick'
import {useModerationOpts} from '@/state/moderation/options'
import type {NotificationView} from '@/state/notifications/queries/feed'
import {useNews} from '@/state/notifications/useNews'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import {listenSoftReset} from '@/state/shell/navigation/events'
import {useWhileInFront} from '@/state/shell/navigation/in-front'
import {useSpineToTop} from '@/state/shell/spine/useSpineToTop'
import {DaySection} from './DaySection'
import {NotificationFeedItem} from './NotificationFeedItem'
import {MirvakNotificationItem} from './own/MirvakNotificationItem'

interface Props {
  view: NotificationView
  /** When the reader came to the page: what was read earlier is read again. */
  openedAt: number
}

/** What happened, from the network and from the own backend, by day. */
export function NotificationFeed({view, openedAt}: Props) {
  const news = useNews(view, openedAt)
  const [isRefreshing, setRefreshing] = useState(false)
  const list = useRef<ListRef<FeedRow>>(null)
  const bottom = useBottomBarOffset(24)
  // The tick renders the list again as time passes, so the day headings are worked out against a
  // current time.
  const now = new Date(useTickEveryMinute())
  // Stands above the early return for errors, because hooks must run in the same order on each
  // render.
  useWaysToRefresh(list, news.refresh)
  // An error here replaces the whole list, whereas isPartial further down only puts a notice above
  // the rows.
  if (news.error) {
    return <LoadError message={cleanError(news.error)} onRetry={() => void news.refresh()} />
  }
  // A pending first load does not count as the end, so a list without rows closes with LOADING and
  // not with EMPTY.
  const isAtEnd = !news.isPending && !news.hasMore
  // Spread into a new array, so that pushing a marker leaves the result of withDaySections as it
  // was.
  const rows: FeedRow[] = [...withDaySections(news.rows, now)]
  // At most one marker is added, and a failure comes first. With 20 rows and more to fetch,
  // LOADING goes last; if the next page failed, the retry row stands there instead. EMPTY needs
  // both the end and no rows at all.
  if (news.hasNextFailed) rows.push(LOAD_MORE_ERROR)
  else if (!isAtEnd) rows.push(LOADING)
  else if (!rows.length) rows.push(EMPTY)
  return (
    <List
      testID="notificationFeed"
      ref={list}
      data={rows}
      // A day can begin twice where a server's order is not that of the times.
      keyExtractor={(row, index) =>
        '__section' in row ? `${row._reactKey}-${index}` : row._reactKey
      }
      getItemType={typeOf}
      renderItem={({item, index}) => (
        <RowView row={item} isFirst={index === 0} view={view} onRetry={news.retryNext} />
      )}
      contentContainerStyle={{paddingBottom: bottom}}
      refreshing={isRefreshing}
      onRefresh={async () => {
        // Only a pull sets this flag, so the other ways to refresh run without the list's refresh
        // indicator.
        setRefreshing(true)
        await news.refresh()
        setRefreshing(false)
      }}
      onEndReachedThreshold={2}
      onEndReached={news.loadAhead}
      ListHeaderComponent={
        news.isPartial ? <PartOnly onRetry={() => void news.refresh()} /> : undefined
      }
    />
  )
}

/**
 * Gives the list one kind for each sort of row, testing the keys in the same order as RowView.
 * Markers have none of these keys, so their own _reactKey serves as the kind, such as
 * '__loading__'.
 */
function typeOf(row: FeedRow) {
  if ('__section' in row) return 'section'
  if ('__mirvak' in row) return 'own'
  return 'type' in row ? row.type : row._reactKey
}

/** The open seat, pressed again; the spine; and the way back to the app, where the list stands at its top. */
function useWaysToRefresh(
  list: React.RefObject<ListRef<FeedRow> | null>,
  refresh: () => Promise<unknown>,
) {
  // While the error view is shown there is no list behind the ref, and the optional call then does
  // nothing.
  const toTop = () => list.current?.scrollToOffset({offset: 0, animated: true})
  // As effect events, this and comeBack see the latest refresh without the subscriptions below
  // having to be renewed.
  const startOver = useEffectEvent(() => {
    toTop()
    void refresh()
  })
  const comeBack = useEffectEvent((state: string) => {
    // Further down the list nothing is fetched on return, so a reader keeps their place.
    if (state === 'active' && isAtTop(list.current)) void refresh()
  })
  // The spine only scrolls; the soft reset scrolls and also refreshes.
  useSpineToTop(true, toTop)
  // The returned function has to end both subscriptions. One left behind would keep refreshing out
  // of sight, and would double the work once the page is in front again.
  useWhileInFront(() => {
    const stop = listenSoftReset(startOver)
    const listener = onAppStateChange(comeBack)
    return () => {
      stop()
      listener.remove()
    }
  })
}

interface RowProps {
  row: FeedRow
  isFirst: boolean
  view: NotificationView
  onRetry: () => void
}

/** Brings the placeholders' glyphs and faces to where those of the rows will be. */
const PLACEHOLDER_START = -18

function RowView({row, isFirst, view, onRetry}: RowProps) {
  const {t} = useLingui()
  const reading = useReading()
  const moderationOpts = useModerationOpts()
  // The key checks narrow the union step by step, so only the markers are left for the switch at
  // the end.
  if ('__section' in row) return <DaySection section={row.__section} />
  if ('__mirvak' in row) {
    return <MirvakNotificationItem notification={row.notification} highlightUnread />
  }
  if ('type' in row) {
    // Until the moderation options are there, the row draws nothing, so no content appears before
    // the user's choices can be applied to it.
    return (
      moderationOpts && (
        <NotificationFeedItem item={row} moderationOpts={moderationOpts} highlightUnread />
      )
    )
  }
  switch (row._reactKey) {
    case '__loading__':
      // As the first row the marker means that nothing has loaded yet, so placeholders fill the
      // space; below other rows it becomes a plain footer.
      return isFirst ? (
        <View style={reading.marginStart(PLACEHOLDER_START)}>
          <NotificationFeedLoadingPlaceholder />
        </View>
      ) : (
        <ListFooter isFetchingNextPage style={{borderTopWidth: 0}} />
      )
    case '__load_more_error__':
      return (
        <ListFooter
          error={t`Earlier notifications could not be loaded.`}
          onRetry={onRetry}
          style={{borderTopWidth: 0}}
        />
      )
    case '__empty__':
      return (
        <Empty
          icon={Bell}
          sentence={
            view === 'all'
              ? t`When somebody likes, answers or orders something, you will see it here.`
              : t`When somebody mentions you, replies to you or quotes you, you will see it here.`
          }
          page
        />
      )
  }
}

/** One of the two services does not answer. */
function PartOnly({onRetry}: {onRetry: () => void}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const reading = useReading()
  // The polite live region lets a screen reader announce the notice without cutting off what it is
  // saying.
  return (
    <View
      testID="newsInPart"
      accessibilityLiveRegion="polite"
      style={[
        reading.row,
        a.align_center,
        a.gap_md,
        a.mx_lg,
        a.my_sm,
        a.px_lg,
        a.py_sm,
        a.rounded_lg,
        atoms.bg_contrast_50,
      ]}
    >
      <Text style={[a.flex_1, a.text_sm, a.leading_snug, atoms.text_contrast_high]}>
        {t`Some notifications could not be loaded.`}
      </Text>
      <Button label={t`Try again`} size="small" color="secondary" onPress={onRetry}>
        <ButtonText>{t`Try again`}</ButtonText>
      </Button>
    </View>
  )
}
