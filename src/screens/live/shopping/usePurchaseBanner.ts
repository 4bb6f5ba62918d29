import {useEffect, useState} from 'react'
import type {LivePurchase} from '@/lib/live/api/live-shopping'
import {newPurchases} from '@/lib/live/purchases'
import {useLivePurchaseEventsQuery} from '@/state/live/queries/live-shopping'
import {BANNER_MS} from './PurchaseNotificationBanner'

interface Queue {
  /** How many have been announced. */
  turn: number
  waiting: LivePurchase[]
}

/** After a flash sale nobody wants to hear of all sixty. */
const MOST_WAITING = 3

/** The purchase that is announced now: each one once, one after the other, none from before the visit. */
export function usePurchaseBanner(streamId: string) {
  const {data, dataUpdatedAt} = useLivePurchaseEventsQuery(streamId)
  const [openedAt] = useState(Date.now)
  const [known, setKnown] = useState<LivePurchase[]>()
  const [{turn, waiting}, setQueue] = useState<Queue>({turn: 0, waiting: []})
  // An answer that is kept from an earlier visit says nothing about this one.
  if (data && data !== known && dataUpdatedAt >= openedAt) {
    setKnown(data)
    if (known) {
      const [shown, ...later] = [...waiting, ...newPurchases(known, data)]
      setQueue({turn, waiting: shown ? [shown, ...later.slice(-MOST_WAITING)] : []})
    }
  }
  const isShown = waiting.length > 0
  useEffect(() => {
    if (!isShown) return
    const next = (now: Queue) => ({turn: turn + 1, waiting: now.waiting.slice(1)})
    const timer = setTimeout(() => setQueue(next), BANNER_MS)
    return () => clearTimeout(timer)
  }, [isShown, turn])
  return {turn, event: waiting.at(0)}
}
