/*
 * Shows one found GIF as a square, cropped picture that can be pressed. The grid loads the tinygif
 * rendition through a rewritten address, while the callback receives the whole GIF object, so the
 * caller can still pick another format.
 */
import {useLingui} from '@lingui/react/macro'
import {Image} from 'expo-image'
import {Pressable} from 'react-native'
import {atoms as a, useTheme} from '@/components/theme'
import type {Gif} from '@/lib/api/gifs'
import {tenorUrlToZudiGifUrl} from '@/lib/strings/gifs'
import {useAnalytics} from '@/state/analytics/analytics'

interface Props {
  gif: Gif
  onSelectGif: (gif: Gif) => void
}

/** One GIF among those found. */
export function GifPreview({gif, onSelectGif}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {metric} = useAnalytics()
  // The title is also what a screen reader says, both for the button and for the picture.
  const {title, media_formats} = gif
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={t`Choose the GIF “${title}”`}
      style={a.flex_1}
      onPress={() => {
        // The choice is recorded before it is handed on, so it doesn't depend on what the callback
        // does.
        metric('composer:gif:select')
        onSelectGif(gif)
      }}
    >
      {({pressed}) => (
        <Image
          source={tenorUrlToZudiGifUrl(media_formats.tinygif.url)}
          cachePolicy="none"
          contentFit="cover"
          accessibilityIgnoresInvertColors
          accessibilityLabel={title}
          style={[
            a.mb_sm,
            a.rounded_sm,
            atoms.bg_contrast_25,
            {aspectRatio: 1, opacity: pressed ? 0.8 : 1},
          ]}
        />
      )}
    </Pressable>
  )
}
