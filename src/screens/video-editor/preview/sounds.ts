/*
 * Keeps one player open for each audible clip under the playhead, in a map keyed by clip id. Each
 * call to follow compares the clips with that map, closes the players that no longer belong, then
 * opens, seeks, starts or pauses the others. close empties the map and has to be called at the
 * end, since an entry keeps its player open.
 */
import {type EditorAudioClip, isUnder, sourceTimeOf} from '@/lib/video-editor/composition'
import {volumeAt} from '@/lib/video-editor/volume'
import {openPlayer, type Player} from '@/platform/audio-player'

/** Built-in effects have no sound of their own here. */
const isHeard = ({uri}: EditorAudioClip) => !uri.startsWith('mirvak://')

interface Sound {
  uri: string
  player: Player
  isPlaying: boolean
  trimStartMs: number
  startMs: number
}

/** The sounds under the playhead. They are put in their place whenever they start, and at each jump. */
export function createSounds() {
  const sounds = new Map<string, Sound>()

  function drop(id: string) {
    sounds.get(id)?.player.close()
    sounds.delete(id)
  }

  return {
    follow(clips: readonly EditorAudioClip[], timeMs: number, runs: boolean, hasJumped: boolean) {
      const now = clips.filter(clip => isHeard(clip) && isUnder(clip, timeMs))
      for (const [id, {uri}] of sounds) {
        if (!now.some(clip => clip.id === id && clip.uri === uri)) drop(id)
      }
      for (const clip of now) {
        const {id, uri, trimStartMs, startMs} = clip
        const before = sounds.get(id)
        const player = before?.player ?? openPlayer(uri, () => {})
        const isElsewhere = before?.trimStartMs !== trimStartMs || before.startMs !== startMs
        const starts = runs && !before?.isPlaying
        player.setVolume(Math.min(1, volumeAt(clip, timeMs)))
        // Comes before play, so that the sound starts in the right place. A sound without an
        // earlier entry counts as elsewhere, so it is sought even while paused.
        if (starts || hasJumped || isElsewhere) void player.seek(sourceTimeOf(clip, timeMs) / 1000)
        if (starts) player.play()
        if (!runs && before?.isPlaying) player.pause()
        sounds.set(id, {uri, player, isPlaying: runs, trimStartMs, startMs})
      }
    },
    close() {
      for (const id of [...sounds.keys()]) drop(id)
    },
  }
}
