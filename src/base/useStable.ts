import {useEffect, useRef, useState} from 'react'

type Call<Args extends unknown[], Result> = (...args: Args) => Result

/** One function for the life of the view that always calls the latest one. */
export function useStable<Args extends unknown[], Result>(
  latest: Call<Args, Result>,
): Call<Args, Result>
export function useStable<Args extends unknown[]>(latest?: Call<Args, void>): Call<Args, void>
export function useStable<Args extends unknown[]>(latest?: Call<Args, unknown>) {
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
