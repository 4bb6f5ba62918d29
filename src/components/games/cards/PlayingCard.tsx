import {memo} from 'react'
import type {Card} from '@/lib/mariass/deck'
import {useLooks} from '@/state/games/looks-context'
import {CardBackArt} from '../looks/CardBackArt'
import {CardFace} from './CardFace'
import {ClassicBack} from './ClassicBack'

/** The back that the player has chosen, or every card's own. */
export const CardBack = memo(function CardBack({width}: {width: number}) {
  const back = useLooks()?.back
  return back ? <CardBackArt look={back} width={width} /> : <ClassicBack width={width} />
})

interface Props {
  /** Without one it lies face down. */
  card?: Card | null
  width: number
  faceDown?: boolean
}

export const PlayingCard = ({card, width, faceDown = false}: Props) =>
  card && !faceDown ? <CardFace card={card} width={width} /> : <CardBack width={width} />
