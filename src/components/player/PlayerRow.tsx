/*
 * Lays out a track as one row: cover and names that open the player when pressed, then the buttons
 * to skip back and to play, with the progress line across the bottom. What it shows of the
 * playback comes from the player's store, and presses go out through the player's orders. A caller
 * that lets the cover fly elsewhere passes a shared value, and the row hides its own cover by it.
 */
import {useLingui} from '@lingui/react/macro'
import {Pressable, StyleSheet, View} from 'react-native'
import Animated, {makeMutable, type SharedValue, useAnimatedStyle} from 'react-native-reanimated'
import {useIslandPress} from '@/components/island/press'
import {circleTint} from '@/components/island/tint'
import {useReading} from '@/components/kit/reading'
import {SPINE_PRIMARY} from '@/components/kit/tokens'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {SKIP_SECONDS} from '@/lib/player/limits'
import {useAudioPlayer} from '@/state/player/AudioPlayerProvider'
import type {AudioTrack} from '@/state/player/track'
import {usePlayerOrders} from '@/state/player/usePlayerOrders'
import {PlayButton, SkipButton} from './buttons'
import {Cover} from './Cover'
import {COVER} from './flight'
import {ProgressLine} from './ProgressLine'

interface Props {
  track: AudioTrack
  onOpen: () => void
  /** How far its cover has left for the stage. */
  away?: SharedValue<number>
}

/**
 * The measures come from the flight's module, so that the row's cover and the flight work from the
 * same numbers. The row's height is derived from them too, and a separate number here could let
 * the two drift apart.
 */
const {x, y, size} = COVER.row
const PLAYER_ROW_H = size + 2 * y
const GAP = 12
/**
 * Stands in for a missing away value and stays 0, so the cover stays visible. It is made once for
 * all rows, with makeMutable because a hook can't run outside a component. Writing to it would
 * affect each row that relies on it.
 */
const THERE = makeMutable(0)

/** What one listens to, in one line of a list. */
export function PlayerRow({track, onOpen, away = THERE}: Props) {
  const {t} = useLingui()
  const theme = useTheme()
  const reading = useReading()
  const press = useIslandPress()
  const {toggle, skip} = usePlayerOrders()
  const isPlaying = useAudioPlayer(player => player.isPlaying)
  // Loading counts as playing for the button below, but not for the wave on the cover.
  const isLoading = useAudioPlayer(player => player.isLoading)
  // An error is held back while the voice plays. Otherwise it takes the author's place, in a live
  // region so that a screen reader announces it.
  const error = useAudioPlayer(player => (player.isPlaying ? null : player.error))
  // It stays until the one that flies can be seen.
  const cover = useAnimatedStyle(() => ({opacity: away.get() < 0.2 ? 1 : 0}))
  const {title, author} = track
  return (
    <View testID="playerRow" style={[reading.row, styles.row]}>
      <Pressable
        testID="playerRowOpen"
        accessibilityRole="button"
        accessibilityLabel={reading.listed([title, author])}
        accessibilityHint={t`Opens the player`}
        {...press(onOpen)}
        style={({pressed}) => [a.flex_1, reading.row, styles.open, pressed && {opacity: 0.6}]}
      >
        <Animated.View style={cover}>
          <Cover track={track} size={size} radius={10} playing={isPlaying} />
        </Animated.View>
        <View style={[a.flex_1, a.gap_2xs]}>
          <Text emoji numberOfLines={1} style={styles.title}>
            {title}
          </Text>
          <Text
            emoji={!error}
            numberOfLines={1}
            accessibilityLiveRegion="polite"
            style={[styles.author, theme.atoms.text_contrast_medium]}
          >
            {error ?? author}
          </Text>
        </View>
      </Pressable>
      <SkipButton direction={-1} size={24} onPress={() => skip(-SKIP_SECONDS)} />
      <PlayButton size={38} playing={isPlaying || isLoading} onPress={toggle} />
      <View style={[styles.line, reading.atStart(x + size + GAP), reading.atEnd(14)]}>
        <ProgressLine ink={SPINE_PRIMARY} rail={circleTint(theme)} height={2} touch={14} />
      </View>
    </View>
  )
}

/**
 * The progress line's touch box is 14 high with a line of 2 in its middle, which leaves 6 below
 * the line. At a bottom of -5 the line itself is seen 1 to 3 above the row's lower edge, while the
 * box reaches past it.
 */
const styles = StyleSheet.create({
  row: {height: PLAYER_ROW_H, alignItems: 'center', gap: 4, paddingHorizontal: x},
  open: {height: PLAYER_ROW_H, alignItems: 'center', gap: GAP},
  title: {fontSize: 15, lineHeight: 19, fontWeight: '600', letterSpacing: -0.2},
  author: {fontSize: 14, lineHeight: 18.5},
  line: {position: 'absolute', bottom: -5},
})
