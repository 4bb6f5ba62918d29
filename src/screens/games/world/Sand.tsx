import {Image} from 'expo-image'
import {StyleSheet, View} from 'react-native'
import Animated, {type SharedValue, useAnimatedStyle} from 'react-native-reanimated'
import type {Spot} from '@/lib/games/places'
import {SLOPE} from './ground'
import {world} from './pictures'

/** How many units of the ground one piece of sand covers. */
const PIECE = 25

interface Props {
  look: SharedValue<Spot>
  scale: number
  width: number
  height: number
}

/** Sand without an end: a few pieces that come back on the other side. */
export function Sand({look, scale, width, height}: Props) {
  const size = Math.round(PIECE * scale)
  const [across, down] = [width, height].map(long => Math.ceil(long / size) + 1)
  const moved = useAnimatedStyle(() => {
    const {x, z} = look.get()
    const back = (way: number) => -(((way % size) + size) % size)
    return {transform: [{translateX: back(x * scale)}, {translateY: back(z * scale * SLOPE)}]}
  })
  return (
    <Animated.View style={[styles.sand, {width: across * size, height: down * size}, moved]}>
      {Array.from({length: across * down}, (_, at) => (
        <View
          key={at}
          style={{
            position: 'absolute',
            width: size,
            height: size,
            left: (at % across) * size,
            top: Math.floor(at / across) * size,
          }}
        >
          <Image source={world.sand} style={StyleSheet.absoluteFill} />
        </View>
      ))}
    </Animated.View>
  )
}

const styles = StyleSheet.create({
  sand: {position: 'absolute', left: 0, top: 0, pointerEvents: 'none'},
})
