import {useIsFocused} from '@react-navigation/native'
import {useEffect} from 'react'
import {useIsKeyboardVisible} from '@/components/controls/useIsKeyboardVisible'
import {useAppState} from '@/platform/app-state'
import {useEnableKeyboardControllerScreen} from '@/platform/keyboard/controller'
import {dismissKeyboard} from '@/platform/keyboard/views'
import {useIsBehind} from '@/state/shell/layers'
import {pushStatusBarStyle} from '@/state/shell/status-bar/style-entries'

/** Stories wait for whatever lies over them: a page, a sheet, the keyboard, another app. */
export function useMayPlay() {
  const isInFront = useIsFocused()
  const isActive = useAppState() === 'active'
  const isBehind = useIsBehind()
  const [isKeyboardUp] = useIsKeyboardVisible()
  useEnableKeyboardControllerScreen(true)
  useEffect(() => (isInFront ? pushStatusBarStyle('light') : undefined), [isInFront])
  // The phone's own button hides the keyboard, but leaves the field as it is.
  useEffect(() => (isKeyboardUp ? dismissKeyboard : undefined), [isKeyboardUp])
  return {
    isInFront,
    isKeyboardUp,
    mayPlay: isInFront && isActive && !isBehind && !isKeyboardUp,
  }
}
