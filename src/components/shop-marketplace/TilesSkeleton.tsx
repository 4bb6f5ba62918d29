import {View} from 'react-native'
import {CommerceMasonryGrid} from '@/components/commerce-tiles/CommerceMasonryGrid'
import {deterministicCommerceAspectRatio} from '@/components/commerce-tiles/measures'
import {useReading} from '@/components/kit/reading'
import {LoadingPlaceholder} from '@/components/placeholders/LoadingPlaceholder'
import {atoms as a} from '@/components/theme'

const TILES = ['lamp', 'bowl', 'rug', 'basket', 'mirror', 'kettle', 'chair', 'drum']
const itself = (tile: string) => tile

/** Stands where the tiles will. */
export function TilesSkeleton() {
  const {alignStart} = useReading()
  return (
    <View aria-hidden importantForAccessibility="no-hide-descendants">
      <CommerceMasonryGrid
        items={TILES}
        getKey={itself}
        getAspectRatio={deterministicCommerceAspectRatio}
        renderTile={(_, index, aspectRatio) => (
          <View style={[a.gap_xs, alignStart]}>
            <LoadingPlaceholder
              width="100%"
              height="auto"
              style={{aspectRatio, borderRadius: 14, marginBottom: 2}}
            />
            <LoadingPlaceholder width={index % 2 ? '72%' : '56%'} height={12} />
            <LoadingPlaceholder width="34%" height={12} />
          </View>
        )}
      />
    </View>
  )
}
