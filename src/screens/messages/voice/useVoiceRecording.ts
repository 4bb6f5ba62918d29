import {useLingui} from '@lingui/react/macro'
import {useEffect} from 'react'
import * as Toast from '@/components/Toast'
import {stopVoice} from '@/state/messages/voice/player'
import {
  cancelRecording,
  startRecording,
  stopRecording,
  useRecordingState,
} from '@/state/messages/voice/recording'
import {useAudioPermissions} from './permission'

/** A voice note while it is spoken. It is dropped with the screen. */
export function useVoiceRecording() {
  const {t} = useLingui()
  const {requestPermission} = useAudioPermissions()
  const recording = useRecordingState()
  useEffect(() => () => void cancelRecording(), [])
  const start = async () => {
    if (!(await requestPermission())) {
      Toast.show(t`Allow the microphone in your phone’s settings to record a voice message.`, {
        type: 'error',
      })
      return
    }
    stopVoice()
    try {
      await startRecording()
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
