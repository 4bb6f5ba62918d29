/*
 * Places one picture of the row and joins three movements in a single transform: its way out of
 * the page, the sliding of the row, and the zoom and pan of the fingers. The box is laid out at
 * its final fitted size, and everything else is done by shared values on the UI thread, without a
 * new render. The thumbnail lies beneath the full picture and shows until that has loaded.
 */
import {Image} from 'expo-image'
import {StyleSheet} from 'react-native'
import Animated, {type SharedValue, useAnimatedStyle} from 'react-native-reanimated'
import {signOf} from '@/components/kit/along'
import {atoms as a} from '@/components/theme'
import type {LightboxImageSource} from '@/state/shell/lightbox'
import {fitted, interpolateTransform, type SafeArea, type Size} from './geometry'
import type {ImageTransform} from './transform'

interface Props {
  source: LightboxImageSource
  index: number
  isCurrent: boolean
  area: SafeArea
  row: SharedValue<number>
  rtl: boolean
  openProgress: SharedValue<number>
  transform: SharedValue<ImageTransform>
  /** The picture's own size, once it is known. */
  size: Size | undefined
  /**
   * Gets the size of the loaded file; the parent keeps it and hands it back as `size`.
   */
  onSize: (size: Size) => void
}

/**
 * Room between two pages: in an area 400 wide, the next picture lies 416 away.
 */
const GAP = 16
const round = {circle: 999, none: 0}

/** One picture: on its way out of the page, then whole, then as the fingers have it. */
export function ImageItem({
  source: {uri, thumbUri, thumbRect, type, alt},
  index,
  isCurrent,
  area,
  row,
  rtl,
  openProgress,
  transform,
  size,
  onSize,
}: Props) {
  // A picture of unknown size counts as square until it has loaded.
  const aspect = size ? size.width / size.height : 1
  const whole = fitted(aspect, area)
  // Without a place on the page or a known size there is no way to draw, so the picture fades in
  // where it is.
  const flies = isCurrent && !!thumbRect && !!size

  const place = useAnimatedStyle(() => {
    const progress = openProgress.get()
    // With the row at 1.25, picture 2 is 0.75 * 416 = 312 away, before the sign for the reading
    // direction.
    const away = (index - row.get()) * (area.width + GAP) * signOf(rtl)
    const opening = flies
      ? interpolateTransform(progress, thumbRect, area, aspect).move
      : {x: 0, y: 0, scale: 1}
    const fingers = isCurrent ? transform.get() : {x: 0, y: 0, scale: 1}
    // The last entries act on the picture first: the fingers' scale and way, then those of the
    // opening. Another order would let one scale stretch the wrong way.
    return {
      opacity: flies ? 1 : progress,
      transform: [
        {translateX: opening.x + away},
        {translateY: opening.y},
        {scale: opening.scale},
        {translateX: fingers.x},
        {translateY: fingers.y},
        {scale: fingers.scale},
      ],
    }
  })
  const frame = useAnimatedStyle(() => {
    if (!flies) return {transform: []}
    const {scaleX, scaleY} = interpolateTransform(openProgress.get(), thumbRect, area, aspect).frame
    return {transform: [{scaleX}, {scaleY}]}
  })
  // Undoes the frame's scale: when the frame is squeezed to 0.5, its content is stretched by 2, so
  // the picture is cropped and not distorted.
  const content = useAnimatedStyle(() => {
    if (!flies) return {transform: []}
    const {scaleX, scaleY} = interpolateTransform(
      openProgress.get(),
      thumbRect,
      area,
      aspect,
    ).content
    return {transform: [{scaleX}, {scaleY}]}
  })
  const borderRadius = type === 'circle-avi' ? round.circle : round.none
  return (
    <Animated.View
      style={[
        a.absolute,
        a.pointer_events_none,
        {
          left: area.x + (area.width - whole.width) / 2,
          top: area.y + (area.height - whole.height) / 2,
          ...whole,
        },
        place,
      ]}
    >
      <Animated.View style={[a.flex_1, a.overflow_hidden, {borderRadius}, frame]}>
        <Animated.View style={[a.flex_1, content]}>
          <Image
            accessibilityLabel={alt}
            accessibilityIgnoresInvertColors
            source={thumbUri}
            contentFit="cover"
            style={StyleSheet.absoluteFill}
          />
          <Image
            accessible={false}
            source={uri}
            // Its frame has its shape. Fingers enlarge it, and a phone keeps all pixels of one that fills.
            contentFit={size ? 'fill' : 'cover'}
            style={StyleSheet.absoluteFill}
            onLoad={({source}) => onSize({width: source.width, height: source.height})}
          />
        </Animated.View>
      </Animated.View>
    </Animated.View>
  )
}
