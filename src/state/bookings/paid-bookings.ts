import {useLingui} from '@lingui/react/macro'
import {useEffect, useEffectEvent} from 'react'
import {createBackoff} from '@/base/backoff'
import {useIsMirvakAuthenticated} from '@/lib/api/mirvak/client'
import type {Booking} from '@/lib/bookings/api/record'
import {finishPaidHolds} from '@/state/bookings/paid-holds'
import {listenUnheard} from '@/state/money/cards/news'
import {begunPurchase} from '@/state/money/store-purchases/begun'
import {hasUnseen} from '@/state/orders/checkout/unseen'
import {listenNetworkConfirmed, listenNetworkLost} from '@/state/shell/navigation/events'
import * as Toast from '@/state/shell/toasts'

const finishOrders = async () =>
  (await import('@/state/orders/checkout/finish-unseen')).finishUnseen()

const finishStore = async () =>
  (await import('@/state/money/store-purchases/credit')).finishStorePurchases()

const LONGEST_PAUSE = 5 * 60_000

/**
 * Finishes what was paid for and could not be booked, or was not seen to end: when the app starts, when the
 * network is back, and ever more rarely until the backend knows.
 */
export function usePaidBookings() {
  const {t} = useLingui()
  const isSignedIn = useIsMirvakAuthenticated()
  const onBooked = useEffectEvent(({serviceTitle: title = ''}: Booking) =>
    Toast.show(t`Booked: ${title}`, {type: 'success'}),
  )
  useEffect(() => {
    if (!isSignedIn) return
    const pauses = createBackoff(1000, LONGEST_PAUSE)
    let wasLost = false
    let isOver = false
    const finish = async () => {
      wasLost = false
      const open = await Promise.all([
        finishPaidHolds(onBooked),
        hasUnseen() && finishOrders(),
        begunPurchase() !== undefined && finishStore(),
      ])
      if (open.includes(true) && !isOver) pauses.run(finish)
    }
    pauses.run(finish)
    const ends = [
      pauses.stop,
      listenUnheard(() => {
        pauses.reset()
        pauses.run(finish)
      }),
      listenNetworkConfirmed(() => {
        if (wasLost) pauses.run(finish)
      }),
      listenNetworkLost(() => {
        wasLost = true
      }),
    ]
    return () => {
      isOver = true
      for (const end of ends) end()
    }
  }, [isSignedIn])
}
