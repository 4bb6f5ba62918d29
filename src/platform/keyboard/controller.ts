import {useFocusEffect} from '@react-navigation/native'
import {useCallback, useEffect} from 'react'
import {afterFrame} from '@/base/after-frame'
import {KeyboardProvider, useKeyboardController} from './views'

export const KeyboardControllerProvider = KeyboardProvider

/** How many ask for it just now. */
let count = 0

function useCounting(enabled: boolean) {
  const {setEnabled} = useKeyboardController()
  return useCallback(() => {
    if (!enabled) return
    const tell = () => setEnabled(count > 0)
    count++
    tell()
    return () => {
      count--
      // Not in the frame that shows the next page, which may ask for it as well.
      afterFrame(tell)
    }
  }, [enabled, setEnabled])
}

/** While the calling component is mounted, with `enabled`. */
export function useEnableKeyboardController(enabled: boolean) {
  const counting = useCounting(enabled)
  useEffect(counting, [counting])
}

/** While the calling screen is in front, with `enabled`. */
export function useEnableKeyboardControllerScreen(enabled: boolean) {
  useFocusEffect(useCounting(enabled))
}
