import {useIsFocused} from '@react-navigation/native'
import {useEffect} from 'react'
import {useKeyboardRoom} from '@/platform/keyboard/views'
import {hideStatusBar} from './style-entries'

const AGAIN_MS = 300

/**
 * While the screen is in front, the phone's status bar is away. Turning the phone and closing the keyboard
 * bring it back, so it is sent away again.
 */
export function useStatusBarHeld(params?: unknown) {
  const isFocused = useIsFocused()
  const isTyping = useKeyboardRoom() > 0
  // Each opening of the screen hides it anew
  useEffect(() => {
    if (!isFocused || isTyping) return
    const bar = hideStatusBar()
    const timer = setTimeout(bar.again, AGAIN_MS)
    return () => {
      clearTimeout(timer)
      bar.show()
    }
  }, [isFocused, isTyping, params])
}
