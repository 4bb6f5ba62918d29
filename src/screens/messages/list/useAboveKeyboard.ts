import {type AnimatedRef, type SharedValue, scrollTo, useSharedValue} from 'react-native-reanimated'
import {useKeyboardHandler} from '@/platform/keyboard/views'

/** Past the end of any list. */
export const END = 10_000_000

/** The newest message stays above the keyboard. Who reads further up and puts it away stays there. */
export function useAboveKeyboard(list: AnimatedRef<never>, atBottom: SharedValue<boolean>) {
  const height = useSharedValue(0)
  const isOpening = useSharedValue(false)
  const footerHeight = useSharedValue(0)
  const jump = () => {
    'worklet'
    if (height.get() > footerHeight.get()) scrollTo(list, 0, END, false)
  }
  useKeyboardHandler(
    {
      onStart: event => {
        'worklet'
        isOpening.set(event.height > 0)
        if (event.duration === 0) height.set(event.height)
      },
      onMove: event => {
        'worklet'
        height.set(event.height)
        if (isOpening.get() || atBottom.get()) jump()
      },
      onInteractive: event => {
        'worklet'
        height.set(event.height)
      },
      onEnd: event => {
        'worklet'
        height.set(event.height)
        if (isOpening.get() || atBottom.get()) jump()
        isOpening.set(false)
      },
    },
    [],
  )
  return {
    /** It takes more of the list's room than what stands at the foot anyway. */
    isCovering: () => height.get() > footerHeight.get(),
    onFooterHeight: (footer: number) => footerHeight.set(footer),
  }
}
