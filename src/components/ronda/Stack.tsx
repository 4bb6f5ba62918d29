/*
 * Draws a pile as up to three card backs, with a badge that gives the true count. The point `at`
 * is the middle of the pile, and touches pass through it.
 */
import {StyleSheet, View} from 'react-native'
import {useNamed} from '@/components/kit/named'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {FONT} from '@/lib/games/look/table'
import {R, RONDA_RATIO} from '@/lib/ronda/look'
import {CardBack} from './art/CardFace'
import type {At} from './layout/layout'

interface Props {
  testID: string
  at: At
  count: number
  width: number
  label: string
  color?: string
  zoom: number
}

/** A pile of cards that lie face down, and how many they are. */
export function Stack({testID, at, count, width, label, zoom, color = R.textSoft}: Props) {
  const named = useNamed()
  // An empty pile leaves nothing behind, neither badge nor spoken label. The hook has to stay
  // above this return, since hooks must run in the same order on every render.
  if (!count) return null
  // Half of this is taken from at.y to centre the pile. A count of 2 draws two backs and a count
  // of 9 draws three, the third shifted 3 to the left and 4 up.
  const height = width * RONDA_RATIO
  return (
    <View
      testID={testID}
      accessible
      accessibilityLabel={named(label, count)}
      style={[styles.stack, {left: at.x - width / 2, top: at.y - height / 2, width, height}]}
    >
      {[0, 1, 2].slice(0, Math.min(3, count)).map(i => (
        <View key={i} style={[styles.card, {left: -i * 1.5, top: -i * 2}]}>
          <CardBack width={width} />
        </View>
      ))}
      <View style={[styles.badge, {transform: [{scale: zoom}]}]}>
        <Text allowFontScaling={false} style={[styles.count, a.tabular, {color}]}>
          {count}
        </Text>
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  stack: {position: 'absolute', pointerEvents: 'none'},
  card: {position: 'absolute'},
  badge: {
    position: 'absolute',
    alignSelf: 'center',
    bottom: -10,
    minWidth: 24,
    height: 20,
    borderRadius: 10,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 5,
    backgroundColor: R.glassDeep,
  },
  count: {fontSize: FONT.small, lineHeight: 16, fontWeight: '900'},
})
