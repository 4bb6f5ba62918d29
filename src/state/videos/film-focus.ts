import type {VideoPlayer} from '@/platform/video-player'
import {registerAudioOwner, requestAudioFocus} from '@/state/audio-focus'

let films = 0

/** While a film is heard, nothing else is; it stands still when something else begins. Gives what ends that. */
export function followFilm(player: VideoPlayer): () => void {
  const owner = `film ${++films}`
  let letGo: (() => void) | undefined
  const follow = () => {
    const isHeard = player.playing && !player.muted
    if (isHeard === !!letGo) return
    letGo?.()
    letGo = isHeard ? registerAudioOwner(owner, () => player.pause()) : undefined
    if (isHeard) requestAudioFocus(owner)
  }
  const listeners = [
    player.addListener('playingChange', follow),
    player.addListener('mutedChange', follow),
  ]
  follow()
  return () => {
    for (const listener of listeners) listener.remove()
    letGo?.()
  }
}
