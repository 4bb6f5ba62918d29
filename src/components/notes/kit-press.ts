import {PressableScale} from '@/components/Link/Press'
import {useHaptics} from '@/state/preferences/useHaptics'

/** What the kit's buttons are drawn with. */
export const KIT_PRESSABLE = PressableScale

/** The handler with a light touch of feedback before it, or nothing where there is none. */
export function useKitPress<Args extends unknown[]>(
  onPress?: (...args: Args) => void,
): ((...args: Args) => void) | undefined {
  const haptics = useHaptics()
  if (!onPress) return undefined
  return (...args) => {
    haptics('Light')
    onPress(...args)
  }
}
