import {Image} from 'expo-image'
import {useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {atoms as a, useTheme} from '@/components/theme'
import {parseAltFromGIFDescription} from '@/lib/link-meta/gif-description'
import type {EmbedPlayerParams} from '@/lib/strings/embed-player'
import {getGifDims} from '@/lib/strings/gifs'
import {useA11y} from '@/state/device/a11y'
import {useAutoplayDisabled} from '@/state/preferences'
import type {Link} from './ExternalEmbed'
import {GifPresentationControls} from './players/GifPresentationControls'

interface Props {
  link: Link
  params: EmbedPlayerParams
  hideAlt?: boolean
}

const UNKNOWN = {width: 16, height: 9}

/** A GIF, which stands still as its thumbnail while it is paused. */
export function ExternalGif({link, params, hideAlt = false}: Props) {
  const {atoms} = useTheme()
  const {reduceMotionEnabled} = useA11y()
  const isAutoplayDisabled = useAutoplayDisabled()
  const [isWanted, setWanted] = useState(!isAutoplayDisabled && !reduceMotionEnabled)
  const [isLoaded, setLoaded] = useState(false)
  const {width, height} = params.dimensions ?? UNKNOWN
  // The widest that the box can get before it would be too tall.
  const maxWidth = getGifDims(height, width, Number.MAX_SAFE_INTEGER).width
  const {alt} = parseAltFromGIFDescription(link.description)
  return (
    <View
      style={[
        a.w_full,
        a.overflow_hidden,
        atoms.bg_contrast_50,
        {aspectRatio: width / height},
        params.dimensions && [a.rounded_lg, {maxWidth}],
      ]}
    >
      {!!link.thumb && !(isWanted && isLoaded) && (
        <Image accessible={false} source={link.thumb} style={StyleSheet.absoluteFill} />
      )}
      {isWanted && (
        <Image
          accessibilityIgnoresInvertColors
          accessibilityLabel={alt || link.title}
          source={params.playerUri}
          style={StyleSheet.absoluteFill}
          onLoad={() => setLoaded(true)}
          onError={() => setWanted(false)}
        />
      )}
      <GifPresentationControls
        isPlaying={isWanted}
        isLoading={isWanted && !isLoaded}
        altText={hideAlt ? undefined : alt}
        onPress={() => {
          setLoaded(false)
          setWanted(!isWanted)
        }}
      />
    </View>
  )
}
