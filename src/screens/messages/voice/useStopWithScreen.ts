import {useIsFocused} from '@react-navigation/native'
import {useEffect} from 'react'
import {stopVoice} from '@/state/messages/voice/player'

/** A voice note is heard no longer than its page is in front. */
export function useVoiceStopsWithScreen() {
  const isInFront = useIsFocused()
  useEffect(() => {
    if (isInFront) return stopVoice
  }, [isInFront])
}
