import {useEffect, useRef} from 'react'
import {useAnalytics} from '@/state/analytics/analytics'

/** The first two pages are what everybody sees: from the third on, each is counted. */
const FIRST_COUNTED = 3

interface Loaded {
  did: string | undefined
  page: number
  itemCount: number
}

/** Records how far somebody reads in the list of one account. */
export function usePagingMetric(event: string, {did, page, itemCount}: Loaded) {
  const {metric} = useAnalytics()
  const last = useRef({did, page})
  useEffect(() => {
    const {did: lastDid, page: lastPage} = last.current
    last.current = {did, page}
    if (did !== lastDid || page <= lastPage || page < FIRST_COUNTED) return
    metric(event, {contextProfileDid: did, itemCount, page})
  }, [event, did, page, itemCount, metric])
}
