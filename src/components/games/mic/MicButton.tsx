/*
 * A round switch for the player's microphone at a game table. The voice object passed in holds the
 * state; the button keeps only two animation values, one for being on and one for being pressed. A
 * press toggles the microphone, or opens the phone's settings when its use was denied, and a
 * failed toggle ends in a toast.
 */
import {useLingui} from '@lingui/react/macro'
import {useEffect} from 'react'
import {ActivityIndicator, Pressable, StyleSheet, View} from 'react-native'
import Animated, {
  interpolateColor,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated'
import {Mic_Stroke2_Corner0_Rounded as Mic} from '@/components/icons/Mic'
import {MicSlash_Stroke2_Corner0_Rounded as MicSlash} from '@/components/icons/MicSlash'
import * as Toast from '@/components/Toast'
import {S, scap} from '@/lib/voz/look/look'
import {openAppSettings} from '@/platform/app-settings'
import type {TableVoice} from '@/state/games/voice/voice'

/**
 * GLASS and RIM are the look while off, LIT with S.good the look while on. The two REFUSED colours
 * replace both as long as the phone denies the microphone.
 */
const GLASS = 'rgba(20, 16, 12, 0.72)'
const RIM = 'rgba(255, 255, 255, 0.18)'
const LIT = 'rgba(24, 74, 44, 0.88)'
const REFUSED = 'rgb(255, 184, 77)'
const REFUSED_GLASS = 'rgba(84, 52, 10, 0.88)'
const WHITE = 'rgb(255, 255, 255)'
const DARK = '#000000'

interface Props {
  voice: Pick<TableVoice, 'on' | 'busy' | 'toggle' | 'micDenied'>
  size?: number
  /** Hears that it was turned on or off. */
  onToggled?: (on: boolean) => void
}

/** Lets the people at a table hear the player, and stops it. */
export function MicButton({voice, size = 44, onToggled}: Props) {
  const {t} = useLingui()
  const {on, busy, toggle, micDenied} = voice
  // Starts at the present state, so a button that appears already on does not fade in from off.
  const lit = useSharedValue(on ? 1 : 0)
  const pressed = useSharedValue(0)
  useEffect(() => {
    lit.set(withTiming(on ? 1 : 0, {duration: 180}))
  }, [on, lit])
  // Turning on or off fades over 180 ms, while a denial changes the colours at once, since it is
  // no animated value. A full press shrinks the button to 0.93.
  const look = useAnimatedStyle(() => ({
    backgroundColor: micDenied ? REFUSED_GLASS : interpolateColor(lit.get(), [0, 1], [GLASS, LIT]),
    borderColor: micDenied ? REFUSED : interpolateColor(lit.get(), [0, 1], [RIM, S.good]),
    transform: [{scale: 1 - 0.07 * pressed.get()}],
  }))
  // The order of the checks matters: a press while busy does nothing, even after a denial, and a
  // denied microphone leads to the settings without a call to toggle.
  const press = async () => {
    if (busy) return
    // The phone asks once. After that only its settings let the app listen.
    if (micDenied) return void openAppSettings()
    // The value of on is the one from the render that was pressed, and waiting does not change it.
    // So !on is the new state once toggle reports success, and onToggled hears nothing after a
    // failure.
    if (await toggle()) onToggled?.(!on)
    else Toast.show(t`The microphone did not turn on`, {type: 'error'})
  }
  const Icon = on ? Mic : MicSlash
  return (
    <Pressable
      testID="tableMic"
      role="switch"
      accessibilityLabel={t`Microphone`}
      accessibilityHint={
        micDenied
          ? t`The phone doesn’t let the app use the microphone: opens its settings`
          : undefined
      }
      aria-checked={on}
      aria-busy={busy}
      hitSlop={4}
      onPressIn={() => pressed.set(withTiming(1, {duration: 90}))}
      onPressOut={() => pressed.set(withTiming(0, {duration: 140}))}
      onPress={() => void press()}
    >
      <Animated.View
        style={[styles.circle, {width: size, height: size, borderRadius: scap(size)}, look]}
      >
        {busy ? <ActivityIndicator color={WHITE} /> : <Icon size="md" style={{color: WHITE}} />}
        {micDenied && (
          <View style={styles.badge}>
            <View style={styles.dot} />
          </View>
        )}
      </Animated.View>
    </Pressable>
  )
}

const styles = StyleSheet.create({
  circle: {
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 2,
    shadowColor: DARK,
    shadowOpacity: 0.4,
    shadowRadius: 8,
    shadowOffset: {width: 0, height: 4},
    elevation: 6,
  },
  badge: {
    position: 'absolute',
    right: -2,
    top: -2,
    width: 16,
    height: 16,
    borderRadius: 8,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: GLASS,
  },
  dot: {width: 8, height: 8, borderRadius: 4, backgroundColor: REFUSED},
})
