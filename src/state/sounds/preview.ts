import {useEffect} from 'react'
import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'
import {AudioSessionManager} from '@/lib/player/session'
import {onAppStateChange} from '@/platform/app-state'
import {openPlayer, type Player} from '@/platform/audio-player'
import {registerAudioOwner, releaseAudioFocus, requestAudioFocus} from '@/state/audio-focus'

export const SOUND_PREVIEW = 'sound-preview'

interface Preview {
  /** Of the sound. */
  id: string
  phase: 'loading' | 'playing' | 'failed'
}

/** The one sound that is tried out. */
const now = createStore<Preview | undefined>(undefined)
let player: Player | undefined

export const useSoundPreview = (id: string | undefined) =>
  now.useValue(preview => (preview && preview.id === id ? preview.phase : undefined))

export const useIsSoundPreviewed = () =>
  now.useValue(preview => preview !== undefined && preview.phase !== 'failed')

export function stopSoundPreview() {
  player?.close()
  player = undefined
  now.set(undefined)
  releaseAudioFocus(SOUND_PREVIEW)
}

registerAudioOwner(SOUND_PREVIEW, stopSoundPreview)
registerAccountReset('sound preview', stopSoundPreview)
onAppStateChange(state => {
  if (state !== 'active') stopSoundPreview()
})

/** Plays a sound over and over, or once, or stops it. Another one that plays makes room. */
export async function toggleSoundPreview(id: string, address: string, loops = true) {
  const before = now.get()
  stopSoundPreview()
  if (before?.id === id && before.phase !== 'failed') return
  const own: Preview = {id, phase: 'loading'}
  now.set(own)
  requestAudioFocus(SOUND_PREVIEW)
  await AudioSessionManager.configureForPlayback()
  if (now.get() !== own) return
  const tell = (phase: Preview['phase']) =>
    now.set(preview => (preview?.id === id && preview.phase !== phase ? {id, phase} : preview))
  player = openPlayer(
    address,
    ({isPlaying, hasFinished, hasFailed}) => {
      if (hasFailed) tell('failed')
      // A player can't be closed while it tells of itself.
      else if (hasFinished && !loops) setTimeout(() => now.get()?.id === id && stopSoundPreview())
      else if (isPlaying) tell('playing')
    },
    {loops},
  )
  player.play()
}

/** What is tried out on a page falls silent with it. */
export function usePreviewEndsHere() {
  useEffect(() => stopSoundPreview, [])
}
