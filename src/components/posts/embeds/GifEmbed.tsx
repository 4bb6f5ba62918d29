import {Image} from 'expo-image'
import {useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {useDialogControl} from '@/components/Dialog'
import {atoms as a, useTheme} from '@/components/theme'
import {type EmbedPlayerParams, mayShowGif} from '@/lib/strings/embed-player'
import {getGifDims} from '@/lib/strings/gifs'
import {useA11y} from '@/state/device/a11y'
import {useAutoplayDisabled, useExternalEmbedsPrefs} from '@/state/preferences'
import {EmbedConsentDialog} from './players/EmbedConsentDialog'
import {GifPresentationControls} from './players/GifPresentationControls'

interface Props {
  params: EmbedPlayerParams
  /** An address. */
  thumb?: string
  /** What it shows, for whoever can't see it. */
  label: string
  /** Can be read behind a mark on it. */
  altText?: string
}

const UNKNOWN = {width: 16, height: 9}

/** A GIF, which stands still as its thumbnail while it is paused. */
export function GifEmbed({params, thumb, label, altText}: Props) {
  const {atoms} = useTheme()
  const {reduceMotionEnabled} = useA11y()
  const isAutoplayDisabled = useAutoplayDisabled()
  const isAllowed = mayShowGif(params, useExternalEmbedsPrefs())
  const consent = useDialogControl()
  const [isWanted, setWanted] = useState(isAllowed && !isAutoplayDisabled && !reduceMotionEnabled)
  const [isLoaded, setLoaded] = useState(false)
  const {width, height} = params.dimensions ?? UNKNOWN
  // The widest that the box can get before it would be too tall.
  const maxWidth = getGifDims(height, width, Number.MAX_SAFE_INTEGER).width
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
      {!!thumb && !(isWanted && isLoaded) && (
        <Image accessible={false} source={thumb} style={StyleSheet.absoluteFill} />
      )}
      {isWanted && (
        <Image
          accessibilityIgnoresInvertColors
          accessibilityLabel={label}
          source={params.playerUri}
          style={StyleSheet.absoluteFill}
          onLoad={() => setLoaded(true)}
          onError={() => setWanted(false)}
        />
      )}
      <GifPresentationControls
        isPlaying={isWanted}
        isLoading={isWanted && !isLoaded}
        altText={altText}
        onPress={() => {
          if (!isAllowed) return consent.open()
          setLoaded(false)
          setWanted(!isWanted)
        }}
      />
      {!params.dimensions && (
        <EmbedConsentDialog
          control={consent}
          source={params.source}
          onAccept={() => setWanted(true)}
        />
      )}
    </View>
  )
}
