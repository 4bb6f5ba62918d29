/*
 * Draws the paths through the library's own components, filled in one colour. A path's text is its
 * key, so none may come twice.
 */
import Svg, {Path} from 'react-native-svg'
import type {DrawnPaths} from './drawn-paths'

export const drawPaths = ({paths, grid, edge, color, style}: DrawnPaths) => (
  <Svg
    fill="none"
    viewBox={`0 0 ${grid.width} ${grid.height}`}
    width={edge}
    height={edge}
    style={style}
  >
    {paths.map(d => (
      <Path key={d} d={d} fillRule="evenodd" clipRule="evenodd" fill={color} stroke="none" />
    ))}
  </Svg>
)
