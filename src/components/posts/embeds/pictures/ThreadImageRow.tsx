/*
 * Shows the pictures of a post as pages of a pager, in a black box shaped by the first picture.
 * The pager's drag progress feeds the dots, so they change along with the drag, and a press on a
 * page opens the pictures at that index. The first page also works with the landing context: it
 * reports its view to the flight and stays unseen while the arriving picture is in the air.
 */
import {useLingui} from '@lingui/react/macro'
import {Image} from 'expo-image'
import {type RefObject, Suspense, useEffect} from 'react'
import {
  type HostInstance,
  Pressable,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native'
import Animated, {type SharedValue, useAnimatedStyle} from 'react-native-reanimated'
import type {ImageView} from '@/atproto/lexicon/embed'
import {useReading} from '@/components/kit/reading'
import {late} from '@/components/late'
import {useLightboxPost} from '@/components/media/lightbox-post'
import {Pager, usePagerDrag} from '@/components/Pager/Pager'
import {atoms as a} from '@/components/theme'
import {rememberAspect} from '@/lib/media/aspects'
import type {ViewHandle} from '@/state/posts/handoffs/photo-flight'
import {aspectOf} from './aspect'
import {PictureBadges} from './PictureBadges'
import {usePhotoLanding} from './photo-landing'
import {useOpenPictures} from './useOpenPictures'

/**
 * Comes through a dynamic import. The Suspense around it in Page keeps the wait to the tags, so
 * the picture itself does not suspend with them.
 */
const ProductTagOverlay = late(
  () => import('@/components/shop/commerce-tiles/ProductTagOverlay'),
  'ProductTagOverlay',
)

interface Props {
  images: ImageView[]
  style?: StyleProp<ViewStyle>
}

/**
 * The least width by height of the row: a picture of 200 by 1000 has 0.2 and gets a box of 0.25,
 * four times as tall as wide.
 */
const NARROWEST = 0.25
const UNKNOWN = 4 / 3

/** The pictures of a thread's main post, one beside the other, as tall as the first. */
export function ThreadImageRow({images, style}: Props) {
  const reading = useReading()
  const {frames, open} = useOpenPictures(images)
  const drag = usePagerDrag()
  // Only the first picture sets the shape; the others are fitted inside it with black around them.
  // Where its shape is not known, 4 / 3 stands in. The list must not be empty, since aspectOf
  // takes its argument apart.
  const aspect = Math.max(aspectOf(images[0]) ?? UNKNOWN, NARROWEST)
  return (
    <View style={[a.w_full, {aspectRatio: aspect, backgroundColor: '#000000'}, style]}>
      <Pager {...drag} readsAll>
        {images.map((image, index) => (
          <Page
            key={index}
            index={index}
            box={aspect}
            image={image}
            frame={frames[index]}
            onPress={() => open(index)}
          />
        ))}
      </Pager>
      {images.length > 1 && (
        <View style={[styles.dots, reading.row]}>
          {images.map((_, index) => (
            <Dot key={index} index={index} page={drag.dragProgress} />
          ))}
        </View>
      )}
    </View>
  )
}

interface PageProps {
  index: number
  /** Width by height of the row. */
  box: number
  image: ImageView
  frame?: RefObject<HostInstance | null>
  onPress: () => void
}

function Page({index, box, image, frame, onPress}: PageProps) {
  const {thumb, fullsize, alt} = image
  const {t} = useLingui()
  const context = usePhotoLanding()
  // A flight that opened the page lands on the first.
  const landing = index === 0 ? context : null
  const postUri = useLightboxPost()?.uri
  // Runs after the commit, when the ref already holds the view, and again if the landing or the
  // frame changes. Pages after the first have a null landing and report nothing.
  useEffect(() => {
    if (frame) landing?.report(frame as ViewHandle)
  }, [landing, frame])
  // Hides the picture alone, from a shared value and without a render. The flying flag below hides
  // the whole page, badges and tags included, and needs a render to change. With no landing the
  // opacity stays 1.
  const shown = useAnimatedStyle(() => ({opacity: landing?.hidden.get() ? 0 : 1}))
  return (
    <Pressable
      ref={frame}
      accessibilityRole="button"
      accessibilityLabel={alt || t`Picture`}
      accessibilityHint={t`Opens the picture`}
      onPress={onPress}
      style={[a.flex_1, landing?.flying && {opacity: 0}]}
    >
      <Animated.View style={[a.flex_1, shown]}>
        <Image
          accessibilityIgnoresInvertColors
          source={fullsize}
          placeholder={thumb}
          placeholderContentFit="contain"
          contentFit="contain"
          style={StyleSheet.absoluteFill}
          onLoad={({source}) => rememberAspect(fullsize, source.width, source.height)}
        />
      </Animated.View>
      {alt !== '' && <PictureBadges hasAlt cropped={false} />}
      {postUri && (
        <Suspense>
          <ProductTagOverlay
            postUri={postUri}
            index={index}
            picture={aspectOf(image) ?? box}
            box={box}
          />
        </Suspense>
      )}
    </Pressable>
  )
}

function Dot({index, page}: {index: number; page: SharedValue<number>}) {
  // A dot is fully lit on its own page and falls to 0.45 from one page away. Halfway between pages
  // 0 and 1 the distance is 0.5 for both dots, and each stands at 1 - 0.55 * 0.5 = 0.725.
  const lit = useAnimatedStyle(() => {
    const distance = Math.min(1, Math.abs(page.get() - index))
    return {opacity: 1 - 0.55 * distance}
  })
  return <Animated.View style={[styles.dot, lit]} />
}

const styles = StyleSheet.create({
  dots: {
    position: 'absolute',
    bottom: 12,
    left: 0,
    right: 0,
    gap: 5,
    justifyContent: 'center',
    pointerEvents: 'none',
  },
  dot: {width: 6, height: 6, borderRadius: 3, backgroundColor: '#FFFFFF'},
})
