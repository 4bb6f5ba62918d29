import {type Ref, useImperativeHandle, useRef} from 'react'
import {type HostInstance, StyleSheet, View} from 'react-native'
import {Mark} from '@/components/star/Logo'
import {captureDrawing} from '@/platform/view-capture'

export interface PlaceholderCanvasRef {
  /** The picture's file, or nothing when none could be taken. */
  capture: () => Promise<string | undefined>
}

const EDGE = 750
/** What the sign takes of the picture's width. */
const SHARE = 0.57
const INK = '#C0C0C0'

/** The picture of an account without one. */
export const PlaceholderFace = ({size}: {size: number}) => (
  <View style={[styles.square, {width: size, height: size, borderRadius: size / 2}]}>
    <Mark width={size * SHARE} fill={INK} />
  </View>
)

/** The same, drawn out of sight to be saved. */
export function PlaceholderCanvas({ref}: {ref: Ref<PlaceholderCanvasRef>}) {
  const view = useRef<HostInstance>(null)
  useImperativeHandle(ref, () => ({
    capture: () => captureDrawing(view, {fileName: 'placeholderAvatar', edge: EDGE, quality: 0.8}),
  }))
  return (
    <View
      aria-hidden
      importantForAccessibility="no-hide-descendants"
      pointerEvents="none"
      style={styles.away}
    >
      <View ref={view} collapsable={false} style={[styles.square, styles.whole]}>
        <Mark width={EDGE * SHARE} fill={INK} />
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  away: {position: 'absolute', top: -2000},
  whole: {width: EDGE, height: EDGE},
  square: {
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#E8E8E8',
  },
})
