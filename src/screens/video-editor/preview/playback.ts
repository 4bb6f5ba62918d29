import {AudioSessionManager} from '@/lib/player/session'
import {
  clipsOf,
  type EditorAudioClip,
  type EditorPictureClip,
  type EditorVideoClip,
  endOf,
  getTrackEndMs,
  isBackwards,
  isUnder,
  sourceTimeOf,
} from '@/lib/video-editor/composition'
import {getMediaClipAtTime} from '@/lib/video-editor/picture-clip'
import {partOf} from '@/lib/video-editor/sent'
import {inOrder} from '@/lib/video-editor/timeline-rules'
import type {VideoPlayer} from '@/platform/video-player'
import {registerAudioOwner, requestAudioFocus} from '@/state/audio-focus'
import {
  getEditorState,
  getTotalDurationMs,
  setCurrentTime,
  setPlaying,
  subscribeToEditor,
} from '@/state/video-editor/store'
import {createSounds} from './sounds'

const OWNER = 'video-editor'
/** The playhead moves so often while it plays; the timeline glides on between. */
const WRITES_EVERY_MS = 125
/** A film is asked so often how far it is. */
const READS_EVERY_MS = 100
/** A film that stands for so long was stopped from outside: by a call, or another app's sound. */
const STOPPED_AFTER_MS = 1500
/** Two clips of one film run on without a jump when its picture is no further off than this. */
const SEAMLESS_MS = 100
const FRAME_MS = 1000 / 30

/** Plays the editor's composition, with one player for all its films. Returns what ends it. */
export function startPlayback(player: VideoPlayer): () => void {
  const sounds = createSounds()
  /** The clip that is seen, as it was when it was put there. */
  let shown: EditorPictureClip | undefined
  /** The playhead as it was last seen or written here: any other one is a jump. */
  let position = -1
  /** Where playing has come to since. */
  let at = 0
  let runs = false
  let waits = false
  let frame = 0
  const last = {drawn: 0, read: 0, written: 0, moved: 0}

  function show(
    clip: EditorPictureClip | undefined,
    timeMs: number,
    isRunning: boolean,
    hasJumped: boolean,
  ) {
    const before = shown
    shown = clip
    if (clip?.type !== 'video') {
      if (player.uri) player.replace(undefined)
      return
    }
    const isNew = player.uri !== clip.uri
    if (isNew) player.replace(clip.uri)
    player.playbackRate = clip.speed
    player.volume = Math.min(1, clip.volume)
    // Players run forwards alone: what plays backwards shows its true pictures while it stands still.
    const momentOf = (film: EditorVideoClip) =>
      sourceTimeOf(isRunning ? {...film, isReversed: false} : film, timeMs)
    const wanted = Math.min(momentOf(clip), clip.trimEndMs - FRAME_MS)
    const isElsewhere =
      before?.type === 'video' && before.id === clip.id
        ? momentOf(before) !== momentOf(clip)
        : Math.abs(player.currentTime * 1000 - wanted) > SEAMLESS_MS * clip.speed
    if (isNew || hasJumped || isElsewhere) player.currentTime = Math.max(0, wanted) / 1000
  }

  function follow() {
    const {composition, currentTimeMs, isPlaying, isScrubbing} = getEditorState()
    const clips = clipsOf(composition.tracks, 'video')
    const clip = getMediaClipAtTime(clips, currentTimeMs)
    const mayRun = isPlaying && !isScrubbing
    if (mayRun && !(clip && isUnder(clip, currentTimeMs))) {
      const next = inOrder(clips).find(({startMs}) => startMs > currentTimeMs)
      if (next) setCurrentTime(next.startMs)
      // A start at the end begins anew.
      else if (clip && !runs) setCurrentTime(0)
      else setPlaying(false)
      return
    }
    const hasJumped = currentTimeMs !== position
    if (hasJumped) at = position = currentTimeMs
    const hasTurned = mayRun !== runs && !!clip && isBackwards(clip)
    if (clip !== shown || hasJumped || hasTurned) {
      show(clip, hasTurned ? at : currentTimeMs, mayRun, hasJumped || hasTurned)
    }
    if (mayRun !== runs) {
      runs = mayRun
      cancelAnimationFrame(frame)
      last.drawn = last.moved = performance.now()
      if (runs) {
        requestAudioFocus(OWNER)
        // Elsewhere a sound takes the speaker for itself: here it would stop the video.
        void AudioSessionManager.reset()
        frame = requestAnimationFrame(draw)
      }
      // The playhead stays exactly where it stopped.
      else if (!hasJumped) write(at)
    }
    if (clip?.type === 'video') {
      // One that still waits for its picture doesn't play yet, and would begin.
      if (!runs) player.pause()
      else if (!player.playing) player.play()
    }
    waits = isLoading()
    const sounding = clipsOf(composition.tracks, 'audio') as readonly EditorAudioClip[]
    const firstMs = Math.min(...clips.map(({startMs}) => startMs))
    // They come and go with the pictures.
    const heard = sounding.flatMap(sound => partOf(sound, firstMs, getTrackEndMs(clips)) ?? [])
    sounds.follow(heard, at, runs && !waits, hasJumped)
  }

  const isLoading = () => shown?.type === 'video' && player.status === 'loading'

  function draw(now: number) {
    frame = requestAnimationFrame(draw)
    const passed = now - last.drawn
    last.drawn = now
    // Until a film is there, sounds wait for it.
    if (isLoading() !== waits) follow()
    if (waits || !shown) {
      last.moved = now
      return
    }
    at += passed
    if (shown.type === 'video' && now - last.read >= READS_EVERY_MS) read(shown, now)
    if (at >= endOf(shown)) pass(shown)
    else if (now - last.written >= WRITES_EVERY_MS) {
      last.written = now
      write(at)
    }
  }

  function read(clip: EditorPictureClip & {type: 'video'}, now: number) {
    const before = at
    last.read = now
    at = clip.startMs + Math.max(0, player.currentTime * 1000 - clip.trimStartMs) / clip.speed
    if (at > before - READS_EVERY_MS / 2) last.moved = now
    else if (now - last.moved > STOPPED_AFTER_MS) setPlaying(false)
  }

  function write(timeMs: number) {
    at = position = timeMs
    setCurrentTime(timeMs)
  }

  function pass(clip: EditorPictureClip) {
    if (endOf(clip) < getTotalDurationMs()) return write(endOf(clip))
    setPlaying(false)
    setCurrentTime(0)
  }

  // A film can be shorter than was said of it.
  const ending = player.addListener('playToEnd', () => {
    const isThere = player.currentTime >= player.duration - 0.25
    if (runs && shown?.type === 'video' && isThere) pass(shown)
  })
  const letGo = registerAudioOwner(OWNER, () => setPlaying(false))
  const stopFollowing = subscribeToEditor(follow)
  follow()
  return () => {
    stopFollowing()
    letGo()
    ending.remove()
    cancelAnimationFrame(frame)
    player.pause()
    sounds.close()
  }
}
