import {useLingui} from '@lingui/react/macro'
import {useEffect, useEffectEvent, useRef, useState} from 'react'
import {Pressable, StyleSheet, View} from 'react-native'
import Animated, {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated'
import {whileSamePerson} from '@/base/account-scope'
import {useReading} from '@/components/kit/reading'
import {Loader} from '@/components/Loader/Loader'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {ACCENT_RAMP, atoms as a, useTheme} from '@/components/theme'
import {onAppStateChange} from '@/platform/app-state'
import {useA11y} from '@/state/device/a11y'
import {useHaptics} from '@/state/preferences/useHaptics'

/** So long one can think better of it. */
const COUNT_MS = 2000
/** The second tap of two quick ones takes nothing back. */
const DOUBLE_TAP_MS = 400
const TROUBLE = '#B3443C'

interface Props {
  testID?: string
  label: string
  hint?: string
  busy?: boolean
  /** For what costs nothing: it acts at once, and stands back. */
  quiet?: boolean
  disabled?: boolean
  note?: string
  trouble?: string
  /** Where it stands, if bars of others can be drawn at the same time. */
  place?: string
  /** Lets only those begin who may, such as who is signed in. */
  gate?: (go: () => void) => void
  /** Give the bar another `key` for another thing: what was begun for the last one is dropped. */
  onConfirm: () => void
}

/** Orders, books or asks, two seconds after the tap. As long as they run, it can be undone. */
export function ActionConfirm({testID = 'actionConfirm', note, trouble, ...bar}: Props) {
  const {atoms, name, palette} = useTheme()
  const bad = name === 'light' ? TROUBLE : palette.negative_600
  return (
    <View style={a.gap_sm}>
      {!!note && (
        <Text style={[a.leading_snug, {fontSize: 14}, atoms.text_contrast_medium]}>{note}</Text>
      )}
      {!!trouble && (
        <Text
          testID={`${testID}Trouble`}
          accessibilityLiveRegion="polite"
          style={[a.leading_snug, {fontSize: 14, color: bad}]}
        >
          {trouble}
        </Text>
      )}
      <Bar testID={testID} {...bar} />
    </View>
  )
}

/** By their places: where another one has taken a bar's, nobody has left. */
const bars = new Map<string, number>()
const countBar = (place: string, change: 1 | -1) => bars.set(place, (bars.get(place) ?? 0) + change)

/** Two seconds from the tap on, unless it is undone, or the bar goes. */
function useCount(place: string, onEnd: () => void) {
  const {reduceMotionEnabled} = useA11y()
  const [isCounting, setCounting] = useState(false)
  const run = useRef({timer: undefined as ReturnType<typeof setTimeout> | undefined, since: 0})
  const end = useRef(onEnd)
  useEffect(() => {
    end.current = onEnd
  })
  const finish = () => {
    clearTimeout(run.current.timer)
    run.current.timer = undefined
    setCounting(false)
    end.current()
  }
  // The timers of an app that isn't in front rest, and nobody can undo anything any more.
  const leave = useEffectEvent(finish)
  useEffect(() => {
    if (!isCounting) return
    const appState = onAppStateChange(state => {
      if (state !== 'active' && run.current.timer) leave()
    })
    return () => appState.remove()
  }, [isCounting])
  const {t} = useLingui()
  const [isSame] = useState(whileSamePerson)
  const drop = useEffectEvent(() => {
    const {timer} = run.current
    clearTimeout(timer)
    if (!timer) return
    // Whoever puts the phone away in that moment does get it.
    const words = t`Nothing has been ordered yet.`
    setTimeout(() => !bars.get(place) && isSame() && Toast.show(words, {type: 'info'}))
  })
  useEffect(() => {
    countBar(place, 1)
    return () => {
      countBar(place, -1)
      drop()
    }
  }, [place])
  const grown = useSharedValue(0)
  return {
    isCounting,
    grown,
    start() {
      if (run.current.timer) return
      setCounting(true)
      run.current.since = performance.now()
      grown.set(0)
      const linear = {duration: COUNT_MS, easing: Easing.linear}
      if (!reduceMotionEnabled) grown.set(withTiming(1, linear))
      run.current.timer = setTimeout(finish, COUNT_MS)
    },
    undo() {
      if (performance.now() - run.current.since < DOUBLE_TAP_MS) return
      clearTimeout(run.current.timer)
      run.current.timer = undefined
      cancelAnimation(grown)
      setCounting(false)
    },
  }
}

type BarProps = Omit<Props, 'note' | 'trouble'>

function Bar(props: BarProps) {
  const {place = 'sentence', testID, label, hint, busy} = props
  const {quiet, disabled, gate, onConfirm} = props
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {row} = useReading()
  const haptic = useHaptics()
  const {isCounting, grown, start, undo} = useCount(place, onConfirm)
  const growing = useAnimatedStyle(() => ({width: `${grown.get() * 100}%`}))
  const isOff = disabled || busy
  const ink = quiet ? atoms.text.color : '#FFFFFF'
  const press = () => {
    haptic(quiet ? 'Light' : 'Medium')
    const go = quiet ? onConfirm : start
    if (gate) gate(go)
    else go()
  }
  return (
    <View
      style={[
        styles.bar,
        row,
        quiet
          ? {borderWidth: 1.5, borderColor: atoms.border_contrast_high.borderColor}
          : styles.strong,
        disabled && !busy && {opacity: 0.4},
      ]}
    >
      <Pressable
        testID={testID}
        role="button"
        accessibilityLabel={label}
        accessibilityHint={hint}
        aria-busy={busy}
        disabled={isOff || isCounting}
        onPress={press}
        style={({pressed}) => [styles.words, pressed && {opacity: 0.85}]}
      >
        {busy ? (
          <Loader size="md" fill={ink} />
        ) : (
          <Text numberOfLines={2} style={[styles.label, a.flex_shrink, {color: ink}]}>
            {label}
          </Text>
        )}
      </Pressable>
      {isCounting && (
        <>
          <Pressable
            testID={`${testID}Undo`}
            role="button"
            accessibilityLabel={t`Undo`}
            onPress={undo}
            style={({pressed}) => [styles.undo, pressed && {opacity: 0.5}]}
          >
            <Text style={styles.undoWord}>{t`Undo`}</Text>
          </Pressable>
          <View style={[styles.track, row]}>
            <Animated.View style={[styles.growth, growing]} />
          </View>
        </>
      )}
    </View>
  )
}

const styles = StyleSheet.create({
  bar: {
    minHeight: 56,
    borderRadius: 28,
    overflow: 'hidden',
    alignItems: 'center',
  },
  strong: {backgroundColor: ACCENT_RAMP.primary_600},
  words: {
    flex: 1,
    minHeight: 53,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 24,
    paddingVertical: 8,
  },
  label: {fontSize: 17, lineHeight: 22, fontWeight: '600', textAlign: 'center'},
  undo: {alignItems: 'center', justifyContent: 'center', paddingHorizontal: 20, minHeight: 44},
  undoWord: {
    fontSize: 15,
    lineHeight: 20,
    color: '#FFFFFF',
    opacity: 0.85,
    textDecorationLine: 'underline',
  },
  track: {position: 'absolute', left: 0, right: 0, bottom: 0, height: 3, pointerEvents: 'none'},
  growth: {height: 3, backgroundColor: 'rgba(255,255,255,0.7)'},
})
