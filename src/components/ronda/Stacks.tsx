/*
 * Puts the stock at the dealer's spot and one pile at the spot of each side, as Stacks of one card
 * width and zoom.
 */
import {useLingui} from '@lingui/react/macro'
import type {RondaView} from '@/lib/ronda/view'
import type {SideLook} from './HandOver'
import type {RondaLayout} from './layout/layout'
import {Stack} from './Stack'

interface Props {
  layout: RondaLayout
  hand: RondaView['hand']
  sides: readonly SideLook[]
  pileCount: (side: number) => number
}

/** The cards that wait to be dealt, and what each side has taken. */
export function Stacks({layout, hand, sides, pileCount}: Props) {
  const {t} = useLingui()
  // Spread into the stock and the piles, so they can't differ in size. The side number indexes
  // sides, layout.piles and pileCount, so these must keep one order.
  const look = {width: layout.stackCard, zoom: layout.zoom}
  return (
    <>
      <Stack
        {...look}
        testID="rondaStock"
        at={layout.stocks[hand.dealer]}
        count={hand.stock}
        label={t`Cards to deal`}
      />
      {sides.map(({name, ink}, side) => (
        <Stack
          {...look}
          key={side}
          testID={`rondaPile-${side}`}
          at={layout.piles[side]}
          count={pileCount(side)}
          label={name}
          color={ink}
        />
      ))}
    </>
  )
}
