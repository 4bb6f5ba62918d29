/*
 * Draws a player's face, as a picture or as initials, and the pulsing ring of light round the face
 * that is to play. The two are separate, so a seat can show the light without a face. The light
 * keeps its opacity in a shared value and animates it without rendering again.
 */
import {useEffect} from 'react'
import {StyleSheet} from 'react-native'
import Animated, {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withSequence,
  withTiming,
} from 'react-native-reanimated'
import {InitialFace} from '@/components/people/InitialsFace/InitialFace'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {S, scap} from '@/lib/voz/look/look'
import {safePicture} from '@/lib/voz/people/picture'
import {FRAME} from '@/lib/voz/stage/measures'

const PULSE_MS = 900
const HALO = 3

interface FaceProps {
  name: string
  avatar?: string | null
  /** Picks the cloth of a face without a picture. */
  skin: number
  size: number
}

export function SeatFace({name, avatar, skin, size}: FaceProps) {
  // Whatever safePicture gives back as empty ends in the initials, so the raw avatar is never
  // drawn.
  const picture = safePicture(avatar)
  if (!picture) return <InitialFace name={name} skin={skin} size={size} />
  return <UserAvatar avatar={picture} size={size} noBorder />
}

/** The light round the face whose turn it is. */
export function ActivePulse({size, isActive}: {size: number; isActive: boolean}) {
  const pulse = useSharedValue(0)
  useEffect(() => {
    // The endless pulse is stopped first, then the light fades from wherever it stood. A seat that
    // was never active just stays at 0.
    if (!isActive) {
      cancelAnimation(pulse)
      pulse.set(withTiming(0, {duration: 250}))
      return
    }
    const leg = {duration: PULSE_MS, easing: Easing.inOut(Easing.quad)}
    // Each round begins where the first one did.
    pulse.set(0.45)
    // One round rises and falls in 1800 ms. It ends at 0.45, where the next begins, so it repeats
    // without a jump and needs no reversing.
    pulse.set(withRepeat(withSequence(withTiming(1, leg), withTiming(0.45, leg)), -1))
  }, [isActive, pulse])
  const style = useAnimatedStyle(() => ({opacity: pulse.get()}))
  // The same side as the seat's box, so at left 0 and top 0 the light surrounds the face evenly.
  const side = size + FRAME
  const frame = {width: side, height: side, borderRadius: scap(side)}
  return <Animated.View style={[styles.halo, frame, style]} />
}

const styles = StyleSheet.create({
  halo: {
    position: 'absolute',
    left: 0,
    top: 0,
    borderWidth: HALO,
    borderColor: S.goldBright,
    pointerEvents: 'none',
  },
})
