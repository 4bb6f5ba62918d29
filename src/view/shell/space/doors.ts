import {i18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {createOnce} from '@/base/once'
import {showNotice} from '@/components/NoticeSheet'
import * as Toast from '@/components/Toast'
import type {LiveStreamRecord} from '@/lib/api/mirvak/streaming/streams'
import {hosting} from '@/state/live/hosting'
import {createAfresh} from '@/state/live/session/on-server'
import {currentAccount} from '@/state/session/current-account'
import {space} from '@/state/space/ActiveSpace'
import {activeSpace, setSpaceMinimized, spaceOf} from '@/state/space/space'

/** A talk of one's own. Its room is open by the time that this answers. */
export const startTalk = createOnce(async ({title}: {title: string}) => {
  try {
    const made = await createAfresh({title, type: 'audio', kind: 'space', visibility: 'public'})
    void space.startHosting(spaceOf(made.stream, made.room))
    return true
  } catch (error) {
    Toast.showError(error)
    return false
  }
})

/** Nobody is in two lives at a time. Who leads one is asked before it ends. */
const mayLeaveOwn = createOnce(async () => {
  const answer = await showNotice({
    title: i18n._(msg`You are live yourself`),
    body: i18n._(msg`To listen to this talk, end your own first.`),
    actions: [
      {key: 'end', label: i18n._(msg`End mine and listen`), tone: 'strong'},
      {key: 'stay', label: i18n._(msg`Stay live`)},
    ],
  })
  if (answer !== 'end') return false
  await hosting.get()?.end()
  return true
})

/** Opens the room of somebody's talk: the one that one is in, one's own again, or another. */
export async function openTalk(stream: LiveStreamRecord) {
  const {space: now, connectionState} = activeSpace.get()
  if (now?.id === stream.id && connectionState !== 'error') return setSpaceMinimized(false)
  if (stream.broadcasterDid === currentAccount.get()?.did) return space.resumeHosting()
  if (hosting.get() && !(await mayLeaveOwn())) return
  await space.joinAsListener(spaceOf(stream))
}

const askOnce = createOnce(showNotice)

/** The way out of the room, and of the mini player. */
export async function leaveTalk() {
  const {role, connectionState} = activeSpace.get()
  if (role === 'host' && connectionState === 'hosting') {
    const answer = await askOnce({
      title: i18n._(msg`End your talk?`),
      body: i18n._(msg`It is over for everybody who listens.`),
      actions: [
        {key: 'end', label: i18n._(msg`End`), tone: 'strong'},
        {key: 'stay', label: i18n._(msg`Stay`)},
      ],
    })
    if (answer !== 'end') return
  }
  await space.leave()
}
