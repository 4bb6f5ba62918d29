import type {ComponentProps, ReactElement, Ref} from 'react'
import {type HostInstance, useWindowDimensions, View, type ViewStyle} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {Cell} from '@/components/List/Cell'
import {List, type ListProps} from '@/components/List/List'

interface Props<Tile> extends Omit<ListProps<Tile>, 'renderItem' | 'numColumns' | 'masonry'> {
  columns: number
  /** Between columns, and between the tiles of one. */
  gap: number
  /** Draws a tile of the width of its column, and of a height that never changes. */
  renderTile: (tile: Tile) => ReactElement
  /** The first column stands at the left in every language. */
  keepsSides?: boolean
}

/** Tiles of their own heights in columns, of which only those near the screen are drawn. */
export function MasonryList<Tile>({
  columns,
  gap,
  renderTile,
  keepsSides = false,
  ...rest
}: Props<Tile>) {
  const {either} = useReading()
  return (
    <List
      {...rest}
      masonry
      optimizeItemArrangement
      recycles
      numColumns={columns}
      renderItem={({item}) => (
        <View style={{paddingHorizontal: gap / 2, paddingBottom: gap}}>{renderTile(item)}</View>
      )}
      CellRendererComponent={keepsSides ? undefined : either(undefined, MirroredCell)}
    />
  )
}

type CellProps = Omit<ComponentProps<typeof View>, 'style'> & {
  ref?: Ref<HostInstance>
  style: ViewStyle
}

/** The first column stands where reading begins. */
const MirroredCell = ({style: {left, ...style}, ...rest}: CellProps) => (
  <Cell {...rest} style={[style, {right: left}]} />
)

/** How wide a tile is in so many columns, with a margin at both sides of them all. */
export function useTileWidth({
  columns,
  gap,
  margin,
}: {
  columns: number
  gap: number
  margin: number
}) {
  const {width} = useWindowDimensions()
  return (width - 2 * margin - gap * (columns - 1)) / columns
}
