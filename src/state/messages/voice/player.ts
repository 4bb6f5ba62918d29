import {registerAccountReset} from '@/base/account-scope'
import {createLatest} from '@/base/latest'
import {createStore} from '@/base/store'
import {AudioSessionManager} from '@/lib/player/session'
import {openPlayer, type Player, type PlayerStatus} from '@/platform/audio-player'
import {removeCached} from '@/platform/cached-files'
import {registerAudioOwner, releaseAudioFocus, requestAudioFocus} from '@/state/audio-focus'
import {VOICE_FOLDER} from '@/state/messages/file-folders'
import {type ChatFile, keepChatFile} from '../files/chat-files'
import {safeFileName} from '../files/names'
import {runVoiceCacheMaintenance, voicesInUse} from './cache'

export interface VoiceNote extends ChatFile {
  /** Of its row. */
  id: string
  /** In seconds, as its sender's phone told it. */
  duration: number
  /** It is the reader's own and still on this phone. */
  isLocal: boolean
}

type Phase = 'loading' | 'playing' | 'paused' | 'failed'

interface Playing {
  id: string
  phase: Phase
  /** In seconds. */
  position: number
  duration: number
}

const OWNER = 'voice-message'

/** The one note that is heard. */
const now = createStore<Playing | undefined>(undefined)

export const useVoice = (id: string) => now.useValue(note => (note?.id === id ? note : undefined))

/** One that was paused is silent, and keeps the sound to itself all the same. */
export const isVoicePlaying = () => now.get()?.phase === 'playing'

const turn = createLatest()
let open: {player: Player; path: string} | undefined

export function stopVoice() {
  turn.cancel()
  if (open) {
    open.player.close()
    voicesInUse.delete(open.path)
    open = undefined
  }
  now.set(undefined)
  releaseAudioFocus(OWNER)
}

// One that still loads would begin to speak later.
registerAudioOwner(OWNER, () => (open ? open.player.pause() : stopVoice()))
registerAccountReset('voice notes', stopVoice)

const change = (part: Partial<Playing>) => now.set(note => note && {...note, ...part})

/** Plays a note, holds it, and goes on with it. Another one that plays stops. */
export async function toggleVoice(note: VoiceNote): Promise<void> {
  const playing = now.get()
  if (playing?.id !== note.id || playing.phase === 'failed') return start(note)
  if (playing.phase === 'playing') open?.player.pause()
  if (playing.phase !== 'paused') return
  requestAudioFocus(OWNER)
  void AudioSessionManager.configureForPlayback()
  open?.player.play()
}

async function start({id, duration, isLocal, ...file}: VoiceNote) {
  stopVoice()
  requestAudioFocus(OWNER)
  const isWanted = turn.start()
  now.set({id, phase: 'loading', position: 0, duration})
  void runVoiceCacheMaintenance()
  const path = `${VOICE_FOLDER}/${safeFileName(undefined, file.url)}`
  voicesInUse.add(path)
  try {
    const uri = isLocal ? file.url : await keepChatFile(file, path)
    if (isWanted()) await AudioSessionManager.configureForPlayback()
    if (!isWanted()) {
      voicesInUse.delete(path)
      return
    }
    const player = openPlayer(uri, status => isWanted() && follow(status))
    open = {player, path}
    player.play()
  } catch (error) {
    voicesInUse.delete(path)
    if (!isWanted()) return
    change({phase: 'failed'})
    throw error
  }
}

function follow({isPlaying, hasFinished, hasFailed, position, duration}: PlayerStatus) {
  if (hasFinished) return stopVoice()
  if (hasFailed) {
    // What lies there may be no voice at all: the next tap loads it anew.
    if (open) void removeCached(open.path)
    return change({phase: 'failed'})
  }
  const before = now.get()
  // Before its first sound a player says that it is paused.
  const isBeginning = before?.phase === 'loading' && !isPlaying && position === 0
  change({
    phase: isPlaying ? 'playing' : isBeginning ? 'loading' : 'paused',
    position,
    duration: duration || before?.duration,
  })
}

/** `share` is from 0 to 1. */
export function seekVoice(id: string, share: number) {
  const playing = now.get()
  if (playing?.id !== id || !open) return
  const position = Math.min(1, Math.max(0, share)) * playing.duration
  open.player.seek(position)
  change({position})
}
