/*
 * Shows the steps taken for an answer, either as an open list or folded under a button that opens
 * and closes it. The folded form renders the open one once expanded, so both share the same rows,
 * marks and joining line. A row's mark depends first on the step's status and then on its kind,
 * and a running step gets a pulsing dot. The steps come in as props and are never changed here.
 */
import {useLingui} from '@lingui/react/macro'
import {type ReactNode, useEffect, useState} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
import Animated, {useAnimatedStyle, useSharedValue, withTiming} from 'react-native-reanimated'
import {themeColors, VORN} from '@/components/assistant/tokens'
import {Globe_Stroke2_Corner0_Rounded as Globe} from '@/components/icons/Globe'
import {Wrench_Stroke2_Corner2_Rounded as Wrench} from '@/components/icons/Wrench'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {TurnStep} from '@/state/studio/chat/message'
import {Enter} from './Enter'
import {usePulse} from './motion'

const MARK = 14

/** What is done for an answer, one step below the other. */
export function VornTurnSteps({steps}: {steps: readonly TurnStep[]}) {
  const colors = themeColors(useTheme())
  const {row, atStart} = useReading()
  // Has to stay below the hooks, which must run in the same order on each render. Without steps
  // not even the live region is drawn.
  if (!steps.length) return null
  return (
    <View accessibilityLiveRegion="polite" style={{gap: 6}}>
      {steps.length > 1 && (
        <View style={[styles.line, atStart(MARK / 2 - 0.5), {backgroundColor: colors.border}]} />
      )}
      {steps.map((step, at) => {
        const isRunning = step.status === 'running'
        return (
          <Enter
            key={`${step.ts}-${at}`}
            from={6}
            duration={180}
            style={[row, a.align_center, a.gap_sm]}
          >
            <View style={[styles.mark, {backgroundColor: colors.bg}]}>
              <StepMark step={step} />
            </View>
            <Text
              style={[
                a.flex_1,
                styles.label,
                {color: isRunning ? colors.text : colors.subtle},
                isRunning && a.font_medium,
              ]}
            >
              {step.label}
            </Text>
          </Enter>
        )
      })}
    </View>
  )
}

/**
 * Matches inside words and in either case, so "Searching the web" and "Research" both get the
 * globe. The wording of the label alone decides.
 */
const isLookup = (label: string) => /web|search/i.test(label)

/**
 * Running is tested before kind, so a tool still at work shows the dot and gets its icon only
 * afterwards.
 */
export function StepMark({step: {status, kind, label}}: {step: TurnStep}) {
  const {subtle} = themeColors(useTheme())
  if (status === 'running') return <RunningDot />
  if (kind !== 'tool') return <Text style={[styles.tick, {color: subtle}]}>✓</Text>
  const Icon = isLookup(label) ? Globe : Wrench
  return <Icon size={11} style={{color: subtle}} />
}

/**
 * A component of its own because hooks can't be called conditionally: the pulse exists only while
 * a running step is mounted. With less motion it rests at the larger bound, 1, which is full
 * opacity.
 */
function RunningDot() {
  const light = usePulse(0.35, 1, 450)
  const glowing = useAnimatedStyle(() => ({opacity: light.get()}))
  return <Animated.View style={[styles.dot, glowing]} />
}

/** The same once the answer stands: folded away. */
export function VornTurnStepsCollapsed({steps}: {steps: readonly TurnStep[]}) {
  const {t} = useLingui()
  const {subtle} = themeColors(useTheme())
  const {row, selfStart} = useReading()
  const [expanded, setExpanded] = useState(false)
  if (!steps.length) return null
  return (
    <View style={a.gap_sm}>
      <Pressable
        role="button"
        aria-expanded={expanded}
        accessibilityHint={t`Shows what was done for this answer`}
        hitSlop={10}
        onPress={() => setExpanded(!expanded)}
        style={({pressed}) => [row, selfStart, a.align_center, a.gap_xs, pressed && {opacity: 0.6}]}
      >
        <Text style={[styles.label, {color: subtle}]}>{t`How I got there`}</Text>
        <Chevron expanded={expanded} color={subtle} />
      </Pressable>
      {expanded && <VornTurnSteps steps={steps} />}
    </View>
  )
}

export function Chevron({expanded, color}: {expanded: boolean; color: string}): ReactNode {
  // Starts at the angle that fits the first render, so a chevron mounted open doesn't swing round;
  // only later changes are animated.
  const turn = useSharedValue(expanded ? 180 : 0)
  useEffect(() => turn.set(withTiming(expanded ? 180 : 0, {duration: 180})), [turn, expanded])
  const turned = useAnimatedStyle(() => ({transform: [{rotate: `${turn.get()}deg`}]}))
  return (
    <Animated.View aria-hidden style={turned}>
      <Text style={{fontSize: 9, color}}>▼</Text>
    </Animated.View>
  )
}

/**
 * The line stops 9 short of both ends, half the mark's minimum height of 18, so with one-line
 * labels it runs from the middle of the first mark to the middle of the last.
 */
const styles = StyleSheet.create({
  line: {position: 'absolute', top: 9, bottom: 9, width: 1},
  mark: {width: MARK, minHeight: 18, alignItems: 'center', justifyContent: 'center'},
  label: {fontSize: 13, lineHeight: 18},
  tick: {fontSize: 10, lineHeight: 12},
  dot: {width: 6, height: 6, borderRadius: 3, backgroundColor: VORN.accent},
})
