import {useEffect, useRef} from 'react'

/** Gives a signal for each thing that a view begins. It is aborted as the view goes. */
export function useLeaveSignal() {
  const control = useRef<AbortController>(undefined)
  useEffect(() => () => control.current?.abort(), [])
  return () => {
    control.current = new AbortController()
    return control.current.signal
  }
}
