import {useEffect, useState} from 'react'
import {getDeadLetterCount, getPendingCount, subscribeToOutbox} from '@/state/distribution/outbox'

const counted = () => ({pending: getPendingCount(), dead: getDeadLetterCount()})

/** How much waits to be sent, and how much was refused. */
export function useOutboxCounts() {
  const [counts, setCounts] = useState(counted)
  useEffect(() => {
    // Something may have changed since the first drawing.
    setCounts(counted())
    return subscribeToOutbox(({length}) => setCounts({pending: length, dead: getDeadLetterCount()}))
  }, [])
  return counts
}
