import type {ComponentProps} from 'react'
import {type LayoutChangeEvent, View} from 'react-native'

/**
 * What each row stands in. While a shorter list is being drawn in steps, its last rows can still tell of
 * their size: the list has forgotten them by then, and throws. They are about to go, so nothing is lost.
 */
export function Cell({onLayout, ...rest}: ComponentProps<typeof View>) {
  const tell = (event: LayoutChangeEvent) => {
    try {
      onLayout?.(event)
    } catch {}
  }
  return <View {...rest} onLayout={tell} />
}
