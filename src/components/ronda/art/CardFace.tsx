/*
 * Gives the face and the back of a card as memoized components, so a card whose props stay the
 * same isn't drawn again with its parent.
 */
import {memo} from 'react'
import type {Card} from '@/lib/ronda/deck'
import {backShapes} from './back'
import {Drawing} from './Drawing'
import {faceShapes} from './face'

interface Props {
  card: Card
  width: number
}

export const CardFace = memo(function CardFace({card, width}: Props) {
  return <Drawing shapes={faceShapes(card)} width={width} />
})

export const CardBack = memo(function CardBack({width}: {width: number}) {
  return <Drawing shapes={backShapes()} width={width} />
})
