import type {ComponentType} from 'react'
import type {StyleProp, TextStyle} from 'react-native'
import Svg from 'react-native-svg'
import {colorOf} from './colorOf'
import {type Part, solidParts} from './solid-parts'

export interface FilledIconProps {
  size?: number
  /** Only its colour counts. */
  style?: StyleProp<TextStyle>
}

export type FilledIconComponent = ComponentType<FilledIconProps>

interface Drawing {
  parts: Part[]
  viewBox: string
}

function FilledIcon({size = 24, style, parts, viewBox}: FilledIconProps & Drawing) {
  return (
    <Svg fill="none" width={size} height={size} viewBox={viewBox}>
      {solidParts(parts, colorOf(style))}
    </Svg>
  )
}

/** An icon of the filled set: solid, square, in the colour of the style that it is given. */
export const createFilledIcon =
  ({parts, viewBox}: Drawing): FilledIconComponent =>
  ({size, style}) => <FilledIcon size={size} style={style} parts={parts} viewBox={viewBox} />

/** The same, whose side can also be given as `width`. */
export function createFilledIconByWidth(drawing: Drawing) {
  const Icon = createFilledIcon(drawing)
  return ({size, width, style}: FilledIconProps & {width?: number}) => (
    <Icon size={[size, width].find(side => typeof side === 'number')} style={style} />
  )
}
