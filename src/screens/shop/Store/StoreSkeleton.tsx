import {View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {LoadingPlaceholder} from '@/components/placeholders/LoadingPlaceholder'
import {ShimmerBox} from '@/components/shop/commerce-placeholders/ShimmerBox'
import {TwoTiles} from '@/components/shop/commerce-placeholders/Skeletons'
import {atoms as a} from '@/components/theme'

const FACE = {borderRadius: 36}
const ROWS = [0, 1, 2]

/** Rows of two tiles that are still loading. */
export const TilesSkeleton = () => (
  <View aria-hidden importantForAccessibility="no-hide-descendants">
    <ShimmerBox style={[a.px_lg, a.gap_xl]}>
      {ROWS.map(at => (
        <TwoTiles key={at} />
      ))}
    </ShimmerBox>
  </View>
)

/** A store whose head is still loading, in the measures of what comes. */
export function StoreSkeleton() {
  const {row, alignStart} = useReading()
  return (
    <View aria-hidden importantForAccessibility="no-hide-descendants">
      <View style={[a.px_lg, a.gap_lg]}>
        <View style={[row, a.align_center, a.gap_md]}>
          <LoadingPlaceholder width={72} height={72} style={FACE} />
          <View style={[a.flex_1, a.gap_sm, alignStart]}>
            <LoadingPlaceholder width="64%" height={22} />
            <LoadingPlaceholder width="36%" height={14} />
          </View>
        </View>
        <View style={[row, {justifyContent: 'space-around'}]}>
          {ROWS.map(at => (
            <LoadingPlaceholder key={at} width={64} height={42} />
          ))}
        </View>
        <LoadingPlaceholder width="100%" height={49} style={{borderRadius: 25}} />
      </View>
      <View style={[row, a.px_lg, a.gap_xl, {paddingTop: 28, paddingBottom: 32}]}>
        {ROWS.map(at => (
          <LoadingPlaceholder key={at} width={60} height={16} />
        ))}
      </View>
      <TilesSkeleton />
    </View>
  )
}
