import {Image, type ImageLoadEventData, type ImageStyle} from 'expo-image'
import type {StyleProp} from 'react-native'
import {knownAspect, rememberAspect} from '@/lib/media/aspects'

const FADE = {duration: 120, skipOnCacheHit: 'all'} as const

interface Props {
  source: string | undefined
  fit?: 'cover' | 'contain'
  /** It can be seen. */
  onDisplay?: () => void
  style?: StyleProp<ImageStyle>
}

/**
 * A picture from the network, filling its place. It fades in the first time; wherever it is drawn later, in
 * the thread that opens or in a row that comes back, it stands there at once.
 */
export function FadingImage({source, fit = 'cover', onDisplay, style}: Props) {
  const remember = ({source: {width, height}}: ImageLoadEventData) =>
    rememberAspect(source, width, height)
  return (
    <Image
      accessibilityIgnoresInvertColors
      source={source}
      recyclingKey={source}
      contentFit={fit}
      // A browser doesn't know by itself what it has shown before.
      transition={knownAspect(source) ? null : FADE}
      style={style}
      onLoad={remember}
      onDisplay={onDisplay}
    />
  )
}
