import {useEffect, useRef, useState} from 'react'
import {useStore} from '@/base/store'
import {onAppStateChange} from '@/platform/app-state'
import {askForMicrophone, getMicrophonePermission} from '@/platform/audio'
import type {CameraHandle} from '@/platform/camera-view'
import {dropImage} from '@/platform/photos'
import {useHaptics} from '@/state/preferences/useHaptics'
import {createShooting} from '@/state/stories/camera/shooting'
import type {Shot} from '@/state/stories/publish/aside'

interface Means {
  playSound: () => void
  onFlash: () => void
  onShot: (shot: Shot) => void
}

const mayHear = async () =>
  (await getMicrophonePermission()) === 'granted' || (await askForMicrophone()) === 'granted'

/** The order of things of the camera that this view draws. It ends with the view. */
export function useShooting(means: Means) {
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
      onLate: ({uri}) => dropImage(uri),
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
  const {does, ...now} = useStore(shooting.state)
  return {camera, shooting, ...now, isRecording: does === 'filming'}
}
