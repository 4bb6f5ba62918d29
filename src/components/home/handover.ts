import {useState} from 'react'
import {type SharedValue, useAnimatedReaction, useDerivedValue} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {exploreScrollY, exploreTabsY} from '@/state/home/explore/scroll'
import {useClusterFaces} from '@/state/stories/stories-flight/cluster'
import {flightK, flightShown, storiesGone, tabAway} from '@/state/stories/stories-flight/flight'
import {TOP_DOOR} from '@/state/stories/stories-flight/tray-metrics'

export const HOME_HEADER_HEIGHT = 52
/** The height of the explore page's own row of tabs. */
export const BAR_H = 44

/** The story faces gather beside the way back: so many, so large, so far apart. */
export const CLUSTER = {most: 3, size: 26, step: 12}
export const CLUSTER_W = CLUSTER.size + (CLUSTER.most - 1) * CLUSTER.step
/** Where the middle of the top row begins: the mark of the way back leaves some of its door free. */
export const SEAT_AT = TOP_DOOR - 8

/** How much the explore room is the one in front, for what only it shows in the header. */
function nearRoom(at: number, index: number): number {
  'worklet'
  return index < 0 ? 0 : Math.max(0, 1 - 3 * Math.abs(at - index))
}

/**
 * The explore page's row of tabs slides under the header, and its words take the place of the rooms there:
 * `handover` goes from 0 to 1 with the finger.
 */
export function useTabsHandover(at: SharedValue<number>, exploreIdx: number) {
  const [isOver, setIsOver] = useState(false)
  const handover = useDerivedValue(() => {
    const under = (exploreScrollY.get() - exploreTabsY.get()) / BAR_H
    return Math.min(1, Math.max(0, under)) * nearRoom(at.get(), exploreIdx)
  })
  useAnimatedReaction(
    () => handover.get() > 0.5,
    (now, before) => {
      if (now !== before && (now || before !== null)) scheduleOnRN(setIsOver, now)
    },
  )
  return {handover, isOver}
}

/** How far the story faces have flown into the header, and how much of them shows. */
export interface FacesFlight {
  k: SharedValue<number>
  shown: SharedValue<number>
}

/** What stands in the place of the story faces moves aside by both. */
export function useFacesFlight(at: SharedValue<number>, exploreIdx: number): FacesFlight {
  const hasFaces = useClusterFaces().some(({fades}) => !fades)
  const k = useDerivedValue(() => flightK(exploreScrollY.get(), tabAway.get()))
  const shown = useDerivedValue(() =>
    hasFaces ? nearRoom(at.get(), exploreIdx) * flightShown.get() * (1 - storiesGone.get()) : 0,
  )
  return {k, shown}
}
