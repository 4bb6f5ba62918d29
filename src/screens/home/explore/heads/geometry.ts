import type {ExploreTab} from '@/state/home/explore/tabs'
import {FOLLOWING} from '@/state/home/explore/tabs'
import {OPENING_GAP} from '@/state/stories/stories-flight/tray-metrics'

/** Between the header and a sentence, where no stories stand above it. */
export const HEAD_TOP = 6
const LINE = 27

/** What a tab's sentence takes before it is laid out. */
export const leastHead = (tab: ExploreTab) =>
  tab === FOLLOWING ? 0 : HEAD_TOP + LINE + OPENING_GAP
