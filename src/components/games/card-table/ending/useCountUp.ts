import {useEffect, useState} from 'react'

/** A number that runs up to its target, quickly at first. */
export function useCountUp(target: number, duration: number, delay: number): number {
  const [shown, setShown] = useState(0)
  useEffect(() => {
    const start = performance.now() + delay
    let frame = 0
    const step = () => {
      const share = Math.min(1, Math.max(0, (performance.now() - start) / duration))
      setShown(Math.round(target * (1 - (1 - share) ** 3)))
      if (share < 1) frame = requestAnimationFrame(step)
    }
    step()
    return () => cancelAnimationFrame(frame)
  }, [target, duration, delay])
  return shown
}
