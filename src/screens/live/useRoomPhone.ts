import {useEffect} from 'react'
import {keepAwake} from '@/platform/display'
import {useBlackWindow} from '@/screens/videos/VideoFeed/useBlackWindow'
import {AUDIO_OWNER_LIVE, registerAudioOwner, requestAudioFocus} from '@/state/audio-focus'

/** While a live is on, the phone stays awake, and nothing else in the app sounds. */
export function useRoomPhone(isOn: boolean) {
  useBlackWindow(true)
  useEffect(() => {
    if (!isOn) return
    const sleep = keepAwake()
    const letGo = registerAudioOwner(AUDIO_OWNER_LIVE, () => {})
    requestAudioFocus(AUDIO_OWNER_LIVE)
    return () => {
      sleep()
      letGo()
    }
  }, [isOn])
}
