import {Image} from 'expo-image'
import {world} from './pictures'

/** Firelight on the sand around a point. */
export function Light({x, y, wide}: {x: number; y: number; wide: number}) {
  const high = wide * 0.667
  return (
    <Image
      source={world.light}
      style={{
        position: 'absolute',
        left: x - wide / 2,
        top: y - high / 2,
        width: wide,
        height: high,
        pointerEvents: 'none',
      }}
    />
  )
}
