import {IS_ANDROID} from '@/env'
import {IS_MIRVAK_V1} from '@/env/scope'
import {type HapticNotice, playNotice, playSystemHaptic} from '@/platform/haptics'

/** The main application speaks the phone's own language of touch. */
export const phoneHaptics = IS_ANDROID && IS_MIRVAK_V1

export function playNoticeHaptic(kind: HapticNotice) {
  if (phoneHaptics) playSystemHaptic(kind === 'Success' ? 'confirm' : 'reject')
  else playNotice(kind)
}

/** For a press that only the keyboard's tick answers; the app's own road is `useHaptics`. */
export const playPressHaptic = () => playSystemHaptic('key')
