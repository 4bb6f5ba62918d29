/*
 * Draws placeholder cards in columns for a grid whose content is not there yet. `skeletonTiles`
 * works out the tiles from the column count, the column width and the window's height; each
 * becomes a card with an empty picture area on top.
 */
import {useWindowDimensions, View} from 'react-native'
import {useRow} from '@/components/kit/row'
import {GAP, GUTTER} from '@/components/market/metrics'
import {gridGrounds} from '@/components/masonry/grounds'
import {skeletonTiles} from '@/components/masonry/layout'
import {atoms as a, useTheme} from '@/components/theme'

/** Stands where the cards will. */
export function GridSkeleton({columns, width}: {columns: number; width: number}) {
  const theme = useTheme()
  // This is the window's height. Inside the inner map the same name means the tile's own.
  const {height} = useWindowDimensions()
  return (
    <View style={[useRow(), a.align_start, {gap: GAP, paddingHorizontal: GUTTER}]}>
      {skeletonTiles(columns, width, height).map((column, at) => (
        <View key={at} style={{width, gap: GAP}}>
          {column.map(({key, aspectRatio, height}) => (
            <View key={key} style={[a.overflow_hidden, gridGrounds(theme).card, {height}]}>
              <View style={[theme.atoms.bg_contrast_50, {width, aspectRatio}]} />
            </View>
          ))}
        </View>
      ))}
    </View>
  )
}
