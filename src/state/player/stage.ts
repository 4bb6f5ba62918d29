import {makeMutable} from 'react-native-reanimated'
import {createStore} from '@/base/store'

/** How large the spine shows the library's player: the small wave in its bar, or the open surface. */
const stage = createStore<'wave' | 'full'>('wave')

export const openPlayerFull = () => stage.set('full')
export const collapsePlayerToWave = () => stage.set('wave')
export const resetPlayerStage = collapsePlayerToWave

export const useSpinePlayerStage = () => stage.useValue()

/** The share of the track that was played, for motion that follows it without a redraw. */
export const audioProgressSV = makeMutable(0)
