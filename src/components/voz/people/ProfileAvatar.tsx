import {useLingui} from '@lingui/react/macro'
import {useEffect, useRef} from 'react'
import {type Insets, StyleSheet, View} from 'react-native'
import {GlassCircle} from '@/components/glass/buttons'
import {Person_Stroke2_Corner0_Rounded as Person} from '@/components/icons/Person'
import {S, scap} from '@/lib/voz/look/look'
import {CORNER_SIZE} from '@/lib/voz/screen/layout'
import type {SigPerson} from '@/lib/voz/table/record'
import {useHaptics} from '@/state/preferences/useHaptics'
import {openSigProfile} from '@/state/voz/profile-target'
import {PersonFace} from './PersonFace'

/** Between the button's edge and the face. */
const AVATAR_INSET = 4
const AVATAR_RING = 1.5

export const avatarFaceSize = (size: number) => size - 2 * AVATAR_INSET

interface FaceProps {
  face: SigPerson | null
  /** Of the button around it. */
  size?: number
  ring?: string
}

/** One's own face in a round button, or the sign of a person. */
export function ProfileFace({face, size = CORNER_SIZE, ring = S.gold}: FaceProps) {
  if (!face) {
    return (
      <View style={styles.still}>
        <Person size="md" fill={S.text} />
      </View>
    )
  }
  const side = avatarFaceSize(size)
  const rim = {borderRadius: scap(side), borderWidth: AVATAR_RING, borderColor: ring}
  return (
    <View style={[styles.still, {width: side, height: side}]}>
      <PersonFace {...face} size={side} noBorder />
      <View style={[StyleSheet.absoluteFill, rim]} />
    </View>
  )
}

interface ButtonProps extends FaceProps {
  /** What the player's sheet can lead on to. */
  lesson?: () => void
  friends?: () => void
  hitSlop?: number | Insets
}

/** Opens the player's own profile. */
export function ProfileAvatarButton({lesson, friends, hitSlop, ...look}: ButtonProps) {
  const {t} = useLingui()
  const haptics = useHaptics()
  // The sheet can stay open while the page behind it changes.
  const latest = useRef({lesson, friends})
  useEffect(() => {
    latest.current = {lesson, friends}
  }, [lesson, friends])
  return (
    <GlassCircle
      testID="sigMyProfile"
      size={look.size ?? CORNER_SIZE}
      hitSlop={hitSlop}
      label={t`Your profile`}
      hint={t`Your matches, your friends and the settings`}
      onPress={() => {
        haptics('Light')
        openSigProfile({
          kind: 'me',
          ...(lesson && {lesson: () => latest.current.lesson?.()}),
          ...(friends && {friends: () => latest.current.friends?.()}),
        })
      }}
    >
      <ProfileFace {...look} />
    </GlassCircle>
  )
}

const styles = StyleSheet.create({still: {pointerEvents: 'none'}})
