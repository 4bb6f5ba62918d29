import {useEffect} from 'react'
import {makeMutable, useAnimatedStyle, withTiming} from 'react-native-reanimated'
import type {ListScrollHandlers} from '@/components/List/ScrollProvider'

const MOVE = {duration: 180}
/** A list that is this close to its top brings the sentence back. */
const NEAR_TOP = 4

/** How far the sentence of the business tab has left its place to a room that is read. */
export const businessHeadAway = makeMutable(0)

/** While somebody reads on in a room of the business, the sentence above leaves it its place. */
export function useHeadAway(room: string | undefined, height: number) {
  useEffect(() => businessHeadAway.set(room ? 0 : withTiming(0, MOVE)), [room])
  useEffect(() => () => businessHeadAway.set(0), [])
  const onScroll: ListScrollHandlers['onScroll'] = ({contentOffset: {y}}) => {
    'worklet'
    const away = businessHeadAway.get()
    if (y > height && away === 0) businessHeadAway.set(withTiming(1, MOVE))
    if (y < NEAR_TOP && away === 1) businessHeadAway.set(withTiming(0, MOVE))
  }
  const moved = useAnimatedStyle(() => ({
    transform: [{translateY: -businessHeadAway.get() * height}],
  }))
  // What moves up still reaches the foot of the page.
  return {onScroll, style: [{flex: 1}, room !== undefined && {marginBottom: -height}, moved]}
}
