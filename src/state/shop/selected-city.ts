import {useEffect, useRef, useState} from 'react'
import {createLastWish} from '@/base/last-wish'
import {asyncStore} from '@/platform/async-store'

const KEY = 'mirvak_shop_city'

const keep = createLastWish((city: string | null) =>
  city ? asyncStore.setItem(KEY, city) : asyncStore.removeItem(KEY),
)

type SetCity = (city: string | null) => void

/** The city whose shops are shown, or null for all of them. The phone remembers it. */
export function useSelectedCity(): [string | null, SetCity] {
  const [city, show] = useState<string | null>(null)
  const hasChosen = useRef(false)
  const [setCity] = useState<SetCity>(() => (value: string | null) => {
    hasChosen.current = true
    show(value || null)
    keep(value).catch(() => {})
  })
  useEffect(() => {
    let isHere = true
    asyncStore.getItem(KEY).then(
      kept => {
        // A choice that was made meanwhile is newer.
        if (isHere && kept && !hasChosen.current) show(kept)
      },
      () => {},
    )
    return () => {
      isHere = false
    }
  }, [])
  return [city, setCity]
}
