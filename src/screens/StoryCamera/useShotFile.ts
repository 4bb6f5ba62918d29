import {useEffect, useEffectEvent, useRef} from 'react'
import {dropImage} from '@/platform/photos'
import type {Shot} from '@/state/stories/publish/aside'

/** The file of a shot goes with the camera, unless somebody else has it by then. */
export function useShotFile(shot: Shot | undefined) {
  const handedOn = useRef<string>(undefined)
  const dropFile = () => {
    if (shot?.isTaken && handedOn.current !== shot.uri) dropImage(shot.uri)
  }
  const end = useEffectEvent(dropFile)
  useEffect(() => () => end(), [])
  return {
    dropFile,
    handOn() {
      handedOn.current = shot?.uri
    },
  }
}
