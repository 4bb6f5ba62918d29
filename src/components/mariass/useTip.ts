import {useEffect, useEffectEvent, useState} from 'react'
import type {MariassView} from '@/lib/mariass/view'
import {type MariassTip, tipSeen} from '@/state/mariass/table'

/** Shows each of the few tips once, when its moment has come and nothing else speaks. */
export function useTip({me, phase, rules, hand}: MariassView, isQuiet: boolean) {
  const [shown, setShown] = useState<{tip: MariassTip; moment: string}>()
  const bids = phase === 'bidding' && hand.bidding.turn === me
  const plays = phase === 'playing' && hand.turn === me
  const tricks = hand.tricks.length
  const tip = shown?.tip
  // A tip goes with its moment: a turn, or the trick in which it came.
  const moment = `${hand.no} ${phase} ${bids} ${tricks}`
  const pick = useEffectEvent(() => {
    if (!isQuiet || tip) return
    // Asking counts as showing: it comes last.
    const wanted: (MariassTip | false)[] = [
      bids && rules.mode === 'billet' && 'bid-billet',
      bids && rules.mode === 'turnike' && 'bid-turnike',
      plays && 'play',
      rules.emji && phase === 'playing' && tricks >= 2 && 'emji',
    ]
    const next = wanted.find(one => one && !tipSeen(one))
    if (next) setShown({tip: next, moment})
  })
  useEffect(() => pick(), [bids, plays, tricks, isQuiet])
  if (shown && (shown.moment !== moment || (tip === 'play' && !plays))) setShown(undefined)
  return {tip, closeTip: () => setShown(undefined)}
}
