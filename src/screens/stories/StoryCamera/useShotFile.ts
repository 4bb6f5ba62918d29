import {useEffect, useEffectEvent, useRef, useState} from 'react'
import {whileSamePerson} from '@/base/account-scope'
import {dropImage} from '@/platform/photos'
import {type CameraSound, type Shot, type ShotNotes, shotLeft} from '@/state/stories/publish/aside'

interface Held {
  shot?: Shot
  notes: ShotNotes
  sound?: CameraSound
}

/**
 * The file of a shot goes with the camera, unless somebody else has it by then. Over Home the shot waits
 * for its writer, whatever takes the camera away: a link, or another account's turn.
 */
export function useShotFile({shot, notes, sound}: Held, isOverHome: boolean) {
  const [isOwners] = useState(whileSamePerson)
  const handedOn = useRef<string>(undefined)
  const dropFile = () => {
    if (shot?.isTaken && handedOn.current !== shot.uri) dropImage(shot.uri)
  }
  const end = useEffectEvent(() => {
    if (!isOverHome) dropFile()
  })
  useEffect(() => () => end(), [])
  const keep = (taken?: Shot) =>
    shotLeft.set(taken ? {shot: taken, notes, sound, mode: 'either'} : null)
  const keepHere = useEffectEvent(keep)
  useEffect(() => {
    if (!isOverHome || !isOwners()) return
    // A film can end while the camera goes.
    keepHere(handedOn.current === shot?.uri ? undefined : shot)
  }, [isOverHome, isOwners, shot, notes, sound])
  return {
    dropFile,
    /** For a shot that came when the camera had gone. */
    keepLate(taken: Shot) {
      if (isOverHome && isOwners()) keep(taken)
      else dropImage(taken.uri)
    },
    handOn() {
      handedOn.current = shot?.uri
      if (isOverHome) shotLeft.set(null)
    },
  }
}
