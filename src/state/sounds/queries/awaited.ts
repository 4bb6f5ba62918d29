import {registerAccountReset} from '@/base/account-scope'
import {createStore} from '@/base/store'

/** A sound that somebody wants to use as soon as it is there. */
export interface AwaitedSound {
  id: string
  postUri: string
  /** Names the sound where it has no title. */
  fallbackTitle: string
}

const awaited = createStore<readonly AwaitedSound[]>([])

export const useAwaitedSounds = () => awaited.useValue()

/** Whether the sound of this post is waited for. */
export const useIsSoundAwaited = (postUri: string) =>
  awaited.useValue(sounds => sounds.some(sound => sound.postUri === postUri))

export const awaitSound = (sound: AwaitedSound) =>
  awaited.set(sounds => [...sounds.filter(({id}) => id !== sound.id), sound])

export const forgetAwaitedSound = (id: string) =>
  awaited.set(sounds => sounds.filter(sound => sound.id !== id))

registerAccountReset('awaited sounds', () => awaited.set([]))

/** The post whose sound is looked at: its page tells by itself what has come. */
let shown: string | undefined

export function showSoundOf(postUri: string) {
  shown = postUri
  return () => {
    if (shown === postUri) shown = undefined
  }
}

export const isSoundShown = (postUri: string) => shown === postUri
