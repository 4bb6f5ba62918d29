/*
 * Paints one soft ellipse of light into a drawing that lies at the top of its parent and lets
 * touches through. It is memoised, so a parent that renders again with the same width and colour
 * doesn't redraw it.
 */
import {memo} from 'react'
import {StyleSheet} from 'react-native'
import Svg, {Defs, RadialGradient, Rect, Stop} from 'react-native-svg'
import {useDrawingKey} from '@/components/star/drawing'
import {INK} from '@/lib/games/look/table'

/**
 * Must stay above 534.4, where the light has faded out (150 + 384.4), or its lower edge would show
 * as a line.
 */
const HEIGHT = 620

/** The lamp over a lobby. */
export const Glow = memo(function Glow({width, color = INK.lamp}: {width: number; color?: string}) {
  // Makes the gradient's id this drawing's own; the rectangle's fill uses the same id.
  const key = useDrawingKey()
  const light = `glow${key}`
  return (
    <Svg width={width} height={HEIGHT} style={styles.glow}>
      <Defs>
        <RadialGradient
          id={light}
          gradientUnits="userSpaceOnUse"
          cx={width / 2}
          cy={150}
          rx={0.9 * width}
          ry={384.4}
          fx={width / 2}
          fy={150}
        >
          <Stop offset={0} stopColor={color} stopOpacity={0.13} />
          <Stop offset={0.5} stopColor={color} stopOpacity={0.045} />
          <Stop offset={1} stopColor={color} stopOpacity={0} />
        </RadialGradient>
      </Defs>
      <Rect width={width} height={HEIGHT} fill={`url(#${light})`} />
    </Svg>
  )
})

const styles = StyleSheet.create({
  glow: {position: 'absolute', top: 0, alignSelf: 'center', pointerEvents: 'none'},
})
