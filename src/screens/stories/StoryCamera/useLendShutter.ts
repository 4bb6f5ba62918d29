import {useEffect} from 'react'
import {type CameraSeat, setCameraSeat} from '@/state/shell/spine/camera-seat'

/** The spine's bar has the camera's shutter, for as long as the camera is in front. */
export function useLendShutter(isActive: boolean, seat: Partial<CameraSeat>) {
  useEffect(() => setCameraSeat(isActive ? seat : null))
  useEffect(() => () => setCameraSeat(null), [])
}
