import type {ReactNode} from 'react'
import {type StyleProp, View, type ViewStyle} from 'react-native'

interface Props {
  children?: ReactNode
  style?: StyleProp<ViewStyle>
  onKeyDown?: boolean
}

const stop = (event: {stopPropagation(): void}) => event.stopPropagation()

/** Keeps what happens inside from reaching the post around it. */
export function EventStopper({children, style, onKeyDown = true}: Props) {
  // The last two mean something in a browser alone.
  const forPages = {onClick: stop, onKeyDown: onKeyDown ? stop : undefined}
  return (
    <View onStartShouldSetResponder={() => true} onTouchEnd={stop} style={style} {...forPages}>
      {children}
    </View>
  )
}
