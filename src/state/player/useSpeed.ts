import {useLingui} from '@lingui/react/macro'
import {SPEED_OPTIONS, useAudioPlayer} from '@/state/player/AudioPlayerProvider'

/** How fast the voice speaks, in words, and what takes the next speed; the slowest after the fastest. */
export function useSpeed() {
  const {i18n} = useLingui()
  const speed = useAudioPlayer(player => player.speed)
  const setSpeed = useAudioPlayer(player => player.setSpeed)
  const at = SPEED_OPTIONS.indexOf(speed as (typeof SPEED_OPTIONS)[number])
  return {
    speed: `${i18n.number(speed)}×`,
    faster: () => setSpeed(SPEED_OPTIONS[(at + 1) % SPEED_OPTIONS.length]),
  }
}
