import {useState} from 'react'
import {useAnimatedReaction} from 'react-native-reanimated'
import {scheduleOnRN} from 'react-native-worklets'
import {useAudioPosition} from '@/state/player/AudioPlayerProvider'
import {heldAt} from './scrub'

/** In whole seconds: where the voice is, or where a finger would bring it, and its length. */
export function useShownTime() {
  const length = useAudioPosition(({durationMs}) => Math.floor(durationMs / 1000))
  const position = useAudioPosition(({positionMs}) => Math.floor(positionMs / 1000))
  const [held, setHeld] = useState(-1)
  useAnimatedReaction(
    () => (heldAt.get() < 0 ? -1 : Math.floor(heldAt.get() * length)),
    (now, before) => {
      if (now !== before) scheduleOnRN(setHeld, now)
    },
  )
  return {position: held < 0 ? position : held, length}
}
