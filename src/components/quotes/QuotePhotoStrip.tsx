/*
 * Lays out the photos of a request as square thumbnails that wrap onto further lines, and opens
 * the lightbox at the one that was pressed. One list of images, built anew on a render, serves
 * both the strip and the lightbox, so an index means the same photo in both.
 */
import {Image} from 'expo-image'
import {Pressable, View} from 'react-native'
import {useRow} from '@/components/kit/row'
import {RADIUS} from '@/components/kit/tokens'
import {atoms as a, useTheme} from '@/components/theme'
import {quotePhotoThumb} from '@/lib/quotes/api/photos'
import {useLightboxControls} from '@/state/shell/lightbox'

interface Props {
  photos: string[]
  /** The side of each. */
  size: number
  photoLabel: string
}

/** The photos of a request; a press shows them in full. */
export function QuotePhotoStrip({photos, size, photoLabel}: Props) {
  const row = useRow()
  const {atoms} = useTheme()
  const {openLightbox} = useLightboxControls()
  // Stands below the hooks, which React needs in the same order on every render. Without photos
  // not even an empty row is left behind.
  if (!photos.length) return null
  const images = photos.map(uri => ({
    uri,
    thumbUri: quotePhotoThumb(uri),
    type: 'image' as const,
    dimensions: null,
    thumbDimensions: null,
    thumbRect: null,
  }))
  return (
    <View style={[row, a.flex_wrap, a.gap_sm]}>
      {images.map(({uri, thumbUri}, index) => (
        <Pressable
          key={index}
          role="button"
          accessibilityLabel={photoLabel}
          onPress={() => openLightbox({images, index})}
        >
          <Image
            source={{uri: thumbUri || uri}}
            contentFit="cover"
            cachePolicy="memory-disk"
            style={[atoms.bg_contrast_50, {width: size, height: size, borderRadius: RADIUS.thumb}]}
          />
        </Pressable>
      ))}
    </View>
  )
}
