import {useEffect, useState} from 'react'
import {logger} from '@/logger'
import {askForMicrophone, getMicrophonePermission} from '@/platform/audio'

/** Whether the microphone may be used: null until it is known. */
export function useAudioPermissions() {
  const [hasPermission, setHasPermission] = useState<boolean | null>(null)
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
