import {activeLive, isHosting, isOn} from '@/state/live/active'
import {live} from '@/state/live/session/own'
import {activeSpace, type SpaceRecord} from './space'
import type {NewTalk} from './start'

/** Begins a talk of one's own. */
export const startHosting = (talk: NewTalk) => live.start({...talk, media: 'audio', kind: 'space'})

/** The space that one was in is left first. */
export async function joinAsListener(space: SpaceRecord) {
  const {phase, kind} = activeLive.get()
  if (isHosting() || (kind && phase === 'starting')) return
  const {id: streamId, roomId, broadcasterDid: hostDid, title, startedAt, viewerCount = 0} = space
  const watching = live.watch({streamId, roomId, hostDid, title, startedAt, kind: 'space'})
  activeSpace.set(state => ({...state, viewerCount}))
  await watching
}

/** A host whose app was closed goes on with what still runs. */
export async function resumeHosting() {
  if (isOn(activeLive.get())) return
  await live.resume('space')
  // It goes on without this phone.
  if (activeLive.get().phase === 'error') live.leave()
}
