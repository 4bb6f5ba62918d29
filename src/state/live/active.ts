import {createSlot} from '@/base/slot'
import {createStore} from '@/base/store'
import {AUDIO_OWNER_TALK, requestAudioFocus} from '@/state/audio-focus'
import {SPACE_PLAYER_ROOM, spacePlayerRoom} from '@/state/shell/bar-metrics/space-player'
import {type LiveState, NO_LIVE} from './session/types'

/** The one live that goes on whatever page is open: the own one, or a talk that one is in. */
export const activeLive = createStore<LiveState>(NO_LIVE)

export const isOn = ({phase}: LiveState) => phase === 'starting' || phase === 'live'

/** Others can see it, also while its host is only just picking it up again. */
export const isOnAir = ({phase, startedAt}: LiveState) =>
  phase === 'live' || (phase === 'starting' && !!startedAt)

/** Something is sent from this phone, or is about to be. */
export const isHosting = () => activeLive.get().role === 'host' && isOn(activeLive.get())

export function setLiveMinimized(isMinimized: boolean) {
  // Whoever opens a talk wants to hear it: a book that rests in the player would keep it silent.
  if (!isMinimized && activeLive.get().kind) requestAudioFocus(AUDIO_OWNER_TALK)
  activeLive.set(state => ({...state, isMinimized}))
}

/** The live's code comes with the first one. */
export const endOwnLive = createSlot<[], Promise<void>>(
  'endOwnLive',
  Promise.resolve(),
  'a live of one’s own',
)

activeLive.subscribe(({phase, isMinimized}) =>
  spacePlayerRoom.set(isMinimized && phase !== 'idle' ? SPACE_PLAYER_ROOM : 0),
)
