/*
 * Draws the player as a page within an island: a ground that fades in, a cover that flies in from
 * its row, and the names and controls beneath it. The caller owns the shared values that drive it,
 * two for the progress of the movement and two for the place of the row. The flight's functions
 * turn them into positions, and animated styles apply these without a React render for each frame.
 * Changes of the theme, the window or the track come through an ordinary render.
 */
import {useLingui} from '@lingui/react/macro'
import {StyleSheet, useWindowDimensions, View} from 'react-native'
import Animated, {interpolate, type SharedValue, useAnimatedStyle} from 'react-native-reanimated'
import {OpenQuote_Stroke2_Corner0_Rounded as Quote} from '@/components/icons/OpenQuote'
import {Stop} from '@/components/icons/Stop'
import {ISLAND_SIDE} from '@/components/island/measures'
import {BackCircle} from '@/components/island/StageHead'
import {circleTint} from '@/components/island/tint'
import {useReading} from '@/components/kit/reading'
import {SPINE_PRIMARY} from '@/components/kit/tokens'
import {SHEET_INKS} from '@/components/MirvakSheet/ink'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {useAudioPlayer} from '@/state/player/AudioPlayerProvider'
import type {AudioTrack} from '@/state/player/track'
import {useSpeed} from '@/state/player/useSpeed'
import {MoreButton} from './buttons'
import {Cover} from './Cover'
import {coverFlight, coverOnStage, fullCoverSize} from './flight'
import {Timeline} from './Timeline'
import {Transport} from './Transport'

interface Props {
  track: AudioTrack
  /** How far the island fills the screen. */
  full: SharedValue<number>
  /** How far the cover has come from its row. */
  enter: SharedValue<number>
  /** Where that row stands, and how far its list is scrolled. */
  rowY: SharedValue<number>
  hubScroll: SharedValue<number>
  onBack: () => void
  onWords: () => void
}

/** What it needs of a resting island. */
export const PLAYER_STAGE_H = 440
/** Between the cover and the words below it. */
const GAP = 14

/** The player as a page of an island: the cover flies here from its row. */
export function PlayerStage({track, full, enter, rowY, hubScroll, onBack, onWords}: Props) {
  const {atoms, name} = useTheme()
  // The page needs a ground of its own, since it fades in over whatever the island showed before.
  const backgroundColor = SHEET_INKS[name].plain.ground
  const {rtl, atStart} = useReading()
  const {width: screenWidth, height} = useWindowDimensions()
  // The cover is laid out once at this size and only moved and scaled in flight. Changing its
  // width instead would cost a layout for each frame.
  const fullSize = fullCoverSize(height)
  const isPlaying = useAudioPlayer(player => player.isPlaying)

  const cover = useAnimatedStyle(() => {
    // Runs from 0 for a resting island to 1 for one that fills the screen. The value below does
    // the same for the cover, from its row to the stage.
    const grown = full.get()
    const come = enter.get()
    const {translateX, translateY, scale} = coverFlight({
      full: grown,
      enter: come,
      rowY: rowY.get(),
      hubScroll: hubScroll.get(),
      screenWidth,
      fullSize,
      rtl,
    })
    // The shift by ISLAND_SIDE grows with the island: half grown, half of it is taken off. Past
    // that half the cover fades with enter, so at 0.3 its opacity is 0.3; before it, the cover is
    // opaque all the way.
    return {
      // The island's content keeps its place on the screen while the island's side moves.
      transform: [{translateX: translateX - ISLAND_SIDE * grown}, {translateY}, {scale}],
      // An island that fills the screen has no row for it.
      opacity: grown > 0.5 ? come : 1,
    }
  })
  // The names and controls hang from the cover's place on the stage, not from its place in flight,
  // so they don't travel with it. They stay hidden until enter reaches 0.4 and are half visible at
  // 0.7; the clamp holds them at 0 and 1 outside that range.
  const below = useAnimatedStyle(() => {
    const {size, top} = coverOnStage(full.get(), fullSize)
    return {
      opacity: interpolate(enter.get(), [0.4, 1], [0, 1], 'clamp'),
      transform: [{translateY: top + size + GAP}],
    }
  })
  // Faster than the words: opaque by 0.5, when they have reached only a sixth. So they don't show
  // up over the list behind. The back button shares this fade.
  const ground = useAnimatedStyle(() => ({
    opacity: interpolate(enter.get(), [0, 0.5], [0, 1], 'clamp'),
  }))
  // Later children lie on top, so the ground has to come first and the back button last, where the
  // cover can't take its touches.
  return (
    <View testID="playerStage" style={StyleSheet.absoluteFill}>
      <Animated.View style={[StyleSheet.absoluteFill, {backgroundColor}, ground]} />
      <Animated.View style={[styles.cover, cover]}>
        <Cover track={track} size={fullSize} radius={28} playing={isPlaying} waveScale={3.4} />
      </Animated.View>
      <Animated.View style={[styles.below, below]}>
        <View>
          <Text emoji numberOfLines={1} style={[a.text_xl, a.font_bold, a.text_center]}>
            {track.title}
          </Text>
          <Text
            emoji
            numberOfLines={1}
            style={[a.text_sm, a.text_center, atoms.text_contrast_medium]}
          >
            {track.author}
          </Text>
        </View>
        <Controls onWords={onWords} />
      </Animated.View>
      <Animated.View style={[styles.back, atStart(12), ground]}>
        <BackCircle onBack={onBack} />
      </Animated.View>
    </View>
  )
}

function Controls({onWords}: {onWords: () => void}) {
  const {t} = useLingui()
  const theme = useTheme()
  const {row} = useReading()
  const close = useAudioPlayer(player => player.close)
  // The speed is a finished label, not a number. The comparison below depends on its exact
  // spelling, with a multiplication sign and not the letter x.
  const {speed, faster} = useSpeed()
  const {text, text_contrast_medium} = theme.atoms
  // A fragment, so that the three parts are direct children of the block around them and get its
  // gap of 8.
  return (
    <>
      <Timeline ink={SPINE_PRIMARY} rail={circleTint(theme)} quiet={text_contrast_medium.color} />
      <Transport />
      <View style={[row, a.justify_center, a.gap_sm]}>
        <MoreButton label={t`Speed: ${speed}`} active={speed !== '1×'} onPress={faster}>
          <Text style={[a.text_sm, a.font_bold, a.tabular]}>{speed}</Text>
        </MoreButton>
        <MoreButton testID="playerStageWords" label={t`Show the words`} onPress={onWords}>
          <Quote width={18} fill={text.color} />
        </MoreButton>
        <MoreButton label={t`Stop listening`} onPress={close}>
          <Stop width={18} fill={text.color} />
        </MoreButton>
      </View>
    </>
  )
}

/**
 * The cover starts from the top left corner, and the flight's translation is added to that.
 */
const styles = StyleSheet.create({
  cover: {position: 'absolute', top: 0, left: 0},
  below: {position: 'absolute', top: 0, left: 0, right: 0, paddingHorizontal: 20, gap: 8},
  back: {position: 'absolute', top: 12},
})
