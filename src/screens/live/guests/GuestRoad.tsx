import {useLingui} from '@lingui/react/macro'
import {useEffect, useEffectEvent} from 'react'
import {StyleSheet, View} from 'react-native'
import {attempt} from '@/base/attempt'
import {AskCard} from '@/components/live/AskCard'
import {LIVE} from '@/components/live/look'
import {showNotice} from '@/components/NoticeSheet'
import * as Toast from '@/components/Toast'
import {isForbidden} from '@/lib/live/forbidden'
import {openAppSettings} from '@/platform/app-settings'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {useOwnPlace, wishesToTalk} from '@/state/live/own-place'
import {useApproveGuestMutation, useRejectGuestMutation} from '@/state/live/queries/guests'
import type {LiveSession} from '@/state/live/session/useLiveSession'

/**
 * Asks who was invited to talk, opens the microphone of whose hand was taken, and closes it when the host
 * takes somebody off the stage.
 */
export const GuestRoad = ({session, isHost}: {session: Road; isHost: boolean}) =>
  isHost ? null : <OwnRoad session={session} />

type Road = Pick<LiveSession, 'streamId' | 'hostDid' | 'onMic' | 'openMic' | 'closeMic'>

function OwnRoad({session}: {session: Road}) {
  const {t} = useLingui()
  const {top} = useSafeAreaInsets()
  const {streamId = '', hostDid, onMic, openMic, closeMic} = session
  const {did, status, isOn, show, ask, leave} = useOwnPlace(streamId)
  const {mutateAsync: approve} = useApproveGuestMutation()
  const {mutateAsync: reject} = useRejectGuestMutation()
  const wishes = wishesToTalk.useValue(wish => !!streamId && wish === streamId)

  // A hand that was up before the app was closed is still up.
  useEffect(() => {
    if (status === 'requested') wishesToTalk.set(streamId)
  }, [status, streamId])

  const talk = useEffectEvent(async () => {
    wishesToTalk.set(undefined)
    try {
      await openMic()
    } catch (error) {
      await leave()
      if (!isForbidden(error))
        return Toast.showError(error, t`Your microphone could not be opened.`)
      const answer = await showNotice({
        title: t`The microphone is off`,
        body: t`Allow it in your phone’s settings to join the talk.`,
        actions: [
          {key: 'settings', label: t`Open settings`, tone: 'strong'},
          {key: 'close', label: t`Not now`},
        ],
      })
      if (answer === 'settings') void openAppSettings()
    }
  })
  useEffect(() => {
    if (wishes && isOn) void talk()
  }, [wishes, isOn])

  const isOff = status === 'kicked' || status === 'left' || status === 'rejected'
  const wasSentOff = useEffectEvent(() => {
    closeMic()
    if (status === 'kicked') Toast.show(t`The host ended your turn to talk`)
  })
  const wasRefused = useEffectEvent(() => {
    if (wishesToTalk.get() !== streamId) return
    wishesToTalk.set(undefined)
    Toast.show(t`The host can’t let you talk right now`)
  })
  useEffect(() => {
    if (isOff && onMic) wasSentOff()
  }, [isOff, onMic])
  useEffect(() => {
    if (status === 'rejected') wasRefused()
  }, [status])

  // Whoever leaves the room leaves the stage, and can raise a hand again when they come back.
  const goOff = useEffectEvent(() => {
    if (wishesToTalk.get() === streamId) wishesToTalk.set(undefined)
    if (isOn || status === 'requested') void leave()
  })
  useEffect(() => () => goOff(), [])

  if (status !== 'invited') return null
  const answer = async (isYes: boolean) => {
    await attempt(async () => {
      await (isYes ? approve : reject)({streamId, guestDid: did})
      if (isYes) wishesToTalk.set(streamId)
      await show(isYes ? 'approved' : 'left')
    }, Toast.showError)
    void ask()
  }
  return (
    <View style={[styles.place, {top: top + 6 + LIVE.HEAD + 10}]}>
      <AskCard
        testID="liveInvited"
        did={hostDid}
        text={name => t`${name} invites you to join the talk`}
        yes={t`Talk`}
        no={t`Not now`}
        onAnswer={answer}
      />
    </View>
  )
}

const styles = StyleSheet.create({
  place: {position: 'absolute', left: LIVE.SIDE, right: LIVE.SIDE, pointerEvents: 'box-none'},
})
