import {useIsFocused} from '@react-navigation/native'
import {useEffect, useEffectEvent} from 'react'
import {onBackButton} from '@/platform/back-button'

/** The phone's own back button takes the same way out as the one on the screen. */
export function useLeaveOnBack(leave: (() => void) | undefined) {
  const isFocused = useIsFocused()
  const isWatched = isFocused && Boolean(leave)
  const press = useEffectEvent(() => {
    leave?.()
    return true
  })
  useEffect(() => (isWatched ? onBackButton(press) : undefined), [isWatched])
}
