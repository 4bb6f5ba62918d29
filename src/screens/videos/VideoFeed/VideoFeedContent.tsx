/*
 * Puts a feed together: it reads the items, sets quotes between them, keeps the list steady, and
 * gives the same list to the pager that draws pages and to the playback that feeds the players.
 * One store holds the index in front; the pager writes to it when it comes to rest, and playback
 * and the cells work from it. Measures and shared values go down to the pages through a context.
 * No pager is mounted before a height is measured and an item is there.
 */
import {useLingui} from '@lingui/react/macro'
import {type ReactNode, useEffect, useEffectEvent, useMemo, useRef, useState} from 'react'
import {StyleSheet, useWindowDimensions, View} from 'react-native'
import {useSharedValue} from 'react-native-reanimated'
import {afterFrame} from '@/base/after-frame'
import {useStable} from '@/base/useStable'
import {Button, ButtonText} from '@/components/Button/Button'
import {HOME_HEADER_HEIGHT} from '@/components/home/handover'
import {restFieldBottom} from '@/components/island/measures'
import {KeepAwake} from '@/components/KeepAwake'
import {Loader} from '@/components/Loader/Loader'
import {Portal} from '@/components/Portal/Portal'
import {atoms as a, ThemeProvider} from '@/components/theme'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {
  CommentsSheet,
  commentsSheetHeight,
} from '@/screens/videos/VideoFeed/clip/comments/CommentsSheet'
import {DramaFeedContext} from '@/screens/videos/VideoFeed/clip/head/drama'
import {FeedFeedbackProvider, useFeedFeedback} from '@/state/feeds/feed-feedback/feed-feedback'
import {useFeedInfo} from '@/state/feeds/queries/source/queries'
import {useSpacePlayerRoom} from '@/state/shell/bar-metrics/space-player'
import {listenSoftReset} from '@/state/shell/navigation/events'
import {setSpineToTopContext} from '@/state/shell/spine/context'
import {createActiveIndexStore} from '@/state/videos/active-index'
import {useVideoFeedItems} from '@/state/videos/feed-items'
import {
  type FeedQuote,
  type VideoFeedItem,
  type VideoFeedPage,
  videoOrdinals,
  withQuotes,
} from '@/state/videos/items'
import {descriptorOf, type VideoFeedSource} from '@/state/videos/source'
import {useFeedPool} from '@/state/videos/useFeedPool'
import {ImageCell, QuoteCell, VideoCell} from './cells'
import {FeedPager, type FeedPagerHandle} from './FeedPager'
import {Playback} from './Playback'
import {EndMessage, FullMessage} from './pieces'
import {useSteadyItems} from './useSteadyItems'
import {createWish, type FeedPlace, FeedPlaceProvider} from './watch-state'

interface Props {
  params: VideoFeedSource
  /** It is watched: nothing hides it. */
  isFocused: boolean
  /** It stands in Home's room, between Home's own head and bar. */
  isEmbedded?: boolean
  /** A bar below shows how far the video is. */
  mirrorToSpine: boolean
  /** The key of the screen that it belongs to. */
  askTarget: string
  /** What the video strip's bar can ask of it. The same object for good. */
  actions: Record<string, () => void>
  onLeave?: () => void
  /** Lies over the upper end of the pages. */
  head?: ReactNode
  /** The post in front. */
  onWatch?: (postUri: string) => void
  /** There is something to see. */
  onShown?: () => void
  /** They stand between the posts. */
  quotes?: readonly FeedQuote[]
}

/**
 * One array for every render. A literal as the default would be a new one each time, and the memo
 * that mixes in the quotes would never hold.
 */
const NO_QUOTES: readonly FeedQuote[] = []

const HEAD_H = 56
const FOOT = 16
/** Between the video and the comments. */
const MINI_GAP = 10

/** One post after the other, each as large as the screen. */
export function VideoFeedContent(props: Props) {
  const {params, isFocused, isEmbedded = false, mirrorToSpine, askTarget, actions, head} = props
  const {quotes = NO_QUOTES} = props
  const {t} = useLingui()
  const window = useWindowDimensions()
  const insets = useSafeAreaInsets()
  const player = useSpacePlayerRoom()
  const {items: read, ...feed} = useVideoFeedItems(params)
  const pool = useFeedPool(isFocused)
  // The height starts at 0 on purpose: the pager and the word that something is shown both wait
  // for a measured one.
  const [size, setSize] = useState({width: window.width, height: 0})
  // Kept in state so that the store and the wish below are made once and live as long as this
  // feed.
  const [store] = useState(createActiveIndexStore)
  const [wish] = useState(createWish)
  const pager = useRef<FeedPagerHandle>(null)
  const isDragging = useSharedValue(0)
  const commentsProgress = useSharedValue(0)
  // The post whose comments are open. It stays set until the sheet reports that it is gone, so
  // that the sheet can leave by itself.
  const [commented, setCommented] = useState<VideoFeedItem>()
  const told = useMemo(() => withQuotes(read, quotes), [read, quotes])
  const items = useSteadyItems(told, store, pager, size.height, feed.isRenewed)
  // Maps an index in the list of pages to a number among the videos. Cells and playback must get
  // the same map, or a page would show another one's player.
  const ordinals = videoOrdinals(items)
  useShown(size.height > 0 && items.length > 0, props.onShown)
  // Other kinds of source have no feed generator to ask about, so the lookup gets undefined.
  const uri = params.type === 'feedgen' ? params.uri : undefined
  const feedback = useFeedFeedback(useFeedInfo(uri).data, isFocused)

  // What the pages need to place themselves. Alone on the screen, a top inset of 47 gives a top of
  // 47 + 56 = 103. With a window of 800 and a comments sheet of 500, the height left for the small
  // video is 800 - 500 - 10 = 290.
  const place: FeedPlace = {
    ...size,
    top: insets.top + (isEmbedded ? HOME_HEADER_HEIGHT : HEAD_H),
    foot: isEmbedded ? restFieldBottom(insets.bottom) + player : FOOT,
    isEmbedded,
    mirrorToSpine,
    askTarget,
    feedDescriptor: descriptorOf(params),
    wish,
    isDragging,
    commentsProgress,
    miniVideoHeight: window.height - commentsSheetHeight(window.height) - MINI_GAP,
    openComments: setCommented,
  }
  // The store moves first, so playback need not wait until the pager rests. Without a mounted
  // pager the index still changes.
  const show = useStable((index: number) => {
    store.set(index)
    pager.current?.show(index)
  })
  // Stays undefined if the feed cannot be refreshed. The empty state then leaves its button out.
  const refresh =
    feed.refresh &&
    (() => {
      // Back to the first page before the new items are asked for, so that they are not met in the
      // middle of the list.
      show(0)
      void feed.refresh!()
    })

  // Taken up just while it is embedded and watched. The arrow reads the refresh late, since there
  // may be none.
  useWaysToTop(isEmbedded && isFocused, {toTop: () => show(0), startOver: () => refresh?.()})

  // The pager counts one page more than there are items: with 5 items it asks for indexes 0 to 5,
  // and 5 finds no item. That last page tells how the list goes on.
  const page = (index: number) => {
    const item = items[index]
    const cell = {index, store, isFocused}
    if (item?.kind === 'video') {
      return <VideoCell {...cell} item={item} videoIdx={ordinals.get(index)!} pool={pool} />
    }
    if (item?.kind === 'quote') {
      return <QuoteCell {...cell} quote={item.quote} height={size.height} />
    }
    // Videos and quotes are dealt with above, so what is left is a post with images.
    if (item) return <ImageCell {...cell} item={item} height={size.height} />
    // Failure is asked first. A feed that still has a next page would otherwise show the loader
    // where the button to try again belongs.
    if (feed.isNextFailed) return <Failed onRetry={feed.retry} />
    if (feed.hasNextPage || feed.isLoading) return <Waiting />
    return <EndMessage onRefresh={refresh} isEmbedded={isEmbedded} onLeave={props.onLeave} />
  }
  // Just these two kinds give the context a value; for the others it is null.
  const isSeries = params.type === 'drama' || params.type === 'playlist'
  const drama = isSeries
    ? {
        title: params.seriesName || t`Playlist`,
        entries: read,
        did: params.did,
        playlistId: params.type === 'playlist' ? params.id : undefined,
        active: store,
        open: show,
      }
    : null
  return (
    <ThemeProvider theme="dark">
      <FeedFeedbackProvider value={feedback}>
        <DramaFeedContext.Provider value={drama}>
          <FeedPlaceProvider value={place}>
            <View
              testID="videoFeed"
              onLayout={({nativeEvent: {layout}}) => {
                // Under another screen a browser gives it no size.
                if (layout.height > 0) setSize({width: layout.width, height: layout.height})
              }}
              style={[a.flex_1, a.overflow_hidden]}
            >
              {isFocused && <KeepAwake />}
              {size.height > 0 && items.length > 0 && (
                <FeedPager
                  ref={pager}
                  count={items.length + 1}
                  height={size.height}
                  isDragging={isDragging}
                  keyOf={index => keyAt(items, index)}
                  renderPage={page}
                  onRest={store.set}
                />
              )}
              {items.length === 0 && <NothingYet feed={feed} onRefresh={refresh} />}
              {head}
            </View>
            <Playback
              items={items}
              ordinals={ordinals}
              store={store}
              pool={pool}
              wish={wish}
              isFocused={isFocused}
              actions={actions}
              onNearEnd={feed.loadMore}
              onWatch={props.onWatch}
            />
          </FeedPlaceProvider>
        </DramaFeedContext.Provider>
      </FeedFeedbackProvider>
      {commented && (
        <Portal>
          <FeedFeedbackProvider value={feedback}>
            <CommentsSheet
              key={commented._reactKey}
              post={commented.post}
              moderation={commented.moderation}
              fromStrip={!isEmbedded}
              commentsProgress={commentsProgress}
              onGone={() => setCommented(undefined)}
            />
          </FeedFeedbackProvider>
        </Portal>
      )}
    </ThemeProvider>
  )
}

/** Tells once the first page is drawn. */
function useShown(isThere: boolean, onShown = () => {}) {
  // The effect depends on the flag alone, so a new callback does not tell again. If the flag falls
  // and rises once more, it does.
  const tell = useEffectEvent(onShown)
  useEffect(() => (isThere ? afterFrame(() => tell()) : undefined), [isThere])
}

/** In Home's room the spine's bar leads to the first video, and a second press on the seat renews them. */
function useWaysToTop(isRoom: boolean, ways: {toTop: () => void; startOver: () => void}) {
  // Both are effect events: what is registered below stays the same, yet calls the functions of
  // the latest render.
  const toTop = useEffectEvent(ways.toTop)
  const startOver = useEffectEvent(ways.startOver)
  useEffect(() => {
    // A feed outside of the room must not touch the spine's context, not even to clear it.
    if (!isRoom) return
    setSpineToTopContext(() => toTop())
    const stop = listenSoftReset(() => startOver())
    return () => {
      // Cleared on the way out, or the bar would go on leading to a feed that is no longer
      // watched.
      setSpineToTopContext(null)
      stop()
    }
  }, [isRoom])
}

/** A source may hold a post twice. */
function keyAt(items: readonly VideoFeedPage[], index: number) {
  // The first of several equal keys keeps its plain form and later ones get their index: a, b, a
  // becomes "a", "b", "a 2". The page past the last item has no key of its own and is called
  // "end".
  const key = items[index]?._reactKey
  if (key === undefined) return 'end'
  return items.findIndex(({_reactKey}) => _reactKey === key) === index ? key : `${key} ${index}`
}

interface NothingProps {
  feed: Pick<ReturnType<typeof useVideoFeedItems>, 'isFailed' | 'isLoading' | 'retry'>
  onRefresh?: () => void
}

/** What stands in the place of the first video. */
function NothingYet({feed, onRefresh}: NothingProps) {
  // The order counts: a failure goes before loading, and the list is called empty when neither
  // holds.
  const {t} = useLingui()
  if (feed.isFailed) return <Failed onRetry={feed.retry} />
  if (feed.isLoading) return <Waiting />
  return (
    <FullMessage title={t`No videos yet`} line={t`As soon as there are some, they will play here.`}>
      {onRefresh && (
        <Button label={t`Refresh`} color="secondary" size="large" onPress={onRefresh}>
          <ButtonText>{t`Refresh`}</ButtonText>
        </Button>
      )}
    </FullMessage>
  )
}

/**
 * Serves the empty feed as well as the extra page after the last item; both hand in the feed's own
 * retry.
 */
function Failed({onRetry}: {onRetry: () => void}) {
  const {t} = useLingui()
  return (
    <FullMessage
      title={t`The videos could not be loaded`}
      line={t`Check your connection and try again.`}
    >
      <Button label={t`Try again`} color="secondary" size="large" onPress={onRetry}>
        <ButtonText>{t`Try again`}</ButtonText>
      </Button>
    </FullMessage>
  )
}

const Waiting = () => (
  <View style={[StyleSheet.absoluteFill, a.align_center, a.justify_center]}>
    <Loader size="2xl" />
  </View>
)
