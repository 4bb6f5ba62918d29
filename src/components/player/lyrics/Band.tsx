/*
 * Draws a gradient at one edge of a text, solid at that edge and clear towards the middle.
 */
import {LinearGradient} from 'expo-linear-gradient'
import {StyleSheet} from 'react-native'
import {hexToRgba} from './color'

/**
 * Exported because the lyrics view adds it to its bottom padding.
 */
export const BAND = 100

/** Lies over a text and lets it fade towards an edge. */
export function Band({edge, ground}: {edge: 'top' | 'bottom'; ground: string}) {
  // Both ends share one colour, so only the opacity changes along the fade.
  const colors = [hexToRgba(ground, 1), hexToRgba(ground, 0)] as const
  return (
    <LinearGradient
      colors={edge === 'top' ? colors : [colors[1], colors[0]]}
      style={[styles.band, edge === 'top' ? {top: 0} : {bottom: 0}]}
    />
  )
}

const styles = StyleSheet.create({
  band: {position: 'absolute', left: 0, right: 0, height: BAND, pointerEvents: 'none'},
})
