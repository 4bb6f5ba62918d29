import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, useWindowDimensions, View} from 'react-native'
import Animated, {
  FadeIn,
  FadeOut,
  LinearTransition,
  useAnimatedStyle,
  withTiming,
} from 'react-native-reanimated'
import {useReading} from '@/components/kit/reading'
import {Glass} from '@/components/live/Glass'
import {LIVE, LIVE_TEXT} from '@/components/live/look'
import {callOf} from '@/components/live/Speaker'
import {useElapsed} from '@/components/live/useElapsed'
import {Text} from '@/components/Text/Text'
import {ACCENT, atoms as a} from '@/components/theme'
import {shareOf} from '@/lib/live/battle'
import {clockOf} from '@/lib/live/formats'
import {isolated} from '@/lib/strings/text'
import type {RoomBattle} from '@/state/live/useBattle'
import {useProfileQuery} from '@/state/people/queries/profile/query'

interface Props {
  battle: RoomBattle
  hostDid: string | undefined
}

/** Whom this host has challenged; then both scores with the time that is left, and the result. */
export function BattleBar({battle, hostDid}: Props) {
  const width = useWindowDimensions().width - 2 * LIVE.SIDE
  const {phase, sent} = battle
  if (!sent && phase === 'none') return null
  return (
    <View style={[a.gap_sm, {width, pointerEvents: 'box-none'}]}>
      {sent && <Waits name={sent.name} onWithdraw={battle.withdraw} />}
      {phase !== 'none' && <Scores battle={battle} hostDid={hostDid} />}
    </View>
  )
}

function Waits({name, onWithdraw}: {name: string; onWithdraw: () => void}) {
  const {t} = useLingui()
  const {row, selfStart} = useReading()
  return (
    <Animated.View entering={FadeIn} exiting={FadeOut} style={selfStart}>
      <Glass radius={18} style={[row, a.align_center, a.gap_md, styles.waits]}>
        <Text emoji numberOfLines={1} testID="battleWaits" style={[styles.small, a.flex_shrink]}>
          {t`Waiting for ${name}…`}
        </Text>
        <Pressable role="button" hitSlop={10} onPress={onWithdraw}>
          <Text style={[styles.small, {color: LIVE.gold}]}>{t`Cancel`}</Text>
        </Pressable>
      </Glass>
    </Animated.View>
  )
}

function Scores({battle, hostDid}: Props) {
  const {t} = useLingui()
  const {row, atStart, atEnd, textStart, textEnd} = useReading()
  const {mine, theirs, theirDid, phase, until} = battle
  const here = callOf(useProfileQuery({did: hostDid}).data)
  const there = callOf(useProfileQuery({did: theirDid ?? undefined}).data)
  const share = shareOf(battle)
  const width = useAnimatedStyle(() => ({width: withTiming(`${share * 100}%`, {duration: 260})}))
  return (
    <Animated.View entering={FadeIn} exiting={FadeOut} layout={LinearTransition} style={{gap: 6}}>
      <View
        accessible
        accessibilityLabel={t`${here} ${mine}, ${there} ${theirs}`}
        style={styles.bar}
      >
        <Animated.View style={[styles.mine, atStart(0), width]} />
        <Text testID="battleMine" style={[styles.score, atStart(12), textStart]}>
          {mine}
        </Text>
        <Text testID="battleTheirs" style={[styles.score, atEnd(12), textEnd]}>
          {theirs}
        </Text>
      </View>
      <View style={[row, a.align_center, a.gap_sm]}>
        <Text emoji numberOfLines={1} style={[styles.name, textStart]}>
          {here}
        </Text>
        <Glass radius={14} style={styles.middle}>
          {phase === 'over' ? (
            <Result battle={battle} here={here} there={there} />
          ) : (
            <TimeLeft until={until} />
          )}
        </Glass>
        <Text emoji numberOfLines={1} style={[styles.name, textEnd]}>
          {there}
        </Text>
      </View>
    </Animated.View>
  )
}

function TimeLeft({until}: {until: number | null}) {
  const past = useElapsed(until === null ? undefined : new Date(until).toISOString())
  return (
    <Text testID="battleTime" allowFontScaling={false} style={[styles.small, a.tabular]}>
      {clockOf(-past + 999)}
    </Text>
  )
}

function Result({battle: {won}, here, there}: {battle: RoomBattle; here: string; there: string}) {
  const {t} = useLingui()
  const {inLine} = useReading()
  const winner = isolated(won ? here : there)
  return (
    <Text
      emoji
      numberOfLines={1}
      testID="battleResult"
      accessibilityLiveRegion="polite"
      style={[styles.small, {color: LIVE.gold}]}
    >
      {won === null ? t`A draw` : inLine(t`Won by ${winner}`)}
    </Text>
  )
}

const styles = StyleSheet.create({
  waits: {paddingHorizontal: 14, height: 36},
  small: {color: LIVE.white, fontSize: 13, lineHeight: 18, fontWeight: '700'},
  bar: {height: 28, borderRadius: 14, overflow: 'hidden', backgroundColor: ACCENT},
  mine: {position: 'absolute', top: 0, bottom: 0, backgroundColor: LIVE.red},
  score: {
    position: 'absolute',
    top: 5,
    color: LIVE.white,
    fontSize: 14,
    lineHeight: 18,
    fontWeight: '800',
    fontVariant: ['tabular-nums'],
  },
  name: {
    flex: 1,
    color: LIVE.white,
    fontSize: 13,
    lineHeight: 18,
    fontWeight: '600',
    ...LIVE_TEXT.shadow,
  },
  middle: {paddingHorizontal: 12, paddingVertical: 5, maxWidth: '50%'},
})
