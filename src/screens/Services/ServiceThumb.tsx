/*
 * Draws a square tile for a service: the first of its images, cropped to fill, or an emoji picked
 * from the title when it has none. The tile is hidden from screen readers, so whatever stands
 * beside it has to name the service. One optional size sets the width, the corner radius and the
 * size of the emoji.
 */
import {Image} from 'expo-image'
import {View} from 'react-native'
import {RADIUS} from '@/components/kit/tokens'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {Service} from '@/lib/api/mirvak/services/record'
import {emojiFor} from './shape'

interface Props {
  service: Pick<Service, 'title' | 'images'>
  /** Of its side. Without it the tile is as wide as its place. */
  size?: number
}

export function ServiceThumb({service, size}: Props) {
  const {atoms} = useTheme()
  // With no images `cover` is undefined and the emoji is drawn: at a size of 48 its font size is
  // 24, without a size it is 56.
  const [cover] = service.images
  return (
    <View
      aria-hidden
      importantForAccessibility="no-hide-descendants"
      style={[
        a.align_center,
        a.justify_center,
        a.overflow_hidden,
        a.curve_continuous,
        atoms.bg_contrast_50,
        {width: size ?? '100%', aspectRatio: 1, borderRadius: size ? RADIUS.thumb : 14},
      ]}
    >
      {cover ? (
        <Image
          source={{uri: cover}}
          contentFit="cover"
          cachePolicy="memory-disk"
          style={[a.w_full, a.h_full]}
        />
      ) : (
        <Text emoji style={{fontSize: size ? size / 2 : 56}}>
          {emojiFor(service.title)}
        </Text>
      )}
    </View>
  )
}
