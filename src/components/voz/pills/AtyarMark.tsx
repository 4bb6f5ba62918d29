/*
 * Draws a small sign, a roof line with three dots over it and one word beneath, scaled from the
 * single `size` prop. It is mere decoration: it is kept out of the accessibility tree and takes no
 * touches, so whatever holds it must carry the label and the press.
 */
import {StyleSheet, View} from 'react-native'
import Svg, {Circle, Path} from 'react-native-svg'
import {Text} from '@/components/Text/Text'
import {S, SFONT} from '@/lib/voz/look/look'

const WORD = 'اطيار'
/**
 * Centres in viewBox units. `x` is also the React key, so no two may share it.
 */
const BIRDS = [
  [7, 2.4],
  [10, 1.6],
  [13, 2.4],
]

/** Three birds over a roof. */
export function AtyarMark({size}: {size: number}) {
  // Size 42 gives 19 by 11: 42 * 0.46 = 19.32, then 19 * 12 / 20 = 11.4. The ratio is the
  // viewBox's own.
  const width = Math.round(size * 0.46)
  const height = Math.round((width * 12) / 20)
  return (
    <View
      aria-hidden
      importantForAccessibility="no-hide-descendants"
      testID="sigAtyarMark"
      style={styles.mark}
    >
      <Svg width={width} height={height} viewBox="0 0 20 12">
        <Path
          d="M1 11.2 8 5.2Q10 3.6 12 5.2L19 11.2"
          fill="none"
          stroke={S.text}
          strokeWidth={1.7}
          strokeLinecap="round"
          strokeLinejoin="round"
        />
        {BIRDS.map(([x, y]) => (
          <Circle key={x} cx={x} cy={y} r={1.45} fill={S.ember} />
        ))}
      </Svg>
      <Text
        testID="sigAtyarMarkWord"
        numberOfLines={1}
        adjustsFontSizeToFit
        minimumFontScale={0.6}
        maxFontSizeMultiplier={1.3}
        style={[styles.word, {maxWidth: size - 12}]}
      >
        {WORD}
      </Text>
    </View>
  )
}

const styles = StyleSheet.create({
  mark: {alignItems: 'center', gap: 1, pointerEvents: 'none'},
  word: {
    color: S.text,
    fontSize: SFONT.micro,
    lineHeight: 13,
    fontWeight: '800',
    textAlign: 'center',
  },
})
