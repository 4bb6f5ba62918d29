import {useEffect} from 'react'
import type {DialogControl} from './context'

/** Opens the dialog when the view is mounted, after a delay in milliseconds if one is given. */
export function useAutoOpen(control: DialogControl, delay?: number) {
  useEffect(() => {
    if (!delay) return control.open()
    const timer = setTimeout(control.open, delay)
    return () => clearTimeout(timer)
  }, [control, delay])
}
