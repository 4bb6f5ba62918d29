import {useEffect, useEffectEvent, useState} from 'react'
import {useAppState} from '@/platform/app-state'
import {getCameraPermission, requestCameraPermission} from '@/platform/camera'
import type {PermissionAnswer} from '@/platform/permission'

/** Whether the camera may be used; undefined until that is known. It is asked for once, when it is in front. */
export function useCameraPermission(isActive: boolean) {
  const [answer, setAnswer] = useState<PermissionAnswer>()
  const [hasAsked, setAsked] = useState(false)
  const isInFront = useAppState() === 'active'

  const ask = async () => {
    setAsked(true)
    await requestCameraPermission().catch(() => false)
    setAnswer(await getCameraPermission())
  }
  const look = useEffectEvent(async () => {
    const standing = await getCameraPermission()
    setAnswer(standing)
    if (standing === 'undetermined' && !hasAsked && isActive) void ask()
  })
  // It may have been given in the system's settings meanwhile.
  useEffect(() => {
    if (isInFront) void look().catch(() => setAnswer('denied'))
  }, [isInFront, isActive])
  return {answer, ask}
}
