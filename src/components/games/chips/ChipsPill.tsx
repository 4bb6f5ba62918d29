/*
 * Shows the player's chip balance as a pill that leads to the games shop when pressed. The balance
 * comes from the purse query, and the inner pill is mounted only once there is data. After that, a
 * change of the balance does two things side by side: the digits run to the new number, and the
 * whole pill swells for a moment. Screen readers get the final balance in the label, not the
 * numbers on the way.
 */
import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {useEffect, useRef} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
import Animated, {
  useAnimatedStyle,
  useSharedValue,
  withSequence,
  withTiming,
} from 'react-native-reanimated'
import {useReading} from '@/components/kit/reading'
import {MOST_SCALE} from '@/components/kit/tokens'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {G, GR} from '@/lib/games/look/hub'
import {usePurse} from '@/state/games/queries/purse'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {canOpen} from '@/state/shell/routes/v1'
import {ChipIcon} from '../cards/ChipIcon'
import {useRunningNumber} from './useRunningNumber'

/** The player's chips. It is not there while nobody knows them. */
export function ChipsPill() {
  const {data} = usePurse()
  // The test is on the data, not on the number, so a balance of 0 still shows a pill.
  return data ? <Pill chips={data.chips} /> : null
}

function Pill({chips}: {chips: number}) {
  const {t, i18n} = useLingui()
  const {row} = useReading()
  const haptics = useHaptics()
  const navigation = useNavigationDeduped()
  const shown = useRunningNumber(chips)
  const bump = useSharedValue(1)
  const before = useRef(chips)
  useEffect(() => {
    // On mount the ref already holds this number, so the first run ends here and the pill appears
    // at rest. Later only a different number, higher or lower, gets past.
    if (before.current === chips) return
    before.current = chips
    // Up in 140 ms and back in 220, so the swelling is over after 360 ms, while the digits still
    // run. A change in between starts a new sequence from the scale reached so far.
    bump.set(withSequence(withTiming(1.08, {duration: 140}), withTiming(1, {duration: 220})))
  }, [chips, bump])
  const bumped = useAnimatedStyle(() => ({transform: [{scale: bump.get()}]}))
  return (
    <Animated.View style={bumped}>
      <Pressable
        testID="chipsPill"
        role="button"
        accessibilityLabel={t`${plural(chips, {one: '# chip', other: '# chips'})}`}
        accessibilityHint={t`Opens the games shop`}
        hitSlop={8}
        disabled={!canOpen('GamesStore')}
        onPress={() => {
          haptics('Light')
          navigation.push('GamesStore')
        }}
        style={({pressed}) => [row, styles.pill, pressed && {opacity: 0.8}]}
      >
        <ChipIcon size={18} />
        <Text
          numberOfLines={1}
          maxFontSizeMultiplier={MOST_SCALE}
          style={[styles.count, a.tabular]}
        >
          {i18n.number(shown)}
        </Text>
        <View style={styles.plus}>
          <View style={styles.stroke} />
          <View style={[styles.stroke, styles.upright]} />
        </View>
      </Pressable>
    </Animated.View>
  )
}

const styles = StyleSheet.create({
  pill: {
    height: 32,
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 6,
    borderRadius: GR.pill,
    backgroundColor: 'rgba(255,176,32,0.16)',
  },
  count: {color: G.goldHigh, fontSize: 15, fontWeight: '700'},
  plus: {
    width: 20,
    height: 20,
    borderRadius: 10,
    backgroundColor: G.gold,
    alignItems: 'center',
    justifyContent: 'center',
  },
  stroke: {position: 'absolute', width: 10, height: 2, borderRadius: 1, backgroundColor: G.goldInk},
  upright: {transform: [{rotate: '90deg'}]},
})
