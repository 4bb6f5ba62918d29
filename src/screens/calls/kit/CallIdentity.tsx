/*
 * Shows whom a call is with: a ringed avatar, the name, a status that the parent supplies and a
 * note on encryption. While it rings, Halo is drawn before the avatar and so lies beneath it,
 * moved by one shared breath value. The space around the face has a fixed size, so the name below
 * stays where it is as the halo comes and goes. Halo is placed absolutely and sets no offsets, so
 * whoever uses it has to centre it.
 */
import {Trans} from '@lingui/react/macro'
import {type ReactNode, useEffect} from 'react'
import {StyleSheet, View} from 'react-native'
import Animated, {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated'
import {Lock_Stroke2_Corner2_Rounded as Lock} from '@/components/icons/Lock'
import {useRow} from '@/components/kit/row'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {useA11y} from '@/state/device/a11y'
import {CALL, CALL_TEXT} from './look'

interface Props {
  name: string
  avatar?: string
  status: ReactNode
  ringing?: boolean
  /**
   * Defaults to true, so a caller has to pass false to leave the note out.
   */
  encrypted?: boolean
}

/** Who it is, and how the call stands. */
export const CallIdentity = ({name, avatar, status, ringing = false, encrypted = true}: Props) => (
  <View style={[a.align_center, a.px_2xl]}>
    <View style={[a.align_center, a.justify_center, styles.place]}>
      {ringing && <Halo />}
      <View style={styles.ring}>
        <UserAvatar noBorder type="user" size={CALL.AVATAR} avatar={avatar} name={name} />
      </View>
    </View>
    <Text
      emoji
      accessibilityRole="header"
      numberOfLines={2}
      maxFontSizeMultiplier={1.3}
      style={[a.font_bold, a.text_center, styles.name]}
    >
      {name}
    </Text>
    <View style={[a.align_center, a.gap_sm, a.pt_xs]}>
      {status}
      {encrypted && <EncryptedNote />}
    </View>
  </View>
)

/**
 * This is the time for one direction. The repeat also runs backwards, so a whole breath takes 3.4
 * seconds.
 */
const BREATH = {duration: 1700, easing: Easing.inOut(Easing.sin)}

/** Two rings that breathe around a face while it rings; one that stands still for whom motion troubles. */
export function Halo() {
  const {reduceMotionEnabled} = useA11y()
  const breath = useSharedValue(0)
  // Repeats without end (-1) and turns round after each run (true), so the value goes from 0 to 1
  // and back without a jump. Such an animation doesn't finish by itself, so it is cancelled on
  // unmount and when reduced motion is switched on.
  useEffect(() => {
    if (reduceMotionEnabled) return
    breath.set(withRepeat(withTiming(1, BREATH), -1, true))
    return () => cancelAnimation(breath)
  }, [breath, reduceMotionEnabled])
  // Fades as it grows: opacity 0.32 at scale 1.04 when breath is 0, and 0.18 at 1.16 when it is 1.
  const inner = useAnimatedStyle(() => ({
    opacity: 0.32 - 0.14 * breath.get(),
    transform: [{scale: 1.04 + 0.12 * breath.get()}],
  }))
  // Goes from opacity 0.16 at scale 1.18 to 0.04 at 1.48, so it stays wider than the inner ring at
  // every moment.
  const outer = useAnimatedStyle(() => ({
    opacity: 0.16 - 0.12 * breath.get(),
    transform: [{scale: 1.18 + 0.3 * breath.get()}],
  }))
  // Has to stand below all the hooks: the setting can change while the halo is mounted, and the
  // order of hooks must not change with it.
  if (reduceMotionEnabled) return <View testID="callHalo" style={[styles.halo, styles.still]} />
  return (
    <>
      <Animated.View testID="callHalo" style={[styles.halo, outer]} />
      <Animated.View testID="callHalo" style={[styles.halo, inner]} />
    </>
  )
}

export const EncryptedNote = () => (
  <View style={[useRow(), a.align_center, {gap: 5}]}>
    <Lock width={12} height={12} fill={CALL.quiet} />
    <Text maxFontSizeMultiplier={1.4} style={[a.text_xs, CALL_TEXT.shadow, {color: CALL.quiet}]}>
      <Trans>Encrypted from phone to phone</Trans>
    </Text>
  </View>
)

/** A face with its ring. */
export const RINGED = CALL.AVATAR + 12

/**
 * RINGED is 112 + 12 = 124. The border takes 2 on each side, which leaves a gap of 4 around the
 * face. The halo has the same size, so it shows only because it is scaled above 1.
 */
const styles = StyleSheet.create({
  place: {width: RINGED, height: RINGED, marginBottom: 20},
  ring: {
    width: RINGED,
    height: RINGED,
    borderRadius: RINGED / 2,
    borderWidth: 2,
    borderColor: CALL.ring,
    alignItems: 'center',
    justifyContent: 'center',
  },
  halo: {
    position: 'absolute',
    width: RINGED,
    height: RINGED,
    borderRadius: RINGED / 2,
    backgroundColor: CALL.white,
    pointerEvents: 'none',
  },
  still: {backgroundColor: CALL.halo, transform: [{scale: 1.12}]},
  name: {fontSize: 28, lineHeight: 34, color: CALL.white, ...CALL_TEXT.shadow},
})
