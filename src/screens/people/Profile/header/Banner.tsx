/*
 * Draws a profile's banner in a frame of fixed ratio, whose tint holds the place while there is no
 * picture to show. A press hands the picture and the frame's ref to the opener from the props.
 */
import {useLingui} from '@lingui/react/macro'
import {Image} from 'expo-image'
import {useRef} from 'react'
import {type HostInstance, Pressable, StyleSheet, View} from 'react-native'
import type {ModerationUI} from '@/atproto/moderation/decision'
import {atoms as a, useTheme} from '@/components/theme'
import type {OpenImage} from './useOpenImage'

/** Width to height. */
export const BANNER_RATIO = 3

interface Props {
  banner?: string
  moderation: ModerationUI
  open: OpenImage
}

/** The wide picture over a profile; pressed, it fills the screen. */
export function Banner({banner, moderation, open}: Props) {
  const {t} = useLingui()
  const {palette} = useTheme()
  // Sits on the outer view, which has collapsable off so that Android keeps a native view behind
  // the ref.
  const frame = useRef<HostInstance>(null)
  // A blurred banner is dropped, not veiled: with neither image nor button rendered, there is
  // nothing to press.
  const shown = moderation.blur ? undefined : banner
  return (
    <View
      ref={frame}
      collapsable={false}
      style={[a.w_full, {aspectRatio: BANNER_RATIO, backgroundColor: palette.primary_50}]}
    >
      {shown && (
        <Pressable
          testID="profileHeaderBanner"
          accessibilityRole="button"
          accessibilityLabel={t`Banner`}
          accessibilityHint={t`Opens the picture`}
          onPress={() => void open(shown, frame, 'image')}
          style={StyleSheet.absoluteFill}
        >
          <Image
            accessibilityIgnoresInvertColors
            source={shown}
            transition={150}
            style={StyleSheet.absoluteFill}
          />
        </Pressable>
      )}
    </View>
  )
}
