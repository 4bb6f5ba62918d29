import {type Ref, useImperativeHandle, useRef} from 'react'
import {type HostInstance, StyleSheet, View} from 'react-native'
import {Mark} from '@/components/InitialsFace/Logo'
import {captureDrawing} from '@/platform/view-capture'

export interface PlaceholderCanvasRef {
  /** The picture's file, or nothing when none could be taken. */
  capture: () => Promise<string | undefined>
}

const EDGE = 750

/** The picture of an account without one. It is drawn out of sight. */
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
      <View ref={view} collapsable={false} style={styles.square}>
        <Mark width={425} fill="#C0C0C0" />
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  away: {position: 'absolute', top: -2000},
  square: {
    width: EDGE,
    height: EDGE,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#E8E8E8',
  },
})
