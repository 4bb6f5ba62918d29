import {View} from 'react-native'
import type {FeedDisplayItem} from '@/state/feeds/queries/types'
import type {VideoFeedSource} from '@/state/videos/source'
import {arrangeForAutoplay} from './arrange'
import {Columns, useMeasures} from './Columns'
import {dealTiles, estimateTileHeight} from './layout'
import {MasonryTile} from './MasonryTile'

interface Props {
  /** Posts with a picture or a video. */
  items: readonly FeedDisplayItem[]
  /** What they are of: a video that is opened is followed by its others. */
  source: VideoFeedSource
  /** Its videos play where they can be seen. */
  play?: boolean
  onInteract?: () => void
}

/** Posts as tiles of their own heights, in columns. What is around them scrolls. */
export function GridTiles({items, source, play = true, onInteract}: Props) {
  const {columns, width, ...scales} = useMeasures()
  const {tiles, playing} = arrangeForAutoplay(items, columns)
  const plays = new Set(play ? [...playing].map(place => tiles[place].uri) : [])
  return (
    <View>
      <Columns
        columns={dealTiles(tiles, columns, tile => estimateTileHeight(tile, width, scales))}
        width={width}
        render={tile => (
          <MasonryTile
            key={tile.uri}
            slice={tile}
            width={width}
            autoplay={plays.has(tile.uri)}
            getSourceContext={() => source}
            onInteract={onInteract}
          />
        )}
      />
    </View>
  )
}
