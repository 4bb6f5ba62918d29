import {useDrawn} from '@/components/useDrawn'
import {IS_GAMES_APP} from '@/env'
import {useFollowLiveStreams} from '@/state/live/live-now'

/** Marks the pictures of those who are live, once the first screen is there. Players look for other things. */
export const useLiveRings = () => useFollowLiveStreams(useDrawn() && !IS_GAMES_APP)
