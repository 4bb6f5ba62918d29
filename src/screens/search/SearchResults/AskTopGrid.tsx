/*
 * Shows the posts found for a question as a grid of tiles, with an optional head over them. Posts
 * are cut into rows, and useLoadOn is told how many fill the screen so that it can go on loading.
 * The tiles wait a short while for a pending head, then the choice of head is fixed. The first
 * tiles rise into place once; rows that are mounted later appear without moving.
 */
import {type ReactElement, useContext, useEffect, useState} from 'react'
import {useWindowDimensions, View} from 'react-native'
import Animated, {FadeInDown} from 'react-native-reanimated'
import type {PostView} from '@/atproto/lexicon/feed'
import {useRow} from '@/components/kit/row'
import {List} from '@/components/List/List'
import {NextPage} from '@/components/List/NextPage'
import {EmbeddedInsetContext} from '@/components/search/inset'
import {FailedState, LoadingState} from '@/components/search/states'
import {
  AskTile,
  GRID_COLUMNS,
  GRID_GAP,
  gridRowHeight,
  gridTileSize,
  sourceOf,
} from '@/components/search/tiles'
import {atoms as a} from '@/components/theme'
import {useDelayedLoading} from '@/lib/async/slow-values'
import {useA11y} from '@/state/device/a11y'
import {useModerationOpts} from '@/state/moderation/options'
import {useLoadOn} from '@/state/queries/useLoadOn'
import {useAskSearchPosts} from '@/state/search/ask-posts'
import {CloseBy} from './CloseBy'

/**
 * The list takes its threshold in screen lengths, so this is divided by the height: on a screen of
 * 800 it is 0.75, which is 600 again.
 */
const AHEAD = 600
const RISE_MS = 320
const FIRST_MS = 80
const STEP_MS = 45
const MOST_STEPS = 8
/**
 * The time until the last row has settled: 80 + 45 * 8 + 320 = 760 ms. It must cover the longest
 * delay that TileRow can choose.
 */
const ALL_RISEN_MS = FIRST_MS + STEP_MS * MOST_STEPS + RISE_MS

/** For so long the tiles wait for what stands over them. */
const HEAD_WAIT_MS = 1200

interface Props {
  query: string
  /** Stands over the tiles. */
  head?: ReactElement
  isHeadPending?: boolean
}

/** What is found first: pictures and videos, three in a row. */
export function AskTopGrid({query, head, isHeadPending = false}: Props) {
  const {width, height} = useWindowDimensions()
  const inset = useContext(EmbeddedInsetContext)
  const search = useAskSearchPosts(query)
  const {posts, pageCount} = search
  const tile = gridTileSize(width).width
  // The posts that fill one screen, rounded up to whole rows. With three columns, a height of 800
  // and rows of 250 it is ceil(3.2) = 4 rows, so 12 posts.
  const enough = Math.ceil(height / gridRowHeight(width)) * GRID_COLUMNS
  const {isLoadingOn, more} = useLoadOn({count: posts.length, enough, pageCount, query: search})
  const shown = useShown(posts.length > 0, isHeadPending)
  // Counting starts when the tiles are let in and not when the posts arrive, or the time for
  // rising could run out behind the loader.
  const risesUpTo = useFirstCount(shown ? posts.length : 0)

  // Posts that still wait for the head show the loader. With no posts at all the head is drawn at
  // once, as there are no tiles that it could move. CloseBy comes last, when nothing is loading
  // and nothing failed.
  if (!shown || !posts.length) {
    return (
      <>
        {!posts.length && head}
        {posts.length || search.isLoading || isLoadingOn ? (
          <LoadingState />
        ) : search.isError ? (
          <FailedState onRetry={search.refetch} />
        ) : (
          <CloseBy query={query} />
        )}
      </>
    )
  }
  const source = sourceOf(posts)
  const rows = rowsOf(posts)
  // The top row never rises. Of the others only those that begin within the first count do: with
  // 12 first posts in three columns, rows 1 to 3.
  return (
    <List
      isWide
      testID="searchTopGrid"
      data={rows}
      keyExtractor={([first]) => first.uri}
      renderItem={({item, index}) => (
        <TileRow
          posts={item}
          width={tile}
          source={source}
          rises={index > 0 && index * GRID_COLUMNS < risesUpTo ? index : undefined}
        />
      )}
      keyboardShouldPersistTaps="handled"
      keyboardDismissMode="on-drag"
      showsVerticalScrollIndicator={false}
      onEndReachedThreshold={AHEAD / height}
      onEndReached={more}
      contentContainerStyle={{paddingBottom: inset}}
      ListHeaderComponent={shown.hasHead ? head : undefined}
      ListFooterComponent={isLoadingOn ? <LoadingState /> : <NextPage query={search} />}
    />
  )
}

/**
 * The last row may be short: seven posts in three columns give rows of 3, 3 and 1.
 */
const rowsOf = (posts: readonly PostView[]) =>
  Array.from({length: Math.ceil(posts.length / GRID_COLUMNS)}, (_, row) =>
    posts.slice(row * GRID_COLUMNS, (row + 1) * GRID_COLUMNS),
  )

/** What would come over the tiles once they are there stays away: it would move them under the finger. */
function useShown(hasTiles: boolean, isHeadPending: boolean) {
  const mayWait = useDelayedLoading(HEAD_WAIT_MS)
  const [shown, setShown] = useState<{hasHead: boolean}>()
  // Setting state while rendering makes React render again before anything is painted, and the
  // check of shown keeps it from looping. hasHead is set once here, so a head that comes too late
  // stays away while the grid is mounted.
  if (!shown && hasTiles && !(isHeadPending && mayWait)) setShown({hasHead: !isHeadPending})
  return shown
}

/** So many tiles were there first: they rise into place once, and not again when they come back. */
function useFirstCount(count: number) {
  const [first, setFirst] = useState(0)
  const [haveRisen, setHaveRisen] = useState(false)
  // Only the first count above zero is kept; pages loaded later don't raise it.
  if (!first && count) setFirst(count)
  useEffect(() => {
    if (!first) return
    const timer = setTimeout(() => setHaveRisen(true), ALL_RISEN_MS)
    return () => clearTimeout(timer)
  }, [first])
  // Zero after the rise means that rows mounted again by scrolling get no place and stand still.
  return haveRisen ? 0 : first
}

interface RowProps {
  posts: readonly PostView[]
  width: number
  source: ReturnType<typeof sourceOf>
  /** The row's place among those that rise. */
  rises?: number
}

function TileRow({posts, width, source, rises}: RowProps) {
  const row = useRow()
  const {reduceMotionEnabled} = useA11y()
  // Chosen once, when the row is mounted. If it followed rises, the end of the rise would swap the
  // animated view for a plain one and mount the tiles anew. Row 3 waits 80 + 45 * 3 = 215 ms, and
  // from row 8 on each waits 440 ms.
  const [rising] = useState(() =>
    rises === undefined || reduceMotionEnabled
      ? undefined
      : FadeInDown.duration(RISE_MS).delay(FIRST_MS + STEP_MS * Math.min(rises, MOST_STEPS)),
  )
  const moderationOpts = useModerationOpts()
  // The box keeps its width while the moderation options are not there yet; the post itself is
  // held back until they are.
  const tiles = posts.map(post => (
    <View key={post.uri} style={{width}}>
      {moderationOpts && (
        <AskTile post={post} width={width} source={source} moderationOpts={moderationOpts} />
      )}
    </View>
  ))
  const style = [row, {gap: GRID_GAP, paddingBottom: GRID_GAP}]
  return rising ? (
    <Animated.View entering={rising} style={style}>
      {tiles}
    </Animated.View>
  ) : (
    <View style={[style, a.w_full]}>{tiles}</View>
  )
}
