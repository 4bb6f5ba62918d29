import {useLingui} from '@lingui/react/macro'
import {useEffect, useEffectEvent, useLayoutEffect, useState} from 'react'
import {StyleSheet, View} from 'react-native'
import {attempt} from '@/base/attempt'
import {useAnnounced} from '@/components/kit/announced'
import {InFront} from '@/components/layer/Layer'
import {AskCard} from '@/components/live/AskCard'
import {LIVE} from '@/components/live/look'
import {showNotice} from '@/components/NoticeSheet'
import * as Toast from '@/components/Toast'
import {isForbidden} from '@/lib/live/forbidden'
import {openAppSettings} from '@/platform/app-settings'
import {onAppStateChange} from '@/platform/app-state'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {useOwnPlace, wishesToTalk} from '@/state/live/own-place'
import {useApproveGuestMutation, useRejectGuestMutation} from '@/state/live/queries/guests'
import type {LiveSession} from '@/state/live/session/useLiveSession'
import {catchTapsUntilRest} from '@/state/shell/layers'

interface Props {
  session: Pick<LiveSession, 'streamId' | 'hostDid' | 'onMic' | 'openMic' | 'closeMic'>
  /** The room can be seen. */
  isInFront: boolean
  /** Its questions lie over the whole app: the room may be small. */
  isOverApp?: boolean
}

/**
 * Asks who was invited to talk, opens the microphone of whose hand was taken, and closes it when the host
 * takes somebody off the stage.
 */
export const GuestRoad = ({isHost, ...props}: Props & {isHost: boolean}) =>
  isHost ? null : <OwnRoad {...props} />

function OwnRoad({session, isInFront, isOverApp = false}: Props) {
  const {t} = useLingui()
  const {top} = useSafeAreaInsets()
  const {streamId = '', hostDid, onMic, openMic, closeMic} = session
  const {did, status, isOn, show, ask, leave} = useOwnPlace(streamId)
  const {mutateAsync: approve} = useApproveGuestMutation()
  const {mutateAsync: reject} = useRejectGuestMutation()
  useAnnounced(onMic && t`Everybody can hear you now`)
  const wishes = wishesToTalk.useValue(wish => !!streamId && wish === streamId)

  // Who has looked elsewhere since the hand went up is not heard unawares: they are asked once it is taken.
  const [hasLeft, setHasLeft] = useState(false)
  useEffect(() => {
    if (!wishes) return
    const away = onAppStateChange(state => {
      if (state === 'background') setHasLeft(true)
    })
    return () => {
      away.remove()
      setHasLeft(false)
    }
  }, [wishes])
  useEffect(() => {
    if (wishes && !isInFront) setHasLeft(true)
  }, [wishes, isInFront])
  // A hand that was up before the app was closed is still up.
  useEffect(() => {
    if (status !== 'requested' || wishesToTalk.get() === streamId) return
    wishesToTalk.set(streamId)
    setHasLeft(true)
  }, [status, streamId])

  const talk = async () => {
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
  }
  const isTaken = wishes && isOn
  const opensItself = isTaken && isInFront && !hasLeft
  const begin = useEffectEvent(() => void talk())
  useEffect(() => {
    if (opensItself) begin()
  }, [opensItself])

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

  const isInvited = status === 'invited'
  const isAsked = isInvited || (isTaken && hasLeft)
  // Its buttons can come up under a finger, and one of them opens the microphone.
  useLayoutEffect(() => {
    if (isAsked) catchTapsUntilRest()
  }, [isAsked])
  if (!isAsked) return null
  const answerInvitation = async (isYes: boolean) => {
    await attempt(async () => {
      await (isYes ? approve : reject)({streamId, guestDid: did})
      await show(isYes ? 'approved' : 'left')
      if (isYes) void talk()
    }, Toast.showError)
    void ask()
  }
  const answerTaken = async (isYes: boolean) => {
    if (isYes) return talk()
    wishesToTalk.set(undefined)
    await leave()
  }
  const card = (
    <View style={[styles.place, {top: top + 6 + LIVE.HEAD + 10}]}>
      <AskCard
        testID={isInvited ? 'liveInvited' : 'liveTaken'}
        did={hostDid}
        text={name =>
          isInvited ? t`${name} invites you to join the talk` : t`${name} lets you talk`
        }
        yes={t`Talk`}
        no={t`Not now`}
        isSolid={isOverApp}
        onAnswer={isInvited ? answerInvitation : answerTaken}
      />
    </View>
  )
  return isOverApp ? <InFront above>{card}</InFront> : card
}

const styles = StyleSheet.create({
  place: {position: 'absolute', left: LIVE.SIDE, right: LIVE.SIDE, pointerEvents: 'box-none'},
})
