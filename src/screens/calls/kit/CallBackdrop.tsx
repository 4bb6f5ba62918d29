import {Image} from 'expo-image'
import {LinearGradient} from 'expo-linear-gradient'
import {StyleSheet, View} from 'react-native'
import {CALL} from './look'

const GROUND = [CALL.nightRise, CALL.nightMid, CALL.night] as const
const SHADES = [0.55, 0.16, 0.26, 0.8]

/** Whom one talks to, far out of focus. */
export const CallBackdrop = ({avatar}: {avatar?: string}) => (
  <View style={[StyleSheet.absoluteFill, styles.ground]}>
    {avatar ? (
      <Image
        accessibilityIgnoresInvertColors
        source={avatar}
        blurRadius={64}
        contentFit="cover"
        transition={280}
        style={[StyleSheet.absoluteFill, styles.far]}
      />
    ) : (
      <LinearGradient colors={GROUND} locations={[0, 0.55, 1]} style={StyleSheet.absoluteFill} />
    )}
    <CallVeil />
  </View>
)

/** Darkens a picture where words and controls stand on it. */
export function CallVeil({strength = 1}: {strength?: number}) {
  const [top, upper, lower, foot] = SHADES.map(shade => `rgba(0,0,0,${shade * strength})`)
  return (
    <LinearGradient
      colors={[top, upper, lower, foot]}
      locations={[0, 0.32, 0.6, 1]}
      style={[StyleSheet.absoluteFill, styles.untouched]}
    />
  )
}

const styles = StyleSheet.create({
  ground: {backgroundColor: CALL.night, overflow: 'hidden', pointerEvents: 'none'},
  // A blur thins out at its edges, and white words need a darker ground than some faces give.
  far: {transform: [{scale: 1.2}], opacity: 0.72},
  untouched: {pointerEvents: 'none'},
})
