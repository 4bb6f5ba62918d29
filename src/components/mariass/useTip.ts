import {useEffect, useEffectEvent, useState} from 'react'
import type {MariassView} from '@/lib/mariass/view'
import {type MariassTip, tipSeen} from '@/state/games/mariass/table'

/** Shows each of the few tips once, when its moment has come and nothing else speaks. */
export function useTip({me, phase, rules, hand}: MariassView, isQuiet: boolean) {
  const [tip, setTip] = useState<MariassTip>()
  const bids = phase === 'bidding' && hand.bidding.turn === me
  const plays = phase === 'playing' && hand.turn === me
  const tricks = hand.tricks.length
  const pick = useEffectEvent(() => {
    if (!isQuiet || tip) return
    // Asking counts as showing: it comes last.
    const wanted: (MariassTip | false)[] = [
      bids && rules.mode === 'billet' && 'bid-billet',
      bids && rules.mode === 'turnike' && 'bid-turnike',
      plays && 'play',
      rules.emji && tricks >= 2 && 'emji',
    ]
    const next = wanted.find(one => one && !tipSeen(one))
    if (next) setTip(next)
  })
  useEffect(() => pick(), [bids, plays, tricks, isQuiet])
  // A tip goes with its moment.
  const isDue = tip?.startsWith('bid') ? bids : tip === 'play' ? plays : true
  if (tip && !isDue) setTip(undefined)
  return {tip, closeTip: () => setTip(undefined)}
}
