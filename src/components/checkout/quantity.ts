import {useEffect, useRef, useState} from 'react'
import {createLastWish} from '@/base/last-wish'

/** As many as one can take of a thing whose stock nobody counts. */
const MOST = 99

/** How many pieces one can take. `undefined` and -1 stand for a stock that is not counted. */
export const mostOf = (stock: number | null | undefined) =>
  stock === undefined || stock === null || stock === -1 ? MOST : Math.max(1, Math.min(stock, MOST))

/**
 * A number that shows as it was wished at once, while the last wish is on its way to where it is stored.
 * A refused wish is taken back.
 */
export function useWished(
  stored: number,
  store: (value: number) => Promise<unknown>,
  onRefused: (error: unknown) => void,
) {
  const [wish, setWish] = useState<{value: number; over?: number}>()
  const latest = useRef({stored, store, onRefused})
  useEffect(() => {
    latest.current = {stored, store, onRefused}
  })
  const [send] = useState(() => createLastWish((value: number) => latest.current.store(value)))

  const change = (value: number) => {
    setWish({value})
    send(value).then(
      // It stands until the stored value is read again.
      () => setWish(now => now && {value: now.value, over: latest.current.stored}),
      error => {
        setWish(undefined)
        latest.current.onRefused(error)
      },
    )
  }
  const isStanding = wish && (wish.over === undefined || wish.over === stored)
  return [isStanding ? wish.value : stored, change] as const
}
