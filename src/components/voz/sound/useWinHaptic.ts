import {useHapticsDisabled} from '@/state/preferences'
import {playNoticeHaptic} from './haptics'

/** The buzz of a win. */
export function useWinHaptic() {
  const disabled = useHapticsDisabled()
  return () => {
    if (!disabled) playNoticeHaptic('Success')
  }
}
