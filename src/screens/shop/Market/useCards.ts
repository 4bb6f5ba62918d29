import {useState} from 'react'
import {useStable} from '@/base/useStable'
import {type SettledThing, useSettledThings} from '@/components/shop/market/shapes'
import {isInLane, type Lane} from '@/lib/shop/market/lanes'
import type {MarketThing} from '@/lib/shop/market/things'
import {useAskOn} from '@/state/queries/useAskOn'
import {stableOrder} from '@/state/shop/market/order'
import type {Pages} from '@/state/trade/queries/pages'
import {type Held, hold} from './hold'

/** So many cards are made ready at first. Pictures that nobody may ever see are not loaded. */
const AT_FIRST = 12
const MOST_AHEAD = 40
/**
 * Whoever has gone far goes fast: the next ones are made ready in larger and larger steps. In whole dozens, since the
 * list asks again with every few cards that come.
 */
const wantedAfter = (count: number) =>
  Math.ceil((count + Math.min(Math.max(count, AT_FIRST), MOST_AHEAD)) / AT_FIRST) * AT_FIRST

interface Street {
  things: readonly MarketThing[]
  query: Pages
}

/**
 * The cards of a lane, from the top as far as they are ready, and what makes more of them. The list of them is
 * another one only when there is another card in it. Until they stand, what comes still finds its place among them.
 */
export function useCards({things: all, query}: Street, lane: Lane, areStanding: boolean) {
  const [wanted, setWanted] = useState(AT_FIRST)
  const [held] = useState<Held<SettledThing>>(() => ({items: []}))
  const inThisLane = all.filter(thing => isInLane(thing, lane))
  const things = areStanding ? stableOrder(lane, inThisLane) : inThisLane
  const ready = useSettledThings(things.slice(0, wanted))
  const {length} = things

  const {hasNextPage, isFetching, error, fetchNextPage} = query
  const wantsMore = hasNextPage && !isFetching && !error && length < wanted
  useAskOn(wantsMore, () => fetchNextPage())

  const cards = hold(held, lane, ready, Math.min(AT_FIRST, length))
  // The list asks again with each new list of data, also where nothing has come to it.
  const readOn = useStable(() => {
    const next = wantedAfter(cards.length)
    if (next > wanted) setWanted(next)
  })
  return {cards, isWaiting: length > 0 || (!error && (isFetching || hasNextPage)), readOn}
}
