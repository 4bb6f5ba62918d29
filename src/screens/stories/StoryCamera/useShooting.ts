import {useEffect, useRef, useState} from 'react'
import {useStore} from '@/base/store'
import {onAppStateChange} from '@/platform/app-state'
import {askForMicrophone, getMicrophonePermission} from '@/platform/audio'
import type {CameraHandle} from '@/platform/camera-view'
import {useHaptics} from '@/state/preferences/useHaptics'
import {useIsInSight} from '@/state/shell/in-sight'
import {createShooting} from '@/state/stories/camera/shooting'
import type {Shot} from '@/state/stories/publish/aside'

interface Means {
  playSound: () => void
  onFlash: () => void
  onShot: (shot: Shot) => void
  /** One that came when the camera had gone. */
  onLate: (shot: Shot) => void
}

const mayHear = async () =>
  (await getMicrophonePermission()) === 'granted' || (await askForMicrophone()) === 'granted'

/** The order of things of the camera that this view draws. It ends with the view. */
export function useShooting(means: Means, isActive: boolean) {
  const haptics = useHaptics()
  const camera = useRef<CameraHandle>(null)
  const latest = useRef(means)
  const tick = useRef(() => {})
  useEffect(() => {
    latest.current = means
    tick.current = () => haptics('Light')
  })
  const [shooting] = useState(() =>
    createShooting({
      camera: () => camera.current,
      mayHear,
      playSound: () => latest.current.playSound(),
      tick: () => tick.current(),
      onFlash: () => latest.current.onFlash(),
      onShot: shot => latest.current.onShot(shot),
      onLate: shot => latest.current.onLate(shot),
    }),
  )
  useEffect(() => {
    const listener = onAppStateChange(state => {
      if (state !== 'active') shooting.putAway()
    })
    return () => {
      listener.remove()
      shooting.leave()
    }
  }, [shooting])
  const isInSight = useIsInSight() && isActive
  useEffect(() => {
    if (!isInSight) shooting.putAway()
  }, [shooting, isInSight])
  const {does, ...now} = useStore(shooting.state)
  return {camera, shooting, ...now, isRecording: does === 'filming'}
}
