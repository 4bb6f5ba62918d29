import {LinearGradient} from 'expo-linear-gradient'
import {View} from 'react-native'
import {CardBack, CardFace} from '@/components/ronda/art/CardFace'
import {atoms as a} from '@/components/theme'
import {DECK} from '@/lib/ronda/deck'
import {R} from '@/lib/ronda/look'

/** A hand, and the smallest that a table draws. */
const SIZES = [76, 44]
/** Where every line of a person's face is seen. */
const LARGE = 168

/** Ronda's forty cards and their back, on their cloth. */
export const RondaCards = () => (
  <LinearGradient
    colors={[R.feltHigh, R.feltMid, R.feltLow]}
    style={{marginHorizontal: -16, marginBottom: 16}}
  >
    {SIZES.map(width => (
      <View
        key={width}
        style={[a.flex_row, a.flex_wrap, a.justify_center, {gap: width / 12, paddingVertical: 12}]}
      >
        {DECK.map(card => (
          <CardFace key={card} card={card} width={width} />
        ))}
        <CardBack width={width} />
      </View>
    ))}
    <View style={[a.flex_row, a.flex_wrap, a.justify_center, {gap: 12, paddingBottom: 16}]}>
      {(['O12', 'E11', 'C10', 'B1'] as const).map(card => (
        <CardFace key={card} card={card} width={LARGE} />
      ))}
    </View>
  </LinearGradient>
)
