/*
 * Draws a track as a square: its artwork where loadableUrl yields an address, otherwise a gradient
 * with the wave on it. The gradient is chosen by the document's slug, so tracks of one document
 * share their colours.
 */
import {Image} from 'expo-image'
import {LinearGradient} from 'expo-linear-gradient'
import {View} from 'react-native'
import {SpineWave} from '@/components/spine/SpineWave'
import {atoms as a} from '@/components/theme'
import {coverGradientForSlug} from '@/lib/library/look'
import {loadableUrl} from '@/lib/links/urls'
import type {AudioTrack} from '@/state/player/track'

interface Props {
  track: AudioTrack
  size: number
  radius: number
  playing: boolean
  /**
   * The wave is not told the cover's size, so a larger cover has to pass a larger scale. Like
   * playing, it has no effect on a picture.
   */
  waveScale?: number
}

/** What a track looks like: its picture, or the colours of its document with its voice on them. */
export function Cover({track, size, radius, playing, waveScale = 1}: Props) {
  const square = {width: size, height: size, borderRadius: radius}
  const picture = loadableUrl(track.artworkUrl)
  if (picture) return <Image accessibilityIgnoresInvertColors source={picture} style={square} />
  return (
    <LinearGradient
      colors={coverGradientForSlug(track.documentSlug)}
      start={{x: 0, y: 0}}
      end={{x: 1, y: 1}}
      style={[a.align_center, a.justify_center, square]}
    >
      <View style={{transform: [{scale: waveScale}]}}>
        <SpineWave playing={playing} color="#FFFFFF" />
      </View>
    </LinearGradient>
  )
}
