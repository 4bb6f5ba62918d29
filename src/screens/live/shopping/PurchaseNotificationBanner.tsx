import {useLingui} from '@lingui/react/macro'
import {useEffect} from 'react'
import {StyleSheet, View} from 'react-native'
import Animated, {
  ReduceMotion,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withSequence,
  withTiming,
} from 'react-native-reanimated'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, DANGER, tint} from '@/components/theme'
import type {LivePurchase} from '@/lib/live/api/live-shopping'
import {buyerOf} from '@/lib/live/purchases'
import {isolated} from '@/lib/strings/text'
import {useA11y} from '@/state/device/a11y'

const IN_MS = 300
const STAYS_MS = 3000
const OUT_MS = 500
export const BANNER_MS = IN_MS + STAYS_MS + OUT_MS
const ABOVE = 20

/** Tells the room that somebody has bought something. */
export function PurchaseNotificationBanner({event}: {event: Omit<LivePurchase, 'productId'>}) {
  const {t} = useLingui()
  const {row, typed} = useReading()
  const {reduceMotionEnabled: isStill} = useA11y()
  const shown = useSharedValue(0)
  useEffect(() => {
    // It comes and goes by itself, also where nothing slides.
    const always = ReduceMotion.Never
    const out = withTiming(0, {duration: OUT_MS, reduceMotion: always})
    shown.set(
      withSequence(
        always,
        withTiming(1, {duration: IN_MS, reduceMotion: always}),
        withDelay(STAYS_MS, out, always),
      ),
    )
  }, [shown])
  const look = useAnimatedStyle(() => ({
    opacity: shown.get(),
    transform: [{translateY: isStill ? 0 : (shown.get() - 1) * ABOVE}],
  }))
  return (
    <Animated.View testID="purchaseBanner" style={[styles.place, look]}>
      <View accessibilityLiveRegion="polite" style={[row, styles.pill]}>
        <Text emoji style={styles.fire}>
          🔥
        </Text>
        <Text numberOfLines={1} style={[a.flex_1, a.text_sm, a.font_bold, styles.white, typed]}>
          {isolated(buyerOf(event))} {t`just bought this`}
        </Text>
        <View style={styles.badge}>
          <Text style={[a.text_xs, a.font_bold, styles.white]}>{t`Sold`}</Text>
        </View>
      </View>
    </Animated.View>
  )
}

const styles = StyleSheet.create({
  place: {position: 'absolute', top: 80, left: 16, right: 16, zIndex: 200, pointerEvents: 'none'},
  pill: {
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 14,
    paddingVertical: 10,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: tint(DANGER, '40'),
    backgroundColor: 'rgba(0,0,0,0.85)',
  },
  fire: {fontSize: 18, lineHeight: 24},
  white: {color: '#FFFFFF'},
  badge: {
    paddingHorizontal: 8,
    paddingVertical: 3,
    borderRadius: 8,
    backgroundColor: DANGER,
  },
})
