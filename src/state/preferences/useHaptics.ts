import {type HapticStyle, playImpact} from '@/platform/haptics'
import * as persisted from '@/state/persisted'

/** The setting is read with the press: most buttons are drawn and never pressed. */
function play(_style: HapticStyle = 'Medium') {
  if (!persisted.get('disableHaptics')) playImpact('Light')
}

/**
 * Feedback under the finger: "Light" for taps and choices, "Medium" for what is done, "Heavy" for what
 * fails or is refused. Every one of them is felt as the same light tap.
 */
export const useHaptics = () => play
