import {useEffect} from 'react'
import {createBackoff} from '@/base/backoff'
import {hasUnseen} from '@/components/orders/checkout/card/unseen'
import {useIsMirvakAuthenticated} from '@/lib/api/mirvak/client'
import {finishPaidHolds} from '@/state/bookings/paid-holds'
import {listenNetworkConfirmed, listenNetworkLost} from '@/state/shell/navigation/events'

const finishOrders = async () =>
  (await import('@/components/orders/checkout/card/finish-unseen')).finishUnseen()

const LONGEST_PAUSE = 5 * 60_000

/** Finishes what was paid for and could not be booked, or was not seen to end: when the app starts, and when the network is back. */
export function usePaidBookings() {
  const isSignedIn = useIsMirvakAuthenticated()
  useEffect(() => {
    if (!isSignedIn) return
    const pauses = createBackoff(1000, LONGEST_PAUSE)
    let wasLost = false
    const finish = () => {
      wasLost = false
      void finishPaidHolds()
      if (hasUnseen()) void finishOrders()
    }
    pauses.run(finish)
    const ends = [
      pauses.stop,
      listenNetworkConfirmed(() => {
        if (wasLost) pauses.run(finish)
      }),
      listenNetworkLost(() => {
        wasLost = true
      }),
    ]
    return () => {
      for (const end of ends) end()
    }
  }, [isSignedIn])
}
