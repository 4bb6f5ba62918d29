/*
 * Wraps a posts grid so that tiles seen in one visit are missing from the next. A visit's start
 * fixes the set of hidden posts, while scrolling and a short timer mark tiles as seen in the
 * store. The scroll handler runs on the UI thread, keeps the position in shared values and calls
 * back to JS only after a stride.
 */
import {useEffect, useEffectEvent, useRef, useState} from 'react'
import {useWindowDimensions} from 'react-native'
import {useSharedValue} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import type {ListRef} from '@/components/List/List'
import {
  type ListScrollHandlers,
  ScrollProvider,
  useScrollHandlers,
} from '@/components/List/ScrollProvider'
import {homeSeenBefore, markHomeSeen} from '@/state/feeds/home-seen'
import type {GridFeed} from '@/state/feeds/queries/grids/grid-feed'
import type {FeedDisplayItem} from '@/state/feeds/queries/types'
import {useSession} from '@/state/session'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import {GridState} from '../sentence/GridState'
import {type PageProps, PostsPage} from './PostsPage'
import {useVisit} from './useVisit'

/** At least so many unseen tiles, as far as so many further pages have them. */
const FEWEST = 8
const MOST_PAGES = 4
/** A tile counts as seen once so much of it was above the bar. */
const SEEN_SHARE = 0.5
/** So far the page scrolls before it is looked at again what was seen. */
const STRIDE = 80
/** The first tiles stand by then. */
const LAID_OUT_MS = 400

interface Props extends PageProps {
  feed: GridFeed
  testID: string
  emptyText: string
  emptyWay?: {label: string; onPress: () => void}
  /** Stands there when everything was seen. */
  caughtUpText: string
}

/** A grid that shows a post until the visit after the one in which it was seen. */
export function SeenOnceFeed({feed, emptyText, emptyWay, caughtUpText, ...page}: Props) {
  const {isActive} = page
  const did = useSession().currentAccount?.did
  const {height} = useWindowDimensions()
  const cover = useBottomBarOffset()
  const {start, round, begin} = useVisit(isActive)
  const [hidden, setHidden] = useState(() => seenBefore(did, start))
  // Setting state during render lets React start over before the old selection is shown. It
  // settles at once, as the new value carries the same start and did. In between the set stays as
  // it is, so a tile marked now does not vanish under the reader.
  if (hidden.start !== start || hidden.did !== did) setHidden(seenBefore(did, start))
  const items = feed.items.filter(({uri}) => !hidden.uris.has(uri))

  const list = useRef<ListRef<FeedDisplayItem>>(null)
  const deepest = useSharedValue(Number.NEGATIVE_INFINITY)
  const scrolled = useSharedValue(0)
  // The line is measured in the list's content, at the upper edge of the bottom bar. A tile 200
  // high that begins at 600 counts once the line reaches 700. Tiles without a layout yet are
  // passed over.
  const mark = (line: number) => {
    const grid = list.current
    if (!did || !isActive || !grid) return
    const first = grid.getFirstItemOffset()
    const seen = (grid.props.data ?? []).filter((_, index) => {
      const tile = grid.getLayout(index)
      return tile && first + tile.y + SEEN_SHARE * tile.height <= line
    })
    markHomeSeen(
      did,
      seen.map(({uri}) => uri),
    )
  }
  const outer = useScrollHandlers()
  const onScroll: ListScrollHandlers['onScroll'] = (event, context) => {
    'worklet'
    // This handler takes the place of the outer one for the list below, so it has to pass each
    // event on.
    outer.onScroll?.(event, context)
    const {y} = event.contentOffset
    scrolled.set(y)
    const line = y + height - cover
    // With a window of 800 and a bar of 80, the line is 720 at the top, and the next look comes
    // once y exceeds 80. Scrolling back up triggers none.
    if (!isActive || line <= deepest.get() + STRIDE) return
    deepest.set(line)
    scheduleOnRN(mark, line)
  }
  const markHere = useEffectEvent(() => mark(scrolled.get() + height - cover))
  const count = items.length
  // Marks the tiles of somebody who never scrolls. A change in the count starts the wait again,
  // and leaving cancels it.
  useEffect(() => {
    if (!isActive || !count) return
    const timer = setTimeout(() => markHere(), LAID_OUT_MS)
    return () => clearTimeout(timer)
  }, [isActive, count])
  useEffect(() => {
    // The cleanup runs on leaving, so the first scroll after coming back marks again from any
    // depth.
    if (isActive) return () => deepest.set(Number.NEGATIVE_INFINITY)
  }, [isActive, deepest])

  // Looks at the unfiltered feed: posts that exist but are all hidden mean caught up, not empty.
  const isCaughtUp = feed.items.length > 0
  return (
    <ScrollProvider {...outer} onScroll={onScroll}>
      <PostsPage
        {...page}
        gridRef={list}
        feed={{
          ...feed,
          items,
          // A pull begins a new visit before it loads; retry and renew call the feed directly and
          // leave the visit alone.
          refetch() {
            begin()
            return feed.refetch()
          },
        }}
        enough={FEWEST}
        mostPages={MOST_PAGES}
        visit={round}
        renew={feed.refetch}
        renderState={state => (
          <GridState
            {...state}
            onRetry={() => void feed.refetch()}
            emptyText={isCaughtUp ? caughtUpText : emptyText}
            emptyWay={isCaughtUp ? undefined : emptyWay}
          />
        )}
      />
    </ScrollProvider>
  )
}

/**
 * Keeps did and start beside the set so that the render can tell when it is out of date. Without
 * an account nothing is hidden.
 */
const seenBefore = (did: string | undefined, start: number) => ({
  did,
  start,
  uris: did ? homeSeenBefore(did, start) : new Set<string>(),
})
