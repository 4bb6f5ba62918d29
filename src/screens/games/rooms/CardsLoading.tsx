import {useLingui} from '@lingui/react/macro'
import {StyleSheet, View} from 'react-native'
import Animated, {type SharedValue, useAnimatedStyle} from 'react-native-reanimated'
import {pulseOpacity, usePulse} from '@/components/placeholders/pulse'
import {G, GR, GS} from '@/lib/games/look/hub'

/** The shape of the cards that are on their way. */
export function CardsLoading({count = 3}: {count?: number}) {
  const {t} = useLingui()
  const pulse = usePulse(true)
  return (
    <View accessible role="progressbar" accessibilityLabel={t`Loading`} style={styles.list}>
      {Array.from({length: count}, (_, index) => (
        <Card key={index} pulse={pulse} later={index / 8} />
      ))}
    </View>
  )
}

function Card({pulse, later}: {pulse: SharedValue<number>; later: number}) {
  const strength = useAnimatedStyle(() => ({opacity: pulseOpacity(pulse.get(), later)}))
  return <Animated.View style={[styles.card, strength]} />
}

const styles = StyleSheet.create({
  list: {gap: GS.gap},
  card: {height: 72, borderRadius: GR.card, borderCurve: 'continuous', backgroundColor: G.card},
})
