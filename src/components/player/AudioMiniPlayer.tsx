/*
 * Shows a track as a row on a rounded card, and pressing the row expands the player. The outer
 * component decides whether anything is drawn, the inner one draws whatever track it is given.
 */
import {StyleSheet, View} from 'react-native'
import {useTheme} from '@/components/theme'
import {useAudioPlayer} from '@/state/player/AudioPlayerProvider'
import type {AudioTrack} from '@/state/player/track'
import {useSpineBarEnabled} from '@/state/shell/spine/spine-bar'
import {PlayerRow} from './PlayerRow'

/** Stands in for the spine's player where there is no spine. No edition is without one today. */
export function AudioMiniPlayer() {
  const track = useAudioPlayer(player => player.track)
  const hasSpine = useSpineBarEnabled()
  // Gives null without a track and false beside a spine, and React draws nothing for either.
  return track && !hasSpine && <MiniPlayer track={track} />
}

export function MiniPlayer({track}: {track: AudioTrack}) {
  const {atoms} = useTheme()
  const expand = useAudioPlayer(player => player.expand)
  return (
    <View style={[styles.card, atoms.bg_contrast_25]}>
      <PlayerRow track={track} onOpen={expand} />
    </View>
  )
}

const styles = StyleSheet.create({card: {borderRadius: 18, borderCurve: 'continuous'}})
