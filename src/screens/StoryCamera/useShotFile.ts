import {useEffect, useEffectEvent, useRef} from 'react'
import {dropImage} from '@/platform/photos'
import type {Shot} from '@/state/stories/publish/aside'

/**
 * The file of a shot goes with the camera, unless somebody else has it by then. Asked for a shot that
 * nobody has, `keeps` can still take it.
 */
export function useShotFile(shot: Shot | undefined, keeps: (shot: Shot) => boolean) {
  const handedOn = useRef<string>(undefined)
  const isHeld = () => !!shot && handedOn.current !== shot.uri
  const dropFile = () => {
    if (shot?.isTaken && isHeld()) dropImage(shot.uri)
  }
  const end = useEffectEvent(() => {
    if (shot && isHeld() && !keeps(shot)) dropFile()
  })
  useEffect(() => () => end(), [])
  return {
    dropFile,
    handOn() {
      handedOn.current = shot?.uri
    },
  }
}
