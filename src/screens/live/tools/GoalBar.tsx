import {useLingui} from '@lingui/react/macro'
import {StyleSheet, View} from 'react-native'
import Animated, {FadeIn, FadeOut, useAnimatedStyle, withTiming} from 'react-native-reanimated'
import {useReading} from '@/components/kit/reading'
import {Glass} from '@/components/live/Glass'
import {LIVE} from '@/components/live/look'
import {Text} from '@/components/Text/Text'
import {inReadingOrder} from '@/lib/strings/reading-order'
import {isolated} from '@/lib/strings/text'
import {useGoalsQuery} from '@/state/live/queries/polls'
import {tellNoticed, useChanges} from '@/state/shell/noticed'

/** The oldest open goal. The room places it. */
export function GoalBar({streamId}: {streamId: string}) {
  const {t} = useLingui()
  const {listed, atStart, selfStart} = useReading()
  const {data} = useGoalsQuery(streamId)
  const goal = data?.find(({completed}) => !completed)
  // A gift counts for all of them: one that was set later can be reached first.
  useChanges(data, (now, before) => {
    const isNew = (goal: (typeof now)[number]) =>
      goal.completed && !before.some(({id, completed}) => id === goal.id && completed)
    const reached = listed(now.filter(isNew).map(({title}) => isolated(title)))
    if (reached) tellNoticed(t`Goal reached: ${reached}`, false, {type: 'success'})
  })
  const share = goal ? Math.min(1, goal.currentCoins / goal.targetCoins) : 0
  const width = useAnimatedStyle(() => ({width: withTiming(`${share * 100}%`, {duration: 400})}))
  if (!goal) return null
  const {title, currentCoins, targetCoins} = goal
  const count = inReadingOrder(`${currentCoins} / ${targetCoins}`)
  return (
    <Animated.View key={goal.id} entering={FadeIn} exiting={FadeOut} style={selfStart}>
      <Glass radius={14} style={styles.box}>
        <View
          accessible
          testID="liveGoal"
          accessibilityLabel={listed([title, count])}
          style={styles.in}
        >
          <Text emoji numberOfLines={1} style={styles.title}>
            {title}
          </Text>
          <View style={styles.track}>
            <Animated.View style={[styles.fill, atStart(0), width]} />
          </View>
          <Text allowFontScaling={false} style={styles.count}>
            {count}
          </Text>
        </View>
      </Glass>
    </Animated.View>
  )
}

const styles = StyleSheet.create({
  box: {width: 150},
  in: {paddingHorizontal: 10, paddingVertical: 8, gap: 5},
  title: {color: LIVE.white, fontSize: 12, lineHeight: 16, fontWeight: '700'},
  track: {
    height: 4,
    borderRadius: 2,
    overflow: 'hidden',
    backgroundColor: 'rgba(255,255,255,0.22)',
  },
  fill: {position: 'absolute', top: 0, bottom: 0, borderRadius: 2, backgroundColor: LIVE.gold},
  count: {color: LIVE.quiet, fontSize: 11, lineHeight: 14, fontVariant: ['tabular-nums']},
})
