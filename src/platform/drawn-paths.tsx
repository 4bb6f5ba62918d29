import {type ColorValue, processColor, type StyleProp, type ViewStyle} from 'react-native'
import type {RNSVGPath, RNSVGSvgAndroid} from 'react-native-svg'

// Asked for by themselves: the library's first module loads a hundred others.
const Drawing: typeof RNSVGSvgAndroid =
  require('react-native-svg/src/fabric/AndroidSvgViewNativeComponent').default
const Shape: typeof RNSVGPath = require('react-native-svg/src/fabric/PathNativeComponent').default

export interface DrawnPaths {
  paths: readonly string[]
  /** Its upper left corner is at 0, 0. */
  grid: {width: number; height: number}
  edge: number
  color: ColorValue
  style?: StyleProp<ViewStyle>
}

const EVEN_ODD = 0
const FIT = {align: 'xMidYMid', meetOrSlice: 0, minX: 0, minY: 0}
const PLAIN = {backgroundColor: 'transparent', borderWidth: 0} as const

/**
 * Solid forms in one colour, as the phone's own views: the library's would take twice as many, and most of an icon's
 * time. Called and not drawn, so that it is no view of its own.
 */
export function drawPaths({paths, grid, edge, color, style}: DrawnPaths) {
  // Whole points: so the library has it.
  const size = Math.trunc(edge)
  const payload = processColor(color)
  // A text from a server may be no colour: the phone's view would end the app over a fill without one.
  const fill = typeof payload === 'number' ? {type: 0, payload} : null
  return (
    <Drawing
      {...FIT}
      vbWidth={grid.width}
      vbHeight={grid.height}
      bbWidth={edge}
      bbHeight={edge}
      focusable={false}
      style={[PLAIN, style, {width: size, height: size, flex: 0}]}
    >
      {paths.map(d => (
        <Shape key={d} d={d} fill={fill} fillRule={EVEN_ODD} clipRule={EVEN_ODD} />
      ))}
    </Drawing>
  )
}
