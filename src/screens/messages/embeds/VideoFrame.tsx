import {LinearGradient} from 'expo-linear-gradient'
import {StyleSheet, View} from 'react-native'
import Svg, {Path} from 'react-native-svg'

const SHADE = 'rgba(0,0,0,0.2)'
const CLEAR = 'rgba(0,0,0,0)'

/** Keeps what stands on a film readable, whatever it shows. */
export const VideoScrim = () => (
  <LinearGradient
    colors={[SHADE, CLEAR, CLEAR, CLEAR, SHADE, SHADE]}
    locations={[0, 0.1439, 0.435, 0.7383, 0.922, 1]}
    style={[StyleSheet.absoluteFill, {pointerEvents: 'none'}]}
  />
)

/** A little to the right of the middle, where it looks centred. */
export const PlayGlyph = () => (
  <View style={{left: 3}}>
    <Svg width={26.09} height={30.6} viewBox="0 0 26.09 30.6">
      <Path
        fill="#FFFFFF"
        d="M0 3.9C0 0.9 3.2 -0.9 5.8 0.6L24.2 11.9C26.7 13.4 26.7 17.2 24.2 18.7L5.8 30C3.2 31.5 0 29.7 0 26.7Z"
      />
    </Svg>
  </View>
)
