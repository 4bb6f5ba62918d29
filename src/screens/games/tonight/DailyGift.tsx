/*
 * Shows the gift of the day as a ladder of amounts, with either a button to take it or word of
 * when the next one comes. The purse query decides first: a placeholder while it loads, a retry
 * when it failed, nothing when there is no gift. Only then is the gift itself drawn, from the
 * daily state that the purse brought. Taking it is a mutation, whose wait and failure are shown in
 * the same card.
 */
import {useLingui} from '@lingui/react/macro'
import {useContext, useEffect} from 'react'
import {ActivityIndicator, Pressable, StyleSheet, View} from 'react-native'
import Animated, {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withRepeat,
  withSequence,
  withTiming,
} from 'react-native-reanimated'
import {ChipIcon} from '@/components/games/cards/ChipIcon'
import {useCountdown} from '@/components/games/chips/useCountdown'
import {HubButton} from '@/components/games/hub/kit'
import {GamesTabVisibleContext} from '@/components/games/hub/tabs'
import {useReading} from '@/components/kit/reading'
import {MOST_SCALE} from '@/components/kit/tokens'
import {Text} from '@/components/Text/Text'
import {atoms as a, useIsTextLarge} from '@/components/theme'
import {type DailyState, isPurseMissing} from '@/lib/games/api/purse'
import {chipsShort, G, GR, GT} from '@/lib/games/look/hub'
import {hasGift, stepState} from '@/lib/games/tonight-steps'
import {useA11y} from '@/state/device/a11y'
import {useClaimDaily, usePurse} from '@/state/games/queries/purse'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useNow} from './useNow'

/** The chips of the day. It is not there while nobody knows of a gift. */
export function DailyGift({compact = false}: {compact?: boolean}) {
  const {t} = useLingui()
  const {data, error, isLoading, refetch} = usePurse()
  // What lies below must not move away from under a finger.
  if (isLoading)
    return <View style={[styles.card, compact && styles.cardCompact, styles.loading]} />
  // A failure counts only when there is no data at all; if a later reading fails, the gift already
  // known stays. The error that means there is no purse is let through, and ends below with
  // nothing drawn.
  if (!data && error && !isPurseMissing(error)) {
    return (
      <View
        accessibilityLiveRegion="polite"
        style={[styles.card, compact && styles.cardCompact, a.align_center]}
      >
        <Text style={styles.waitWord}>{t`Today’s gift could not be loaded`}</Text>
        <HubButton
          small
          testID="giftRetry"
          tone="ghost"
          label={t`Try again`}
          onPress={() => void refetch()}
        />
      </View>
    )
  }
  // The gift is a component of its own, so that its clock and its mutation exist only when there
  // is something to show.
  return data?.daily && hasGift(data.daily) ? <Gift daily={data.daily} compact={compact} /> : null
}

function Gift({daily, compact}: {daily: DailyState; compact: boolean}) {
  const {t, i18n} = useLingui()
  const {row} = useReading()
  const isLarge = useIsTextLarge()
  const {ready, amounts} = daily
  // The failure is shown only while the gift is still ready, so an old error doesn't stay beside
  // the wait for the next one.
  const {mutate, isPending, isError} = useClaimDaily()
  // The purse is read again when the time has come, and may take a moment.
  const now = useNow(!ready)
  // The button gets the amount at the current step: step 2 gives the third one. A step below zero
  // is read as the first, and one past the end gives undefined, for which the button has words
  // without a number. When the gift isn't ready, a next time that is known and already past counts
  // as due.
  return (
    <View testID="dailyGift" style={[styles.card, compact && styles.cardCompact]}>
      <View>
        <Text accessibilityRole="header" style={styles.title}>
          {t`Today’s gift`}
        </Text>
        {!compact && amounts.length > 0 && (
          <Text style={styles.sub}>{t`Come back each day: it grows`}</Text>
        )}
      </View>
      <View style={[row, styles.ladder, isLarge && a.flex_wrap]}>
        {amounts.map((amount, k) => {
          // Decides the look of the step and its label: a taken one is dimmed and also said to be
          // taken, since dimming can't be heard.
          const state = stepState(daily, k)
          // The full number is for the label; what is seen on the step is a short form, to fit its
          // narrow column.
          const count = i18n.number(amount)
          // Steps count from 0 and days from 1, so the first amount is read as day 1.
          const day = i18n.number(k + 1)
          return (
            <View
              key={k}
              accessible
              accessibilityLabel={
                state === 'taken'
                  ? t`Day ${day}: ${count} chips, taken`
                  : t`Day ${day}: ${count} chips`
              }
              testID={state === 'next' ? 'giftNext' : undefined}
              style={[
                styles.step,
                isLarge && styles.quarter,
                state === 'taken' && styles.taken,
                state === 'next' && styles.next,
              ]}
            >
              <ChipIcon size={compact ? 14 : 16} />
              <Text
                numberOfLines={1}
                maxFontSizeMultiplier={MOST_SCALE}
                style={[styles.amount, a.tabular, state === 'taken' && {color: G.textQuiet}]}
              >
                {chipsShort(amount, i18n.locale)}
              </Text>
            </View>
          )
        })}
      </View>
      {ready ? (
        <Claim chips={amounts[Math.max(0, daily.step)]} isBusy={isPending} onPress={mutate} />
      ) : (
        <Next at={daily.nextAt} isDue={!!daily.nextAt && daily.nextAt <= now} />
      )}
      {isError && ready && (
        <Text accessibilityLiveRegion="polite" style={styles.failed}>
          {t`The gift could not be taken. It is waiting for you.`}
        </Text>
      )}
    </View>
  )
}

/**
 * Takes the place of the button between two gifts. The time may be unknown, and the words must
 * then do without a countdown.
 */
function Next({at, isDue}: {at: number | undefined; isDue: boolean}) {
  const {t} = useLingui()
  // A hook must run on every draw, so an unknown time is passed as 0; the result is then not used.
  const left = useCountdown(at ?? 0)
  // Being due goes first, or a countdown that has run out would still be shown while the purse is
  // read again. Without a time only tomorrow is promised.
  const words = () => {
    if (isDue) return t`The next gift is almost here`
    return at ? t`Next gift in ${left}` : t`The next gift comes tomorrow`
  }
  return (
    <View style={styles.wait}>
      <Text style={[styles.waitWord, a.tabular]}>{words()}</Text>
    </View>
  )
}

interface ClaimProps {
  /** Nothing where nobody tells how many. */
  chips: number | undefined
  /**
   * Set while a claim is on its way. It locks the button, so a second tap can't send another claim
   * meanwhile.
   */
  isBusy: boolean
  onPress: () => void
}

function Claim({chips, isBusy, onPress}: ClaimProps) {
  const {t, i18n} = useLingui()
  const haptics = useHaptics()
  // The 0 only gives the formatter a number. When the amount is unknown the words below leave it
  // out, whereas a real 0 would be written as such.
  const count = i18n.number(chips ?? 0)
  const words = chips === undefined ? t`Take today’s gift` : t`Take ${count} chips`
  // The label is given apart from the visible text, so the button keeps its name while the spinner
  // stands in for the words.
  return (
    <Pressable
      testID="claimGift"
      role="button"
      accessibilityLabel={words}
      aria-busy={isBusy}
      disabled={isBusy}
      onPress={() => {
        haptics('Medium')
        onPress()
      }}
      style={({pressed}) => [styles.claim, pressed && {opacity: 0.85, transform: [{scale: 0.98}]}]}
    >
      <Glint />
      {isBusy ? (
        <ActivityIndicator color={G.goldInk} />
      ) : (
        <Text numberOfLines={1} style={styles.claimWord}>
          {words}
        </Text>
      )}
    </Pressable>
  )
}

/**
 * How far one unit of the glint's value carries it: from -1 to 1.4 it runs from -160 to 224.
 */
const SWEEP = 160

/** Light that runs over the button, again and again. */
function Glint() {
  // The light moves only on the tab that is seen, and not at all for those who asked for less
  // motion.
  const {reduceMotionEnabled} = useA11y()
  const isSeen = useContext(GamesTabVisibleContext)
  const moves = isSeen && !reduceMotionEnabled
  const glint = useSharedValue(-1)
  // Leaving the tab or turning motion off runs the cleanup, which stops the endless animation.
  // When it starts again, the first step puts the light back to -1, wherever it was stopped.
  useEffect(() => {
    if (!moves) return
    const easing = Easing.inOut(Easing.quad)
    // One round takes 2700 ms: a jump back to the start, 1300 ms of sweep, then 1400 ms of rest at
    // the far end. The outer -1 repeats it without end.
    glint.set(
      withRepeat(
        withSequence(
          withTiming(-1, {duration: 0}),
          withTiming(1.4, {duration: 1300, easing}),
          withDelay(1400, withTiming(1.4, {duration: 0})),
        ),
        -1,
      ),
    )
    return () => cancelAnimation(glint)
  }, [glint, moves])
  // The shift stands before the turn, so the slanted band travels straight across and not along
  // its own tilt.
  const moved = useAnimatedStyle(() => ({
    transform: [{translateX: glint.get() * SWEEP}, {rotate: '20deg'}],
  }))
  return moves && <Animated.View style={[styles.glint, moved]} />
}

/**
 * With large text four steps fit on a line, as four times 22% and the gaps stay below the full
 * width and five times don't. The glint reaches 20 past the button at top and bottom, so that its
 * tilted ends stay out of sight, and the button's hidden overflow cuts it off.
 */
const styles = StyleSheet.create({
  card: {
    gap: 14,
    padding: 16,
    borderRadius: GR.tile,
    borderCurve: 'continuous',
    borderWidth: 1,
    borderColor: 'rgba(255,176,32,0.35)',
    backgroundColor: 'rgba(255,176,32,0.08)',
  },
  cardCompact: {gap: 10, padding: 12},
  loading: {height: 204, borderColor: 'transparent', backgroundColor: G.card},
  title: {color: G.text, fontSize: GT.head, fontWeight: '700'},
  sub: {color: G.textSoft, fontSize: GT.small, marginTop: 1},
  ladder: {gap: 5},
  step: {
    flex: 1,
    alignItems: 'center',
    gap: 4,
    paddingVertical: 9,
    borderRadius: GR.chip,
    borderWidth: 1,
    borderColor: 'transparent',
    backgroundColor: G.card,
  },
  quarter: {flexGrow: 0, flexBasis: '22%'},
  taken: {opacity: 0.45},
  next: {borderColor: G.gold, backgroundColor: 'rgba(255,176,32,0.22)'},
  amount: {color: G.text, fontSize: 12, fontWeight: '700'},
  claim: {
    minHeight: 48,
    paddingHorizontal: 16,
    overflow: 'hidden',
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: GR.pill,
    backgroundColor: G.gold,
  },
  claimWord: {color: G.goldInk, fontSize: 16, fontWeight: '700'},
  glint: {
    position: 'absolute',
    top: -20,
    bottom: -20,
    width: 36,
    backgroundColor: 'rgba(255,255,255,0.45)',
  },
  // As high as the button whose place it takes.
  wait: {minHeight: 48, justifyContent: 'center'},
  waitWord: {color: G.textSoft, fontSize: GT.body, textAlign: 'center'},
  failed: {color: G.bad, fontSize: GT.small, textAlign: 'center'},
})
