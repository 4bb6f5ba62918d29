import {useWindowDimensions, View} from 'react-native'
import {skeletonColumns} from '@/components/feeds/masonry/layout'
import {SkeletonTile} from '@/components/feeds/masonry/SkeletonTile'
import {useRow} from '@/components/kit/row'
import {usePulse} from '@/components/placeholders/pulse'
import {GAP, GUTTER} from '@/components/shop/market/metrics'
import {atoms as a, useAlf} from '@/components/theme'

/** Stands where the cards will. */
export function GridSkeleton({columns, width}: {columns: number; width: number}) {
  const {height, fontScale} = useWindowDimensions()
  const {scaleMultiplier: textScale} = useAlf().fonts
  const pulse = usePulse(true)
  return (
    <View style={[useRow(), a.align_start, {gap: GAP, paddingHorizontal: GUTTER}]}>
      {skeletonColumns(columns, width, height, {fontScale, textScale}).map((column, at) => (
        <View key={at} style={{width, gap: GAP}}>
          {column.map(tile => (
            <SkeletonTile key={tile.key} tile={tile} width={width} pulse={pulse} />
          ))}
        </View>
      ))}
    </View>
  )
}
