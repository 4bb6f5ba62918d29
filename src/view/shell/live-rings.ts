import {useDrawn} from '@/components/useDrawn'
import {useFollowLiveStreams} from '@/state/live/live-now'

/** Marks the pictures of those who are live, once the first screen is there. */
export const useLiveRings = () => useFollowLiveStreams(useDrawn())
