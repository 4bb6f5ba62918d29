import {useEffect, useState} from 'react'
import {idle} from '@/base/idle'

const SETTLES_MS = 1500

/** Whether what is not in sight may be drawn: at once over a page that stands, else once the screen rests. */
export function useIsSettled(isBrowsing: boolean): boolean {
  const [isSettled, setIsSettled] = useState(isBrowsing)
  if (isBrowsing && !isSettled) setIsSettled(true)
  useEffect(() => {
    if (isSettled) return
    let timer: ReturnType<typeof setTimeout> | undefined
    let isOver = false
    void idle().then(() => {
      if (!isOver) timer = setTimeout(() => setIsSettled(true), SETTLES_MS)
    })
    return () => {
      isOver = true
      clearTimeout(timer)
    }
  }, [isSettled])
  return isSettled
}
