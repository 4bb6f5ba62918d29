import {type ReactNode, useEffect, useState} from 'react'
import {View} from 'react-native'
import {useAnimatedReaction} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {atoms as a} from '@/components/theme'
import type {PagesAbreast} from '../PageSlot'

interface Props {
  active: boolean
  body: ReactNode
}

/** A tab with a body of its own. What only slides past can't be pressed. */
export const OwnPage = ({active, body}: Props) => (
  <View pointerEvents={active ? 'box-none' : 'none'} style={a.flex_1}>
    {body}
  </View>
)

/** Its place in the strip of pages. */
export interface Place extends Pick<PagesAbreast, 'places'> {
  index: number
}

interface SlidingProps extends Place {
  /** The pages have come to rest with this one in front. */
  isActive: boolean
  body: ReactNode
}

/** Takes touches as soon as it covers most of the screen: whoever scrolls at once need not wait for the page to rest. */
export function SlidingPage({index, places, isActive, body}: SlidingProps) {
  const {pos, jump} = places
  const [isNear, setNear] = useState(isActive)
  useEffect(() => setNear(isActive), [isActive])
  useAnimatedReaction(
    () => {
      const {page, slot} = jump.get()
      return Math.abs(pos.get() - (index === page ? slot : index)) < 0.5
    },
    (now, before) => {
      if (before !== null && now !== before) scheduleOnRN(setNear, now)
    },
  )
  return <OwnPage active={isNear} body={body} />
}
