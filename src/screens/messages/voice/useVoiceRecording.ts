import {useLingui} from '@lingui/react/macro'
import {useEffect} from 'react'
import * as Toast from '@/components/Toast'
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
import {useAudioPermissions} from './permission'

/** Asks before what was spoken is gone. Meanwhile it pauses. */
export function useMayDropRecording() {
  const {t} = useLingui()
  return async () => {
    const goOn = pauseRecording()
    const isSure = await askFirst({
      title: t`Discard the recording?`,
      message: t`You have not sent it yet.`,
      no: t`Keep it`,
      yes: t`Discard`,
      isDestructive: true,
    })
    if (isSure) await cancelRecording()
    goOn()
    return isSure
  }
}

/** A voice note while it is spoken into a field. It is dropped with the field. */
export function useVoiceRecording(field: object) {
  const {t} = useLingui()
  const {requestPermission} = useAudioPermissions()
  const recording = useRecordingOf(field)
  const mayDrop = useMayDropRecording()
  useEffect(() => () => void cancelRecording(field), [field])
  const start = async () => {
    if (!(await requestPermission())) {
      Toast.show(t`Allow the microphone in your phone’s settings to record a voice message.`, {
        type: 'error',
      })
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
