import {useKeyboardRoom} from '@/platform/keyboard/views'

/** Whether the keyboard on the screen is shown. The option means nothing on this phone. */
export function useIsKeyboardVisible(_options?: {iosUseWillEvents?: boolean}): [visible: boolean] {
  return [useKeyboardRoom() > 0]
}
