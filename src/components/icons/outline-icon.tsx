import type {ComponentType, ReactNode} from 'react'
import type {StyleProp, TextStyle} from 'react-native'
import Svg, {type SvgProps} from 'react-native-svg'
import {svgStyle} from './template'

export interface OutlineIconProps {
  size?: number | string
  /** In units of the icon's view box. */
  strokeWidth?: number
  /** Its colour becomes that of the lines; its layout keys place the drawing. */
  style?: StyleProp<TextStyle>
}

interface Drawing {
  viewBox?: string
  strokeWidth?: number
  strokeLinecap?: 'round'
  /** The side where no size is given, or one of 0. Icons without it keep a 0 and fall back to 24. */
  side?: number
  /** The stroke of an icon that is never drawn without one. */
  leastStroke?: number
  lines: ReactNode | ((strokeWidth?: number) => ReactNode)
}

/** The side of an icon from a number, or from a text that begins with one. */
export function getSizeValue(value: unknown): number {
  const size = typeof value === 'string' ? Number.parseInt(value, 10) : value
  return typeof size === 'number' && !Number.isNaN(size) ? size : 24
}

export const round = {strokeLinecap: 'round', strokeLinejoin: 'round'} as const

interface Props extends OutlineIconProps {
  drawing: Drawing
  color?: string
}

export function OutlineIcon({drawing, size, strokeWidth, style, color = 'currentColor'}: Props) {
  const {viewBox = '0 0 24 24', side, leastStroke, strokeLinecap, lines} = drawing
  const edge = getSizeValue(side ? size || side : size)
  const given = strokeWidth === undefined ? drawing.strokeWidth : strokeWidth
  const width = leastStroke ? given || leastStroke : given
  const drawn = typeof lines === 'function'
  const placed = svgStyle(style)
  return (
    <Svg
      viewBox={viewBox}
      width={edge}
      height={edge}
      fill="none"
      stroke={color}
      strokeWidth={drawn ? undefined : width}
      strokeLinecap={strokeLinecap}
      opacity={placed.opacity}
      style={placed.style as SvgProps['style']}
    >
      {drawn ? lines(width) : lines}
    </Svg>
  )
}

/** An icon of lines, in the colour of the style that it is given. */
export const createOutlineIcon =
  (drawing: Drawing): ComponentType<OutlineIconProps> =>
  props => <OutlineIcon {...props} drawing={drawing} />
