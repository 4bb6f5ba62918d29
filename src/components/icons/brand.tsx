import type {ComponentType, ReactNode} from 'react'
import Svg, {type SvgProps} from 'react-native-svg'
import {ACCENT} from '@/components/theme'
import {type Part, solidParts} from './solid-parts'
import {type IconComponent, type IconProps, useCommonSVGProps} from './template'

export interface GlyphProps {
  size?: number
  color?: string
}

export type GlyphComponent = ComponentType<GlyphProps>

interface Drawing {
  viewBox: string
  parts: Part[]
}

function Glyph({size = 24, color = ACCENT, viewBox, parts}: GlyphProps & Drawing) {
  return (
    <Svg fill="none" width={size} height={size} viewBox={viewBox}>
      {solidParts(parts, color)}
    </Svg>
  )
}

/** A brand glyph: sized and coloured by the screen, in the accent where nobody names a colour. */
export const createGlyph =
  ({size: ownSize, color: ownColor, ...drawing}: Drawing & GlyphProps): GlyphComponent =>
  ({size = ownSize, color = ownColor}) => <Glyph size={size} color={color} {...drawing} />

export interface Mark {
  viewBox: string
  /** The width where the props give none that is a number. */
  ownWidth?: number
  /** What the mark shows, in the colour and at the width that the props resolve to. */
  draw: (fill: string, width: number) => ReactNode
}

function BrandMark({mark, ...props}: IconProps & {mark: Mark}) {
  const {fill, width: given, height: _, style, gradient, ref, ...rest} = useCommonSVGProps(props)
  const {viewBox, ownWidth = 24, draw} = mark
  const [boxWidth, boxHeight] = viewBox.split(' ').slice(2).map(Number)
  const width = typeof given === 'number' ? given : ownWidth
  return (
    <Svg
      {...rest}
      ref={ref}
      viewBox={viewBox}
      width={width}
      height={(width * boxHeight) / boxWidth}
      style={style as SvgProps['style']}
      fill="none"
    >
      {gradient}
      {draw(fill, width)}
    </Svg>
  )
}

/** A brand mark: takes the common icon props and keeps the aspect of its view box. */
export const brandMark =
  (mark: Mark): IconComponent =>
  props => <BrandMark {...props} mark={mark} />

export const createBrandMark = ({parts, ...mark}: Drawing & Pick<Mark, 'ownWidth'>) =>
  brandMark({...mark, draw: fill => solidParts(parts, fill)})
