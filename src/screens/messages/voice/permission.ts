import {useEffect, useState} from 'react'
import {logger} from '@/logger'
import {askForMicrophone, getMicrophonePermission} from '@/platform/audio'

/** The last answer. The button comes anew with each message that was sent, and is not drawn twice for that. */
let known: boolean | null = null

/** Whether the microphone may be used: null until it is known. */
export function useAudioPermissions() {
  const [hasPermission, setState] = useState(known)
  const setHasPermission = (isGranted: boolean) => {
    known = isGranted
    setState(isGranted)
  }
  useEffect(() => {
    getMicrophonePermission().then(
      answer => setHasPermission(answer === 'granted'),
      () => {},
    )
  }, [])
  const requestPermission = async (): Promise<boolean> => {
    try {
      const isGranted = (await askForMicrophone()) === 'granted'
      setHasPermission(isGranted)
      return isGranted
    } catch (error) {
      logger.error('Failed to request audio permissions', {safeMessage: String(error)})
      setHasPermission(false)
      return false
    }
  }
  return {hasPermission, requestPermission}
}
