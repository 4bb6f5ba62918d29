import {Fragment, type ReactNode} from 'react'
import {useWindowDimensions, View} from 'react-native'
import {atoms as a} from '@/components/theme'
import {
  COMMERCE_GRID_GAP,
  COMMERCE_GRID_HORIZONTAL_PADDING,
  commerceColumns,
  dealCommerceTiles,
} from './measures'

interface Props<Item> {
  items: readonly Item[]
  getKey: (item: Item, index: number) => string
  /** Width by height of a tile's picture. Always the same function, or all tiles are dealt anew. */
  getAspectRatio: (item: Item) => number
  renderTile: (item: Item, index: number, aspectRatio: number) => ReactNode
  columns?: number
}

/** Tiles of their own heights in columns. What is around them scrolls. */
export function CommerceMasonryGrid<Item>({
  items,
  getKey,
  getAspectRatio,
  renderTile,
  columns,
}: Props<Item>) {
  const window = useWindowDimensions()
  if (items.length === 0) return null
  const tiles = items.map((item, index) => ({item, index, aspectRatio: getAspectRatio(item)}))
  const dealt = dealCommerceTiles(tiles, commerceColumns(window.width, columns))
  return (
    <View
      style={[
        a.flex_row,
        a.align_start,
        {gap: COMMERCE_GRID_GAP, paddingHorizontal: COMMERCE_GRID_HORIZONTAL_PADDING},
      ]}
    >
      {dealt.map((column, at) => (
        <View key={at} style={[a.flex_1, {gap: COMMERCE_GRID_GAP}]}>
          {column.map(({item, index, aspectRatio}) => (
            <Fragment key={getKey(item, index)}>{renderTile(item, index, aspectRatio)}</Fragment>
          ))}
        </View>
      ))}
    </View>
  )
}
