import {type HapticStyle, playImpact} from '@/platform/haptics'
import {useHapticsDisabled} from '@/state/preferences'

/**
 * Feedback under the finger: "Light" for taps and choices, "Medium" for what is done, "Heavy" for what
 * fails or is refused. Every one of them is felt as the same light tap.
 */
export function useHaptics() {
  const disabled = useHapticsDisabled()
  return (_style: HapticStyle = 'Medium') => {
    if (!disabled) playImpact('Light')
  }
}
