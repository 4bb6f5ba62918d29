import {useLingui} from '@lingui/react/macro'
import {Image} from 'expo-image'
import {type Ref, useEffect, useState} from 'react'
import {type HostInstance, StyleSheet, View} from 'react-native'
import Animated, {type SharedValue, useAnimatedStyle} from 'react-native-reanimated'
import {useDrawn} from '@/base/useDrawn'
import {Play_Filled_Corner0_Rounded as Play} from '@/components/icons/Play'
import {useReading} from '@/components/kit/reading'
import {late} from '@/components/late'
import {Pager, usePagerDrag} from '@/components/Pager/Pager'
import {TilePicture} from '@/components/shop/commerce-tiles/TilePicture'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {knownAspect, rememberAspect} from '@/lib/media/aspects'
import {isVideo} from '@/lib/shop/listings/cover'

const ProductVideo = late(() => import('./ProductVideo'), 'ProductVideo')

interface Props {
  media: string[]
  title: string
  width: number
  height: number
  /** Takes the view of the first page. */
  firstRef?: Ref<HostInstance>
  /** Runs once the first page can be seen. */
  onShown?: () => void
}

/** The pictures and videos of a product, one beside the other. */
export function MediaPager({media, title, width, height, firstRef, onShown}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {row} = useReading()
  const drag = usePagerDrag()
  const [current, setCurrent] = useState(0)
  const isDrawn = useDrawn()
  const size = {width, height}
  const count = media.length
  if (!media.length) return <TilePicture uri={undefined} mark={56} style={size} />
  return (
    <View style={[size, atoms.bg_contrast_50]}>
      <Pager {...drag} readsAll testID="productMedia" onPageSelected={setCurrent}>
        {media.map((address, index) => (
          <View
            key={address}
            ref={index === 0 ? firstRef : undefined}
            collapsable={false}
            style={a.flex_1}
          >
            {index > 0 && !isDrawn ? null : isVideo(address) ? (
              <VideoPage uri={address} isCurrent={index === current} onShown={onShown} />
            ) : (
              <Image
                accessible
                accessibilityLabel={
                  count > 1 ? t`${title}, picture ${index + 1} of ${count}` : title
                }
                source={address}
                contentFit="cover"
                cachePolicy="disk"
                // What was on the screen a moment ago stands there at once.
                transition={knownAspect(address) ? null : 200}
                style={StyleSheet.absoluteFill}
                onLoad={({source}) => rememberAspect(address, source.width, source.height)}
                onDisplay={index === 0 ? onShown : undefined}
                onError={index === 0 ? onShown : undefined}
              />
            )}
          </View>
        ))}
      </Pager>
      {media.length > 1 && (
        <View style={[styles.dots, row]}>
          {media.map((address, index) => (
            <Dot key={address} index={index} page={drag.dragProgress} />
          ))}
        </View>
      )}
    </View>
  )
}

function VideoPage({
  uri,
  isCurrent,
  onShown,
}: {
  uri: string
  isCurrent: boolean
  onShown?: () => void
}) {
  const {t} = useLingui()
  const {row, atStart} = useReading()
  // If this suspended, React would hold back the page around it for a third of a second.
  const [isLoaded, setLoaded] = useState(ProductVideo.isLoaded)
  useEffect(() => {
    ProductVideo.preload().then(
      () => setLoaded(true),
      () => {},
    )
  }, [])
  return (
    <View onLayout={onShown} style={[a.flex_1, {backgroundColor: '#000000'}]}>
      {isLoaded && <ProductVideo uri={uri} isCurrent={isCurrent} />}
      <View style={[styles.badge, row, atStart(12)]}>
        <Play width={12} fill="#fff" />
        <Text style={[a.text_2xs, a.font_bold, a.leading_tight, {color: '#fff'}]}>{t`Video`}</Text>
      </View>
    </View>
  )
}

function Dot({index, page}: {index: number; page: SharedValue<number>}) {
  const lit = useAnimatedStyle(() => ({
    opacity: 1 - 0.55 * Math.min(1, Math.abs(page.get() - index)),
  }))
  return <Animated.View style={[styles.dot, lit]} />
}

const styles = StyleSheet.create({
  badge: {
    position: 'absolute',
    top: 12,
    alignItems: 'center',
    gap: 5,
    paddingHorizontal: 8,
    paddingVertical: 5,
    borderRadius: 6,
    backgroundColor: 'rgba(0,0,0,0.6)',
    pointerEvents: 'none',
  },
  dots: {
    position: 'absolute',
    bottom: 12,
    left: 0,
    right: 0,
    gap: 5,
    justifyContent: 'center',
    pointerEvents: 'none',
  },
  dot: {
    width: 6,
    height: 6,
    borderRadius: 3,
    backgroundColor: '#FFFFFF',
    filter: 'drop-shadow(0px 0px 1.5px rgba(0, 0, 0, 0.45))',
  },
})
