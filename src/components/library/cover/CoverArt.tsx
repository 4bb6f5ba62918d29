import {memo, useId} from 'react'
import {StyleSheet, View} from 'react-native'
import Svg, {Defs, G, LinearGradient, Rect, Stop} from 'react-native-svg'
import {type CoverInks, getGradientDirection} from '@/lib/library/look'
import {ART} from './art'
import type {CoverLayout} from './layouts'

interface Props extends CoverInks {
  art: CoverLayout['art']
  /** Tells apart what two covers of one kind show. */
  seed: number
  gradientDir: number
  /** How much darker it is, from 0 to 1. */
  veil: number
  isMirrored: boolean
  /** Height over width. */
  ratio: number
}

/** What is printed on a cover, drawn 100 wide. */
export const CoverArt = memo(function CoverArt(props: Props) {
  const {art, seed, gradientDir, veil, isMirrored, ratio, ground, tone, shine} = props
  const light = `light${useId().replace(/\W/g, '')}`
  const {start, end} = getGradientDirection(gradientDir)
  const h = 100 * ratio
  const Art = ART[art]
  return (
    <View style={styles.bleed}>
      <Svg viewBox={`0 0 100 ${h}`} width="100%" height="100%" preserveAspectRatio="none">
        <Defs>
          <LinearGradient id={light} x1={start.x} y1={start.y} x2={end.x} y2={end.y}>
            <Stop offset={0} stopColor={tone} />
            <Stop offset={1} stopColor={ground} />
          </LinearGradient>
        </Defs>
        <Rect width={100} height={h} fill={`url(#${light})`} />
        {veil > 0 && <Rect width={100} height={h} fill="#000000" opacity={veil} />}
        <G {...(isMirrored && {transform: 'translate(100 0) scale(-1 1)'})}>
          <Art h={h} seed={seed} ground={ground} tone={tone} shine={shine} />
        </G>
      </Svg>
    </View>
  )
})

const styles = StyleSheet.create({
  // Beyond the edge, as prints are, or the ground would shine through at it.
  bleed: {position: 'absolute', top: -1, bottom: -1, left: -1, right: -1},
})
