/*
 * Shows placeholder rows with the outline of compact cards: a small cover bone and two bones for
 * the lines of text.
 */
import {View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {atoms as a} from '@/components/theme'
import {SPACE} from '@/lib/library/look'
import {Bone} from './Bone'

/**
 * Each width is also the React key of its row, so no two may be equal. A count above 4 still gives
 * four rows, as slice stops at the end.
 */
const WIDTHS = ['72%', '54%', '64%', '48%'] as const

/** Compact cards, until they are there. */
export function CardsWaiting({count}: {count: number}) {
  const {row} = useReading()
  return (
    <View testID="libraryWaiting">
      {WIDTHS.slice(0, count).map(width => (
        <View key={width} style={[row, a.align_center, {gap: SPACE.md, paddingVertical: SPACE.sm}]}>
          <Bone width={52} height={68} />
          <View style={[a.flex_1, a.gap_sm]}>
            <Bone width={width} height={14} />
            <Bone width="38%" height={11} />
          </View>
        </View>
      ))}
    </View>
  )
}
