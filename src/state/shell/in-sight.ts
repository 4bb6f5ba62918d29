import {useIsBehind} from '@/state/shell/layers'
import {useIsScreenInFront} from '@/state/shell/navigation/in-front'

/** Whether the view can be seen and touched: its screen is in front, and no layer lies over it. */
export function useIsInSight(): boolean {
  const isBehind = useIsBehind()
  return useIsScreenInFront() && !isBehind
}
