import {Image} from 'expo-image'
import {StyleSheet, View} from 'react-native'
import {useQuietGround} from '@/components/Button/context'
import {Icon, type KitIcon} from '@/components/studio-kit/Icon'
import {atoms as a} from '@/components/theme'

const EDGE = 56

/** What a row begins with. */
export function Picture({image, icon}: {image?: string; icon: KitIcon}) {
  const ground = useQuietGround()
  return (
    <View
      style={[
        a.align_center,
        a.justify_center,
        a.overflow_hidden,
        ground,
        {width: EDGE, height: EDGE, borderRadius: 14},
      ]}
    >
      {image ? (
        <Image
          accessibilityIgnoresInvertColors
          source={image}
          contentFit="cover"
          recyclingKey={image}
          style={StyleSheet.absoluteFill}
        />
      ) : (
        <Icon icon={icon} muted />
      )}
    </View>
  )
}
