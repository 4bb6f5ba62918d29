import {type ComponentProps, type ReactElement, useContext} from 'react'
import {View} from 'react-native'
import {useStable} from '@/base/useStable'
import {ListFooter} from '@/components/List/ListFooter'
import {EmbeddedInsetContext} from '@/components/search/inset'
import type {FeedDisplayItem} from '@/state/feeds/queries/types'
import type {VideoFeedSource} from '@/state/videos/source'
import {useArranged} from './arrange'
import {useMeasures} from './Columns'
import {GRID_GAP} from './layout'
import {MasonryList} from './MasonryList'
import {MasonryTile} from './MasonryTile'
import {sourceOfTiles} from './source'

type ListProps = Omit<
  ComponentProps<typeof MasonryList<FeedDisplayItem>>,
  | 'data'
  | 'columns'
  | 'gap'
  | 'renderTile'
  | 'keyExtractor'
  | 'keepsSides'
  | 'ListHeaderComponent'
  | 'ListEmptyComponent'
>

interface Props extends ListProps {
  /** Those without a picture or a video are tiles of their words. */
  items: readonly FeedDisplayItem[]
  /** Changes when they are to be arranged anew. Without it, they are whenever another one is the first. */
  round?: string
  isFetchingNext?: boolean
  /** Why the next page did not come. It is asked for again at the foot alone. */
  nextError?: unknown
  onRetryNext?: () => unknown
  /** What they are of: a video that is opened is followed by its others. Without it, by these. */
  source?: VideoFeedSource
  /** Its videos play where they can be seen. */
  play?: boolean
  /** Takes presses. */
  touchable?: boolean
  onInteract?: () => void
  ListHeaderComponent?: ReactElement
  ListEmptyComponent?: ReactElement
}

/** How many windows ahead of the end the next page is asked for. */
const AHEAD = 2

/** From side to side of the window, where the tiles keep away from them. */
const wide = (piece: ReactElement | undefined) =>
  piece && <View style={{marginHorizontal: -GRID_GAP / 2}}>{piece}</View>

/** Posts as tiles of their own heights that scroll. Only those near the window are drawn. */
export function PostMasonryGrid({
  items,
  round,
  isFetchingNext = false,
  nextError,
  onRetryNext,
  source,
  play = true,
  touchable = true,
  onInteract,
  onEndReached,
  contentContainerStyle,
  ListHeaderComponent,
  ListEmptyComponent,
  ...list
}: Props) {
  const {columns, width} = useMeasures()
  const inset = useContext(EmbeddedInsetContext)
  const {tiles, playing} = useArranged(items, columns, round)
  // A tile that is drawn stays as it is when others come.
  const getSource = useStable(() => source ?? sourceOfTiles(tiles))
  return (
    <MasonryList
      keyboardDismissMode="on-drag"
      keyboardShouldPersistTaps="handled"
      onEndReachedThreshold={AHEAD}
      ListFooterComponent={
        isFetchingNext || nextError ? (
          <ListFooter
            isFetchingNextPage={isFetchingNext}
            error={nextError}
            onRetry={onRetryNext}
            height={120}
            style={{borderTopWidth: 0}}
          />
        ) : undefined
      }
      ListHeaderComponent={
        // The first tiles stand as far from the top as from the sides.
        <View style={{paddingBottom: GRID_GAP}}>{wide(ListHeaderComponent)}</View>
      }
      ListEmptyComponent={wide(ListEmptyComponent)}
      {...list}
      data={tiles}
      keyExtractor={({uri}) => uri}
      columns={columns}
      gap={GRID_GAP}
      onEndReached={nextError ? undefined : onEndReached}
      contentContainerStyle={[
        {paddingHorizontal: GRID_GAP / 2, paddingBottom: inset},
        contentContainerStyle,
      ]}
      renderTile={tile => (
        <MasonryTile
          slice={tile}
          width={width}
          autoplay={play && playing.has(tile.uri)}
          touchable={touchable}
          getSourceContext={getSource}
          onInteract={onInteract}
        />
      )}
    />
  )
}
