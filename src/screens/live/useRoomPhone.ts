import {useEffect} from 'react'
import {keepAwake} from '@/platform/display'
import {useBlackWindow} from '@/screens/videos/VideoFeed/useBlackWindow'
import {AUDIO_OWNER_LIVE, registerAudioOwner, requestAudioFocus} from '@/state/audio-focus'

/** While a live is on, the phone stays awake, and in its room nothing else of the app sounds. */
export function useRoomPhone(isOn: boolean, isInFront: boolean) {
  useBlackWindow(isInFront)
  useEffect(() => {
    if (isOn) return keepAwake()
  }, [isOn])
  const isHeardAlone = isOn && isInFront
  useEffect(() => {
    if (!isHeardAlone) return
    const letGo = registerAudioOwner(AUDIO_OWNER_LIVE, () => {})
    requestAudioFocus(AUDIO_OWNER_LIVE)
    return letGo
  }, [isHeardAlone])
}
