import {Image} from 'expo-image'
import {Pressable, View} from 'react-native'
import type {ImageView} from '@/atproto/lexicon/embed'
import {useIslandPress} from '@/components/island/press'
import {useReading} from '@/components/kit/reading'
import {atoms as a, useTheme} from '@/components/theme'
import {parseEmbedPlayerFromUrl} from '@/lib/strings/embed-player'
import {type LightboxImageSource, useLightboxControls} from '@/state/shell/lightbox'

const GIF_SIDE = 180

const toSource = (uri: string, thumbUri: string, alt: string): LightboxImageSource => ({
  uri,
  thumbUri,
  alt,
  type: 'image',
  thumbRect: null,
  dimensions: null,
  thumbDimensions: null,
})

interface ThumbnailProps {
  uri: string
  label: string
  side: number
  onPress: () => void
}

function Thumbnail({uri, label, side, onPress}: ThumbnailProps) {
  const {atoms} = useTheme()
  const press = useIslandPress()
  return (
    <Pressable accessibilityRole="button" accessibilityLabel={label} {...press(onPress)}>
      <Image
        source={{uri}}
        contentFit="cover"
        style={[a.rounded_sm, atoms.bg_contrast_50, {width: side, height: side}]}
      />
    </Pressable>
  )
}

/** The pictures of a comment; a press shows them all, from the one that was pressed. */
export function CommentEmbedImages({images, size}: {images: ImageView[]; size: number}) {
  const {openLightbox} = useLightboxControls()
  const reading = useReading()
  const sources = images.map(({fullsize, thumb, alt}) => toSource(fullsize, thumb, alt))
  return (
    <View style={[reading.row, a.flex_wrap, a.gap_xs]}>
      {images.map(({thumb, alt}, index) => (
        <Thumbnail
          key={thumb}
          uri={thumb}
          label={alt}
          side={size}
          onPress={() => openLightbox({images: sources, index})}
        />
      ))}
    </View>
  )
}

/** A comment's GIF. Nothing is loaded from a stranger's address: only from the known hosts of GIFs. */
export function CommentEmbedExternal({uri, title = ''}: {uri: string; title?: string}) {
  const {openLightbox} = useLightboxControls()
  const known = parseEmbedPlayerFromUrl(uri)
  if (!known?.isGif) return null
  const picture = known.playerUri
  return (
    <Thumbnail
      uri={picture}
      label={title}
      side={GIF_SIDE}
      onPress={() => openLightbox({images: [toSource(picture, picture, title)], index: 0})}
    />
  )
}
