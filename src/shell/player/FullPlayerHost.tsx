import {AudioFullScreenPlayer} from '@/components/player/AudioFullScreenPlayer'
import {useAudioPlayerStore} from '@/state/player/AudioPlayerProvider'
import {push} from '@/state/shell/navigation/ref'
import {isInFront} from './in-front'

/** The player over the whole screen. The voice goes on beside whatever opens from it. */
export function FullPlayerHost() {
  const player = useAudioPlayerStore()
  const open = (name: Parameters<typeof isInFront>[0]) => (slug: string) => {
    player.get().collapse()
    if (!isInFront(name, slug)) push(name, {slug})
  }
  return (
    <AudioFullScreenPlayer
      onNavigateToDocument={open('LibraryDocument')}
      onNavigateToAuthor={open('LibraryAuthor')}
    />
  )
}
