import type {ComponentType} from 'react'
import Svg from 'react-native-svg'
import {type Part, solidParts} from './solid-parts'
import {type IconSize, sizes} from './template'

export interface BuilderIconProps {
  size?: IconSize
  fill?: string
}

export type BuilderIcon = ComponentType<BuilderIconProps>

/** A piece of a web store's pages, or something that is done to one. */
export const createBuilderIcon =
  ({viewBox, parts}: {viewBox: string; parts: Part[]}): BuilderIcon =>
  ({size = 24, fill = '#2688EB'}) => {
    const edge = typeof size === 'string' ? sizes[size] : size
    return (
      <Svg fill="none" width={edge} height={edge} viewBox={viewBox}>
        {solidParts(parts, fill)}
      </Svg>
    )
  }
