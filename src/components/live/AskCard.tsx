/*
 * Draws a question from somebody with two buttons, and optionally a line that shows how long an
 * answer still counts. The asker's profile is looked up by DID to fill in the picture and the name
 * within the sentence. Both buttons go through one shared guard, so a second press does nothing
 * while an answer is under way. The deadline runs in a component of its own, which reports
 * lateness by a timer rather than by the animation.
 */
import {useEffect, useEffectEvent} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
import Animated, {
  Easing,
  FadeInUp,
  FadeOutUp,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated'
import {useOnce} from '@/base/useOnce'
import {useReading} from '@/components/kit/reading'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {isolated} from '@/lib/strings/text'
import {useProfileQuery} from '@/state/people/queries/profile/query'
import {Glass} from './Glass'
import {LIVE} from './look'
import {callOf} from './Speaker'

interface Props {
  testID: string
  /** Who asks. */
  did: string | null | undefined
  /**
   * Gets the name already passed through isolated, so the sentence may put it anywhere.
   */
  text: (name: string) => string
  yes: string
  no: string
  /** When it is too late for an answer, in milliseconds since the epoch. */
  until?: number
  /**
   * Gets true for yes. The promise matters: it is what the guard is given to wait for while both
   * buttons are dimmed and disabled.
   */
  onAnswer: (isYes: boolean) => Promise<unknown>
  /** It lies over other words than those of the room. */
  isSolid?: boolean
  /** Nobody answered in time. */
  onLate?: () => void
}

/** Somebody asks something while one is live. The picture stays in sight. */
export function AskCard({testID, did, text, yes, no, until, isSolid, onAnswer, onLate}: Props) {
  const {row, inLine} = useReading()
  // The query takes undefined but not null for a missing DID. Until there is a profile, the name
  // is empty.
  const {data} = useProfileQuery({did: did ?? undefined})
  const {isBusy, once} = useOnce()
  const name = callOf(data)
  // The refusal stands first in reading order. The labels also serve as keys, so yes and no must
  // differ.
  const answers = [
    {label: no, isYes: false},
    {label: yes, isYes: true},
  ]
  return (
    <Animated.View entering={FadeInUp.duration(200)} exiting={FadeOutUp.duration(160)}>
      <Glass radius={22} style={styles.card}>
        <View style={[StyleSheet.absoluteFill, isSolid ? styles.solid : styles.shade]} />
        <View style={[row, a.align_center, a.gap_md]}>
          <UserAvatar noBorder size={40} avatar={data?.avatar} name={name} />
          <Text emoji testID={testID} accessibilityLiveRegion="polite" style={styles.text}>
            {inLine(text(isolated(name)))}
          </Text>
        </View>
        <View style={[row, a.gap_sm]}>
          {answers.map(({label, isYes}) => (
            <Pressable
              key={label}
              testID={`${testID}${isYes ? 'Yes' : 'No'}`}
              role="button"
              accessibilityLabel={label}
              disabled={isBusy}
              onPress={() => once(() => onAnswer(isYes))}
              style={({pressed}) => [
                a.flex_1,
                a.align_center,
                a.justify_center,
                styles.button,
                {backgroundColor: isYes ? LIVE.white : 'rgba(255,255,255,0.18)'},
                (pressed || isBusy) && {opacity: 0.6},
              ]}
            >
              <Text
                numberOfLines={1}
                style={[styles.label, {color: isYes ? LIVE.night : LIVE.white}]}
              >
                {label}
              </Text>
            </Pressable>
          ))}
        </View>
        {until !== undefined && <TimeLeft until={until} onLate={onLate} />}
      </Glass>
    </Animated.View>
  )
}

/** A line that grows shorter until nobody waits any more. */
function TimeLeft({until, onLate}: {until: number; onLate?: () => void}) {
  const {row} = useReading()
  const left = useSharedValue(1)
  // The timer reaches the newest onLate through this. As a dependency of the effect, a new
  // callback at each render would start the line and the timer over.
  const late = useEffectEvent(() => onLate?.())
  useEffect(() => {
    // A deadline 30 seconds ahead gives 30000. One that has passed would give a negative number
    // and is raised to 0, so the line is gone at once and onLate follows right after.
    const duration = Math.max(0, until - Date.now())
    // Back to full length first, since a changed deadline finds the line partly run down.
    left.set(1)
    left.set(withTiming(0, {duration, easing: Easing.linear}))
    const timer = setTimeout(late, duration)
    // Once the card is gone or the deadline has changed, the old timer must not report lateness
    // any more.
    return () => clearTimeout(timer)
  }, [until, left])
  // The share that is left becomes a width: 0.25 gives '25%'.
  const width = useAnimatedStyle(() => ({width: `${left.get() * 100}%`}))
  return (
    <View style={[styles.line, row]}>
      <Animated.View style={[styles.left, width]} />
    </View>
  )
}

const styles = StyleSheet.create({
  card: {padding: 14, gap: 12},
  shade: {backgroundColor: 'rgba(7,9,12,0.4)'},
  solid: {backgroundColor: LIVE.nightSoft},
  text: {flex: 1, color: LIVE.white, fontSize: 15, lineHeight: 20, fontWeight: '600'},
  button: {height: 40, borderRadius: 20, paddingHorizontal: 12},
  label: {fontSize: 15, lineHeight: 20, fontWeight: '700'},
  line: {position: 'absolute', left: 0, right: 0, bottom: 0, height: 3},
  left: {backgroundColor: LIVE.gold},
})
