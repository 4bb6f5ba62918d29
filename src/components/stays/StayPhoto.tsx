import {LinearGradient} from 'expo-linear-gradient'
import {type StyleProp, StyleSheet, View, type ViewStyle} from 'react-native'
import {FadingImage} from '@/components/media/FadingImage'
import {atoms as a, useTheme} from '@/components/theme'
import type {Stay} from '@/lib/stays/stay'

/** Width by height: the room view begins with the picture that its tile ends with. */
export const PHOTO_ASPECT = 1.12

interface Props {
  stay: Pick<Stay, 'photos' | 'gradient'>
  style?: StyleProp<ViewStyle>
}

/** The first picture of a stay, or its own colours where it has none. */
export function StayPhoto({stay: {photos, gradient}, style}: Props) {
  const {bg_contrast_50} = useTheme().atoms
  return (
    <View style={[a.overflow_hidden, bg_contrast_50, style]}>
      {photos.length ? (
        <FadingImage source={photos[0]} style={StyleSheet.absoluteFill} />
      ) : (
        <LinearGradient colors={gradient} style={StyleSheet.absoluteFill} />
      )}
    </View>
  )
}
