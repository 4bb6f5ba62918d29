import type {ComponentProps} from 'react'
import {View} from 'react-native'
import Animated from 'react-native-reanimated'
import {Field} from './drawing'
import {STAR_CORNER, STAR_SQUARE} from './star'

interface Props {
  size: number
  /** An animated transform of the colours. */
  turn: ComponentProps<typeof Animated.View>['style']
}

/**
 * The star's outline over turning colours. The outline is two squares, so two clipping views draw it
 * without a mask, which a phone would have to compose anew for every frame. Both show the same colours
 * at the same place, so no seam is seen between them.
 */
export function TurningMark({size, turn}: Props) {
  return (
    <View style={{width: size, height: size}}>
      <Square size={size} turn={turn} angle={0} />
      <Square size={size} turn={turn} angle={45} />
    </View>
  )
}

function Square({size, turn, angle}: Props & {angle: number}) {
  const side = size * STAR_SQUARE
  const inset = (size - side) / 2
  const field = 1.5 * size
  const centred = {position: 'absolute', left: (side - field) / 2, top: (side - field) / 2} as const
  return (
    <View
      style={{
        position: 'absolute',
        left: inset,
        top: inset,
        width: side,
        height: side,
        overflow: 'hidden',
        borderRadius: size * STAR_CORNER,
        transform: [{rotate: `${angle}deg`}],
      }}
    >
      <View style={[centred, {width: field, height: field, transform: [{rotate: `${-angle}deg`}]}]}>
        {/* Drawn once, then turned as one picture: clipped layer by layer, its edges would show. */}
        <Animated.View
          renderToHardwareTextureAndroid
          style={[{width: field, height: field, opacity: 0.999}, turn]}
        >
          <Field size={field} />
        </Animated.View>
      </View>
    </View>
  )
}
