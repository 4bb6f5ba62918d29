import {useEffect, useRef, useState} from 'react'
import {useWindowDimensions} from 'react-native'
import {InFront} from '@/components/layer/Layer'
import {type BarRest, setBarElsewhere, useBarRest} from '@/state/shell/spine/bar-rest'
import {type CameraSeat, useCameraSeat} from '@/state/shell/spine/camera-seat'
import {GOING_HOME_MS, SpineShutter} from './SpineShutter'

const hasShutter = ({open, shutter}: CameraSeat) => open && shutter !== undefined

/** While the camera is open, its shutter stands for the bar. Then it goes home, and the bar is back. */
export function SpineShutterHost() {
  const camera = useCameraSeat()
  const rest: BarRest = useBarRest()
  const {width} = useWindowDimensions()
  const [leaving, setLeaving] = useState<CameraSeat>()
  const last = useRef<CameraSeat>(undefined)
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined)

  useEffect(() => {
    if (hasShutter(camera)) {
      // Only this keeps a bar that is on its way from coming back.
      clearTimeout(timer.current)
      last.current = camera
      setBarElsewhere(true)
      setLeaving(undefined)
      return
    }
    const seat = last.current
    last.current = undefined
    if (!seat) return
    setLeaving(seat)
    timer.current = setTimeout(() => {
      setLeaving(undefined)
      setBarElsewhere(false)
    }, GOING_HOME_MS)
  }, [camera])
  useEffect(
    () => () => {
      clearTimeout(timer.current)
      setBarElsewhere(false)
    },
    [],
  )

  const shown = hasShutter(camera) ? camera : leaving
  return (
    shown && (
      <InFront isShown={camera.open}>
        <SpineShutter camera={shown} rest={rest} screenWidth={width} goingHome={!camera.open} />
      </InFront>
    )
  )
}
