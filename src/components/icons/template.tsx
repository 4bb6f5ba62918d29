/**
 * What the app's icons are made with.
 *
 * Where to find an icon: its module is named like it, up to the first underscore, so
 * `Heart2_Filled_Stroke2_Corner0_Rounded` is in `@/components/icons/Heart2`, `KeyIcon` in
 * `@/components/icons/KeyIcon`. No module gathers them: a screen loads only those that it names.
 * Modules with path data are written by `drawings/draw.ts`; change the drawing, not the module.
 */
import {type ComponentType, type ReactNode, type Ref, useId} from 'react'
import {type StyleProp, StyleSheet, type TextStyle} from 'react-native'
// By its name, and not as the default: so the library is loaded for the first drawing that needs it.
import {
  Defs,
  LinearGradient,
  Path,
  type PathProps,
  Stop,
  Svg,
  type SvgProps,
} from 'react-native-svg'
import {type GradientName, tokens, useTheme} from '@/components/theme'
import {drawPaths} from '@/platform/drawn-paths'

export const sizes = {'2xs': 8, xs: 12, sm: 16, md: 20, lg: 24, xl: 28, '2xl': 32} as const

export type IconSize = keyof typeof sizes | number

export interface IconProps extends Omit<SvgProps, 'width' | 'height' | 'fill' | 'style'> {
  size?: IconSize
  /** The edge where no `size` is given. */
  width?: number
  height?: number
  fill?: string
  /** Its `color` colours the glyph where no `fill` is given. */
  style?: StyleProp<TextStyle>
  gradient?: GradientName
  ref?: Ref<Svg>
}

export type IconComponent = ComponentType<IconProps>

interface ResolvedIconProps extends Omit<IconProps, 'size' | 'gradient' | 'width' | 'height'> {
  fill: string
  width: number
  height: number
  /** The definition that `fill` refers to; it comes first in the drawing. */
  gradient: ReactNode
}

/**
 * On a phone a drawing applies the opacity of its style twice, and a transform that lies deep in a list of
 * styles to its shapes as well, which then lie outside of it.
 */
export function svgStyle(style: StyleProp<TextStyle>) {
  const {opacity, ...flat} = StyleSheet.flatten(style) ?? {}
  return {opacity: typeof opacity === 'number' ? opacity : undefined, style: flat}
}

const edgeOf = ({size, width}: IconProps) =>
  typeof size === 'string' ? sizes[size] : (size ?? width ?? sizes.lg)

export function useCommonSVGProps(props: IconProps): ResolvedIconProps {
  const {size: _size, width: _width, height: _height, fill, style, gradient, ...rest} = props
  const theme = useTheme()
  const id = `paint${useId().replace(/\W/g, '')}`
  const edge = edgeOf(props)
  const stops = gradient && tokens.gradients[gradient]?.values
  const placed = svgStyle(style)
  const color = fill ?? placed.style.color ?? theme.palette.primary_500
  return {
    ...placed,
    ...rest,
    width: edge,
    height: edge,
    fill: stops ? `url(#${id})` : String(color),
    gradient: stops ? (
      <Defs>
        <LinearGradient id={id} x1="0" y1="0" x2="1" y2="1">
          {stops.map(([offset, stopColor]) => (
            <Stop key={offset} offset={offset} stopColor={stopColor} />
          ))}
        </LinearGradient>
      </Defs>
    ) : null,
  }
}

const GRID = '0 0 24 24'

interface Stroke extends Pick<PathProps, 'strokeLinecap' | 'strokeLinejoin'> {
  strokeWidth?: number
}

interface Outline {
  paths: string[]
  viewBox: string
  stroke?: Stroke
}

function Glyph({outline, ...props}: IconProps & {outline: Outline}) {
  const {fill, width, height, style, gradient, ref, ...rest} = useCommonSVGProps(props)
  const {paths, viewBox, stroke} = outline
  const paint = stroke?.strokeWidth ? {fill: 'none', stroke: fill} : {fill, stroke: 'none'}
  return (
    <Svg
      fill="none"
      {...rest}
      ref={ref}
      viewBox={viewBox}
      width={width}
      height={height}
      style={style as SvgProps['style']}
    >
      {gradient}
      {paths.map(path => (
        <Path key={path} d={path} fillRule="evenodd" clipRule="evenodd" {...stroke} {...paint} />
      ))}
    </Svg>
  )
}

const PLAIN = ['size', 'width', 'height', 'fill', 'style']

/** Whether only size, colour and place are asked for: a press, a name or a gradient takes a drawing of its own. */
function isPlain(props: IconProps, {transform}: TextStyle) {
  if (transform) return false
  for (const [name, value] of Object.entries(props)) {
    if (value !== undefined && !PLAIN.includes(name)) return false
  }
  return true
}

function glyph(outline: Outline): IconComponent {
  const {paths, stroke} = outline
  const [left, top, width, height] = outline.viewBox.split(' ').map(Number)
  const isSolid = !stroke?.strokeWidth && !left && !top
  return props => {
    const {palette} = useTheme()
    const style = StyleSheet.flatten(props.style) ?? {}
    if (!isSolid || !isPlain(props, style)) return <Glyph {...props} outline={outline} />
    const color = props.fill ?? style.color ?? palette.primary_500
    return drawPaths({paths, grid: {width, height}, edge: edgeOf(props), color, style})
  }
}

/** A glyph of one path: a filled form, or a line where it has a `strokeWidth`. */
export const createSinglePathSVG = ({
  path,
  viewBox,
  strokeWidth = 0,
  strokeLinecap = 'butt',
  strokeLinejoin = 'miter',
}: {path: string; viewBox?: string} & Stroke) =>
  glyph({
    paths: [path],
    viewBox: viewBox || GRID,
    stroke: {strokeWidth, strokeLinecap, strokeLinejoin},
  })

export const createMultiPathSVG = ({paths, viewBox}: {paths: string[]; viewBox?: string}) =>
  glyph({paths, viewBox: viewBox || GRID})

/** For a plain form without a stroke; the drawings are made by `createSinglePathSVG`. */
export const createSinglePathSVG2 = ({path}: {path: string}) => createMultiPathSVG({paths: [path]})
