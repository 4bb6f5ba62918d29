import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, View} from 'react-native'
import {MusicNote_Stroke2_Corner0_Rounded as Note} from '@/components/icons/MusicNote'
import {Pause_Filled_Corner0_Rounded as Pause} from '@/components/icons/Pause'
import {Play_Filled_Corner0_Rounded as Play} from '@/components/icons/Play'
import {PlainLoader} from '@/components/Loader/Loader'
import {FadingImage} from '@/components/media/FadingImage'
import {atoms as a, useTheme} from '@/components/theme'
import {soundAddress} from '@/lib/player/sound-address'
import type {SoundRecord} from '@/lib/sounds/api/sounds'
import {toggleSoundPreview, useSoundPreview} from '@/state/sounds/preview'

interface Props {
  sound: SoundRecord | null | undefined
  picture: string | undefined
  size: number
  /** Else it plays over and over. */
  playsOnce?: boolean
}

/** The picture of a sound. A press plays it, another one stops it. */
export function SoundArt({sound, picture, size, playsOnce = false}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const phase = useSoundPreview(sound?.id)
  const address = soundAddress(sound)
  const isOn = phase === 'loading' || phase === 'playing'
  const Mark = isOn ? Pause : Play
  const disc = Math.round(size / 2.4)
  const place = {width: size, height: size, borderRadius: size > 60 ? 14 : 10}
  return (
    <Pressable
      role="button"
      accessibilityLabel={isOn ? t`Stop the sound` : t`Listen to the sound`}
      disabled={!address}
      onPress={() => sound && address && void toggleSoundPreview(sound.id, address, !playsOnce)}
      style={({pressed}) => [
        a.align_center,
        a.justify_center,
        a.overflow_hidden,
        atoms.bg_contrast_50,
        place,
        pressed && {opacity: 0.7},
      ]}
    >
      <Note size="lg" fill={atoms.text_contrast_low.color} />
      {picture !== undefined && <FadingImage source={picture} style={StyleSheet.absoluteFill} />}
      {address !== undefined && (
        <View style={[StyleSheet.absoluteFill, a.align_center, a.justify_center]}>
          <View
            style={[
              a.align_center,
              a.justify_center,
              a.rounded_full,
              styles.disc,
              {width: disc, height: disc},
            ]}
          >
            {phase === 'loading' ? (
              <PlainLoader size={disc / 2} fill="#FFFFFF" />
            ) : (
              <Mark size={disc / 2} fill="#FFFFFF" />
            )}
          </View>
        </View>
      )}
    </Pressable>
  )
}

const styles = StyleSheet.create({disc: {backgroundColor: 'rgba(0,0,0,0.45)'}})
