import {useRef, useState} from 'react'
import {useSharedValue, withTiming} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'

const IN_MS = 250
const OUT_MS = 200

/** The focused view that fills the workspace, and how far it has come. */
export function useZoomState() {
  const [activeZoom, setActiveZoom] = useState<string | null>(null)
  const progress = useSharedValue(0)
  const moves = useRef(0)
  const zoomIn = (key: string) => {
    moves.current++
    setActiveZoom(key)
    progress.set(withTiming(1, {duration: IN_MS}))
  }
  const zoomOut = () => {
    const move = ++moves.current
    // Its end is told late: a view can be on its way in again by then.
    const clear = () => {
      if (moves.current === move) setActiveZoom(null)
    }
    progress.set(
      withTiming(0, {duration: OUT_MS}, finished => {
        'worklet'
        if (finished) scheduleOnRN(clear)
      }),
    )
  }
  return {activeZoom, progress, zoomIn, zoomOut}
}
