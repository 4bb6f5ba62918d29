import {useLingui} from '@lingui/react/macro'
import {useEffect} from 'react'
import {useIsHere} from '@/base/useIsHere'
import * as Toast from '@/components/Toast'
import {tellBlocked} from '@/components/tell-blocked'
import {stopVoice} from '@/state/messages/voice/player'
import {
  cancelRecording,
  isRecordingElsewhere,
  pauseRecording,
  startRecording,
  stopRecording,
  useRecordingOf,
} from '@/state/messages/voice/recording'
import {askFirst} from '@/state/shell/ask-first'
import {useIsInSight} from '@/state/shell/in-sight'
import {useAudioPermissions} from './permission'

/** Asks before what was spoken is gone, in a chat unless `message` says otherwise. Meanwhile it pauses. */
export function useMayDropRecording(message?: string) {
  const {t} = useLingui()
  return async () => {
    const goOn = pauseRecording()
    const isSure = await askFirst({
      title: t`Discard the recording?`,
      message: message ?? t`You have not sent it yet.`,
      no: t`Keep it`,
      yes: t`Discard`,
      isDestructive: true,
    })
    if (isSure) await cancelRecording()
    goOn()
    return isSure
  }
}

/** A voice note while it is spoken into a field. It pauses out of sight, and is dropped with the field. */
export function useVoiceRecording(field: object) {
  const {t} = useLingui()
  const {requestPermission} = useAudioPermissions()
  const recording = useRecordingOf(field)
  const mayDrop = useMayDropRecording()
  const isInSight = useIsInSight()
  const isHere = useIsHere(isInSight)
  const isWaiting = recording.isRecording && !isInSight
  useEffect(() => () => void cancelRecording(field), [field])
  useEffect(() => (isWaiting ? pauseRecording() : undefined), [isWaiting])
  const start = async () => {
    const isAllowed = await requestPermission()
    if (!isHere()) return
    if (!isAllowed) {
      tellBlocked(t`Allow the microphone in your phone’s settings to record a voice message.`)
      return
    }
    if (isRecordingElsewhere(field) && !(await mayDrop())) return
    stopVoice()
    try {
      await startRecording(field)
    } catch (error) {
      Toast.showError(error, t`The recording could not be started.`)
    }
  }
  const stop = async () => {
    try {
      return await stopRecording()
    } catch (error) {
      Toast.showError(error, t`Nothing was recorded.`)
    }
  }
  return {...recording, startRecording: start, stopRecording: stop, cancelRecording}
}
