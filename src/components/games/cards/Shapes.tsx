import {Path} from 'react-native-svg'
import type {Shape} from './shape'

/** Draws them from the bottom to the top. */
export const Shapes = ({shapes}: {shapes: readonly Shape[]}) =>
  shapes.map(({path, fill = 'none', stroke, width, opacity}, index) => (
    <Path
      key={index}
      d={path}
      fill={fill}
      fillOpacity={opacity}
      stroke={stroke}
      strokeWidth={width}
      strokeLinecap="round"
      strokeLinejoin="round"
    />
  ))
