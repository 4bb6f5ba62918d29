import {useEffect, useRef, useState} from 'react'

/** One function for the life of the view that always calls the latest one. */
export function useStable<Args extends unknown[]>(latest?: (...args: Args) => void) {
  const current = useRef(latest)
  useEffect(() => {
    current.current = latest
  })
  const [stable] = useState(
    () =>
      (...args: Args) =>
        current.current?.(...args),
  )
  return stable
}
