import {useEffect, useEffectEvent, useRef} from 'react'
import {dropImage} from '@/platform/photos'
import {type CameraSound, type Shot, type ShotNotes, shotLeft} from '@/state/stories/publish/aside'

interface Held {
  shot?: Shot
  notes: ShotNotes
  sound?: CameraSound
}

interface Place {
  isOverHome: boolean
  isActive: boolean
}

/**
 * The file of a shot goes with the camera, unless somebody else has it by then. Over Home the shot waits
 * for its writer, whatever takes the camera away: a link, or another account's turn.
 */
export function useShotFile({shot, notes, sound}: Held, {isOverHome, isActive}: Place) {
  const handedOn = useRef<string>(undefined)
  const dropFile = () => {
    if (shot?.isTaken && handedOn.current !== shot.uri) dropImage(shot.uri)
  }
  const end = useEffectEvent(() => {
    if (!isOverHome) dropFile()
  })
  useEffect(() => () => end(), [])
  useEffect(() => {
    if (isOverHome && isActive) shotLeft.set(shot ? {shot, notes, sound, mode: 'either'} : null)
  }, [isOverHome, isActive, shot, notes, sound])
  return {
    dropFile,
    handOn() {
      handedOn.current = shot?.uri
      if (isOverHome) shotLeft.set(null)
    },
  }
}
