import {i18n} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {createOnce} from '@/base/once'
import {showNotice} from '@/components/NoticeSheet'
import type {LiveStreamRecord} from '@/lib/live/api/streaming/streams'
import {activeLive, isOnAir} from '@/state/live/active'
import {mayLeaveOwn} from '@/state/live/may-leave-own'
import {quitLive} from '@/state/live/session/own'
import {currentAccount} from '@/state/session/current-account'
import {joinAsListener, resumeHosting, startHosting} from '@/state/talks/ActiveSpace'
import {activeSpace, setSpaceMinimized, spaceOf} from '@/state/talks/space'
import type {NewTalk} from '@/state/talks/start'

/** A talk of one's own. Its room is open by the time that this answers. */
export async function startTalk(talk: NewTalk) {
  const body = i18n._(msg`To begin another, end this one first.`)
  if (!(await mayLeaveOwn(body, i18n._(msg`End it and begin`)))) return false
  void startHosting(talk)
  return true
}

/** Opens the room of somebody's talk: the one that one is in, one's own again, or another. */
export async function openTalk(stream: LiveStreamRecord) {
  const {space: now, connectionState} = activeSpace.get()
  if (now?.id === stream.id && connectionState !== 'error') return setSpaceMinimized(false)
  if (stream.broadcasterDid === currentAccount.get()?.did) return resumeHosting()
  const body = i18n._(msg`To listen to this talk, end your own first.`)
  if (!(await mayLeaveOwn(body, i18n._(msg`End mine and listen`)))) return
  await joinAsListener(spaceOf(stream))
}

const askOnce = createOnce(showNotice)

/** The way out of the room, and of the mini player. */
export async function leaveTalk() {
  const now = activeLive.get()
  if (now.role === 'host' && isOnAir(now)) {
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
  quitLive()
}
