import {useEffect, useState} from 'react'

/** Whether what was mounted with this has been drawn. What can follow a frame later holds nothing up. */
export function useDrawn(): boolean {
  const [drawn, setDrawn] = useState(false)
  useEffect(() => {
    const frame = requestAnimationFrame(() => setTimeout(() => setDrawn(true)))
    return () => cancelAnimationFrame(frame)
  }, [])
  return drawn
}
