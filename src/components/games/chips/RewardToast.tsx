/*
 * Slides a card in from above when a reward with chips or levels arrives, and takes it away after
 * a while. The subscription hands rewards to `show`, which puts them in state; the effect on that
 * state moves the card and starts the timer for its exit. A reward that comes while the card rests
 * is joined to it, and one that comes during the exit replaces it. `isLeaving` tells the two
 * apart: the timer sets it, and the next reward or the end of the exit clears it.
 */
import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {useEffect, useEffectEvent, useRef, useState} from 'react'
import {StyleSheet, View} from 'react-native'
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withSpring,
  withTiming,
} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {useReading} from '@/components/kit/reading'
import {SMALL_SPRING} from '@/components/kit/springs'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {G, GR, GT} from '@/lib/games/look/hub'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {type Reward, rewards, together} from '@/state/games/purse/rewards'
import {useGamesOutbox} from '@/state/games/purse/useOutbox'
import {useHaptics} from '@/state/preferences/useHaptics'
import {TOPMOST} from '@/state/shell/layers'
import {ChipIcon} from '../cards/ChipIcon'

const IN_MS = 260
const STAYS_MS = 2300
const AWAY = -140

/** Tells of chips that the player has just won or been given, over every screen. */
export function RewardToast() {
  useGamesOutbox()
  const haptics = useHaptics()
  const [shown, setShown] = useState<Reward>()
  /** It is on its way out: what comes now stands for itself. */
  const isLeaving = useRef(false)
  const y = useSharedValue(AWAY)
  const scale = useSharedValue(0.94)

  const show = useEffectEvent((reward: Reward | undefined) => {
    if (!reward || (!reward.chips && !reward.levels)) return
    haptics('Medium')
    // Read before the flag is cleared, because the updater below may run later and must still know
    // which case it was. With nothing shown, `together` gets undefined as its first argument.
    const joins = !isLeaving.current
    isLeaving.current = false
    setShown(now => (joins ? together(now, reward) : reward))
  })
  // Subscribes once for the life of the component; what `subscribe` returns serves as the cleanup.
  // The effect event still sees the latest `haptics`.
  useEffect(() => rewards.subscribe(reward => show(reward)), [])

  useEffect(() => {
    if (!shown) return
    // Starts from wherever the card is, so one caught halfway out turns back from there. Setting
    // `y` also cancels the exit that was running.
    y.set(withTiming(0, {duration: IN_MS, easing: Easing.out(Easing.cubic)}))
    scale.set(withSpring(1, {...SMALL_SPRING, damping: 14, stiffness: 220}))
    const gone = () => {
      // Another came in the last moment.
      if (!isLeaving.current) return
      isLeaving.current = false
      setShown(undefined)
    }
    // A joined reward changes `shown`, so the old timer is cleared and the full time begins again.
    // The 2300 ms include the 260 of the entry.
    const timer = setTimeout(() => {
      isLeaving.current = true
      y.set(
        withTiming(AWAY, {duration: IN_MS, easing: Easing.in(Easing.cubic)}, isDone => {
          // The callback runs on the UI thread, while React state must be set on the RN one. A
          // cancelled exit reports false and so does not remove the card.
          if (isDone) scheduleOnRN(gone)
        }),
      )
    }, STAYS_MS)
    return () => clearTimeout(timer)
  }, [shown, y, scale])

  const moved = useAnimatedStyle(() => ({
    transform: [{translateY: y.get()}, {scale: scale.get()}],
  }))
  return shown ? <Card reward={shown} style={moved} /> : null
}

function Card({reward, style}: {reward: Reward; style: object}) {
  const {t, i18n} = useLingui()
  const {row} = useReading()
  const {top} = useSafeAreaInsets()
  const {chips, levels, why} = reward
  const won = t`+${plural(chips, {one: '# chip', other: '# chips'})}`
  const reason = {daily: t`Today’s gift`, win: t`You won`, play: t`For playing`}[why]
  // Undefined without a new level, and then the reason is shown. A new level takes the place of
  // the reason, while the chips keep their own line.
  const level = levels && i18n.number(levels.to)
  return (
    <View style={[styles.layer, {top: top + 8}]}>
      <Animated.View
        testID="rewardToast"
        accessibilityLiveRegion="polite"
        style={[row, styles.card, style]}
      >
        <ChipIcon size={30} />
        <View>
          {chips > 0 && <Text style={[styles.chips, a.tabular]}>{won}</Text>}
          <Text style={styles.why}>{level ? t`You are on level ${level} now` : reason}</Text>
        </View>
      </Animated.View>
    </View>
  )
}

/**
 * The layer spans the full width above other screens, so it takes no touches and what lies below
 * stays usable.
 */
const styles = StyleSheet.create({
  layer: {
    position: 'absolute',
    left: 0,
    right: 0,
    zIndex: TOPMOST,
    alignItems: 'center',
    pointerEvents: 'none',
  },
  card: {
    alignItems: 'center',
    gap: 12,
    paddingVertical: 12,
    paddingHorizontal: 18,
    borderRadius: GR.tile,
    backgroundColor: G.nightRaised,
    borderWidth: 1,
    borderColor: 'rgba(255,176,32,0.55)',
    boxShadow: '0 10px 30px rgba(0,0,0,0.45)',
  },
  chips: {color: G.goldHigh, fontSize: GT.head, fontWeight: '700'},
  why: {color: G.textSoft, fontSize: GT.small},
})
