import {useA11y} from '@/state/device/a11y'
import {useIsScreenInFront} from '@/state/shell/navigation/in-front'

/** What moves without end stands still for those who want that, and under another screen. */
export function useIsStill(): boolean {
  const {reduceMotionEnabled} = useA11y()
  return !useIsScreenInFront() || reduceMotionEnabled
}
