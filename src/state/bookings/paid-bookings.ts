import {useLingui} from '@lingui/react/macro'
import {useEffect, useEffectEvent} from 'react'
import {createBackoff} from '@/base/backoff'
import {useIsMirvakAuthenticated} from '@/lib/api/mirvak/client'
import type {Booking} from '@/lib/bookings/api/record'
import {madeWords} from '@/lib/bookings/words'
import {paidTimeWords} from '@/lib/money/payment-words'
import {finishPaidHolds, type PaidHold} from '@/state/bookings/paid-holds'
import {listenUnheard} from '@/state/money/cards/news'
import {begunPurchase} from '@/state/money/store-purchases/begun'
import {hasUnseen} from '@/state/orders/checkout/unseen'
import {listenNetworkConfirmed, listenNetworkLost} from '@/state/shell/navigation/events'
import {navigate} from '@/state/shell/navigation/ref'
import {showNotice} from '@/state/shell/notices'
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
  const onBooked = useEffectEvent((booking: Booking) =>
    Toast.show(t(madeWords(booking)), {type: 'success'}),
  )
  const onRefused = useEffectEvent(async (hold: PaidHold) => {
    const answer = await showNotice({
      title: t`Not booked`,
      body: t(paidTimeWords({isRefused: true})),
      actions: [
        {key: 'open', label: t`Open`, tone: 'strong'},
        {key: 'later', label: t`Not now`},
      ],
    })
    if (answer !== 'open') return
    const {quoteRequestId: id, serviceId} = hold
    if (id) navigate('MyQuotes', {id})
    else navigate('BookService', {serviceId})
  })
  useEffect(() => {
    if (!isSignedIn) return
    const pauses = createBackoff(1000, LONGEST_PAUSE)
    let wasLost = false
    let isOver = false
    const finish = async () => {
      wasLost = false
      const open = await Promise.all([
        finishPaidHolds({onBooked, onRefused: hold => void onRefused(hold)}),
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
