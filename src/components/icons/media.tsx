import type {ComponentType} from 'react'
import {type StyleProp, StyleSheet, type TextStyle} from 'react-native'
import Svg from 'react-native-svg'
import {createGlyph, type GlyphProps} from './brand'
import {type Part, solidParts} from './solid-parts'
import {createMultiPathSVG, type IconComponent} from './template'

interface Drawing {
  viewBox: string
  parts: Part[]
}

/**
 * An action over a full-screen video: solid, in translucent white. Chosen or not, the form is the
 * same; the screen tells them apart by the colour.
 */
export const createImmersiveIcon = (
  drawing: Drawing,
): ComponentType<GlyphProps & {filled?: boolean}> =>
  createGlyph({...drawing, size: 34, color: 'rgba(255,255,255,0.9)'})

export interface SectionIconProps {
  size?: number
  style?: StyleProp<TextStyle>
}

/** The mark of an explore section, in the colour of its label's style. */
export const createSectionIcon =
  ({viewBox, parts}: Drawing): ComponentType<SectionIconProps> =>
  ({size = 28, style}) => (
    <Svg fill="none" width={size} height={size} viewBox={viewBox}>
      {solidParts(parts, StyleSheet.flatten(style)?.color ?? '#000000')}
    </Svg>
  )

/** A control of a player or a camera: takes the common icon props, always in one plain colour. */
export function createMediaIcon({viewBox, parts}: Drawing): IconComponent {
  const Plain = createMultiPathSVG({viewBox, paths: parts.map(({d}) => d)})
  return ({gradient: _, ...props}) => <Plain {...props} />
}
