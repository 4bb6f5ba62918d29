import {GLView} from 'expo-gl'
import {PixelRatio, StyleSheet, View} from 'react-native'

export type GLContext = WebGL2RenderingContext & {endFrameEXP(): void}

interface Props {
  width: number
  height: number
  /** A new surface is there: the first, or one that takes the place of a dead one. */
  onContext: (context: GLContext) => void
}

/** More pixels than two a point are paid for and not seen. */
const MOST_DENSITY = 2

/** A surface to draw on, as large as its box. */
export function PictureView({width, height, onContext}: Props) {
  const less = Math.min(1, MOST_DENSITY / PixelRatio.get())
  const size = {width: Math.round(width * less), height: Math.round(height * less)}
  const place = {left: (width - size.width) / 2, top: (height - size.height) / 2}
  return (
    <View style={[StyleSheet.absoluteFill, styles.box]}>
      <GLView
        style={[styles.view, size, place, {transform: [{scale: 1 / less}]}]}
        msaaSamples={0}
        onContextCreate={context => onContext(context as unknown as GLContext)}
      />
    </View>
  )
}

const styles = StyleSheet.create({
  box: {overflow: 'hidden', pointerEvents: 'none'},
  view: {position: 'absolute'},
})
