import {openPlayer} from '@/platform/audio-player'
import {picking} from '@/platform/picking'

/** A sound that has not told its length by then never will. */
const LONGEST_WAIT_MS = 5000

/** How long a sound is, in milliseconds; nothing where it can't be read. */
export function readSoundLength(uri: string): Promise<number | undefined> {
  const length = new Promise<number | undefined>(resolve => {
    const tell = (length?: number) => {
      clearTimeout(limit)
      resolve(length)
      // A player can't be closed while it tells of itself.
      setTimeout(() => player.close())
    }
    const limit = setTimeout(tell, LONGEST_WAIT_MS)
    const player = openPlayer(uri, ({duration, hasFailed}) => {
      if (hasFailed) tell()
      else if (duration > 0) tell(duration * 1000)
    })
  })
  return picking(length)
}
