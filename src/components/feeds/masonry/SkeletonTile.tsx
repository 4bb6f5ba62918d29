import {StyleSheet, useWindowDimensions, View} from 'react-native'
import Animated, {type SharedValue, useAnimatedStyle} from 'react-native-reanimated'
import {useRow} from '@/components/kit/row'
import {pulseOpacity} from '@/components/placeholders/pulse'
import {atoms as a, useAlf, useTheme} from '@/components/theme'
import {VIDEO_POST_CARD as card} from '@/components/videos/video-card/measures'
import {gridGrounds} from './grounds'
import {type SkeletonSpec, skeletonHeight} from './layout'

interface TileProps {
  tile: SkeletonSpec
  width: number
  pulse: SharedValue<number>
}

/** A card as it will be: its picture, its words, whose they are and the likes. */
export function SkeletonTile({tile, width, pulse}: TileProps) {
  const theme = useTheme()
  const row = useRow()
  // A spec has one or two lines, and aside tells whether a short bar for the likes ends the lower
  // row.
  const {order, aspectRatio, lines, aside} = tile
  const {fontScale} = useWindowDimensions()
  const {scaleMultiplier: textScale} = useAlf().fonts
  // The pulse is read inside the animated style, so a beat changes the opacity without rendering
  // the tile again.
  const beat = useAnimatedStyle(() => ({opacity: pulseOpacity(pulse.get(), order)}))
  const bar = [a.rounded_full, theme.atoms.bg_contrast_50, styles.bar]
  // The picture's height follows from width and aspectRatio: 175 wide at 1.25 is 140 high. The
  // words get what is left of the tile's height.
  return (
    <Animated.View
      style={[
        a.overflow_hidden,
        gridGrounds(theme).card,
        {width, height: skeletonHeight(tile, width, {fontScale, textScale})},
        beat,
      ]}
    >
      <View style={[theme.atoms.bg_contrast_50, {width, aspectRatio}]} />
      <View style={[a.flex_1, styles.words]}>
        <View style={{height: lines * card.titleLineHeight * fontScale}}>
          {Array.from({length: lines}, (_, line) => (
            <View key={line} style={[row, a.flex_1, a.align_center]}>
              <View style={[bar, {width: line ? '60%' : '92%'}]} />
            </View>
          ))}
        </View>
        <View style={[row, a.flex_1, a.align_center, a.gap_xs]}>
          <View style={[a.rounded_full, theme.atoms.bg_contrast_50, styles.face]} />
          <View style={[bar, {width: '40%'}]} />
          <View style={a.flex_1} />
          {aside && <View style={[bar, {width: 20}]} />}
        </View>
      </View>
    </Animated.View>
  )
}

/**
 * Taken from the real card's measures, so that the bars keep to its paddings when those change.
 */
const styles = StyleSheet.create({
  words: {
    paddingTop: card.textPaddingTop,
    paddingBottom: card.textPaddingBottom,
    paddingHorizontal: card.textPaddingX,
    gap: card.textGap,
  },
  bar: {height: 9},
  face: {width: card.avatarSize, height: card.avatarSize},
})
