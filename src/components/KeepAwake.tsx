import {useEffect} from 'react'
import {keepAwake} from '@/platform/display'

/** While it is there, the screen doesn't go to sleep. */
export function KeepAwake() {
  useEffect(() => keepAwake(), [])
  return null
}
