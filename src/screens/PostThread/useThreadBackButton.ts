import {useIsFocused} from '@react-navigation/native'
import {useEffect, useEffectEvent} from 'react'
import {onBackButton} from '@/platform/back-button'
import {useCloseAnyActiveElement} from '@/state/shell/navigation/floating'

interface Options {
  /** Given while a reply is being written. */
  closeReply: (() => void) | undefined
  /** Given where leaving is more than going back. */
  leave: (() => void) | undefined
}

/** The phone's own back button: what lies over the thread goes first, then the reply, then the thread. */
export function useThreadBackButton({closeReply, leave}: Options) {
  const closeAnyActiveElement = useCloseAnyActiveElement()
  const act = closeReply ?? leave
  const isWatched = useIsFocused() && Boolean(act)
  const press = useEffectEvent(() => {
    if (!closeAnyActiveElement()) act?.()
    return true
  })
  useEffect(() => (isWatched ? onBackButton(press) : undefined), [isWatched])
}
