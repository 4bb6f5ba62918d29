import {View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {SURFACE_ROW_PAD_Y} from '@/components/kit/tokens'
import {LoadingPlaceholder} from '@/components/placeholders/LoadingPlaceholder'
import {atoms as a} from '@/components/theme'
import {THUMB} from './CartRow'

const ROWS = ['first', 'second', 'third']

/** Has the measures of the lines that come. */
export function CartSkeleton() {
  const {row, selfStart} = useReading()
  return (
    <View aria-hidden importantForAccessibility="no-hide-descendants">
      {ROWS.map(key => (
        <View key={key} style={[row, a.gap_md, a.px_lg, {paddingVertical: SURFACE_ROW_PAD_Y}]}>
          <LoadingPlaceholder {...THUMB} style={THUMB} />
          <View style={[a.flex_1, a.gap_sm]}>
            <LoadingPlaceholder width="100%" height={12} />
            <LoadingPlaceholder width="55%" height={12} style={selfStart} />
            <LoadingPlaceholder width={108} height={32} style={[a.rounded_full, selfStart]} />
          </View>
        </View>
      ))}
    </View>
  )
}
