import {type ReactNode, useState} from 'react'
import type {ViewStyle} from 'react-native'
import Animated, {FadeIn} from 'react-native-reanimated'

interface Props {
  /** Of the deal; nothing for a card that is there already. */
  arrives?: number
  /** How long that takes, in milliseconds. */
  fade?: number
  style: ViewStyle
  children: ReactNode
}

/** A card that comes into somebody's hand. */
export function FadeInBack({arrives, fade = 120, style, children}: Props) {
  const [entering] = useState(() =>
    arrives === undefined ? FadeIn.duration(180) : FadeIn.duration(fade).delay(Math.round(arrives)),
  )
  return (
    <Animated.View entering={entering} style={[{position: 'absolute'}, style]}>
      {children}
    </Animated.View>
  )
}
