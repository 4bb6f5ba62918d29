import {useEffect} from 'react'
import {StyleSheet, View} from 'react-native'
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withTiming,
} from 'react-native-reanimated'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {FONT, T} from '@/lib/games/look/table'

/** How far the player has come on the way to the next level. */
export function LevelBar({into, span, label}: {into: number; span: number; label: string}) {
  const {atStart} = useReading()
  const share = useSharedValue(0)
  useEffect(() => {
    const easing = Easing.out(Easing.cubic)
    share.set(withDelay(500, withTiming(Math.min(1, into / span), {duration: 900, easing})))
  }, [into, span, share])
  const width = useAnimatedStyle(() => ({width: `${100 * share.get()}%`}))
  return (
    <View style={styles.level}>
      <Text style={styles.label}>{label}</Text>
      <View style={styles.track}>
        <Animated.View style={[styles.fill, atStart(0), width]} />
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  level: {alignSelf: 'stretch', gap: 6},
  label: {color: T.textSoft, fontSize: FONT.small, textAlign: 'center'},
  track: {height: 8, borderRadius: 4, overflow: 'hidden', backgroundColor: T.chip},
  fill: {position: 'absolute', top: 0, bottom: 0, borderRadius: 4, backgroundColor: T.gold},
})
