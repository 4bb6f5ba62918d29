import {text} from '@/atproto/lexicon/read'
import {randomUUID} from '@/platform/random'
import {Storage} from '@/storage'

/** A store of its own: the device's other values can be cleared while the app stays installed. */
const installation = new Storage({id: 'mirvak_installation'})
let id = installation.get(['deviceId'], text)

/** The same for as long as the app stays installed, or for this run where nothing can be stored. */
export function getDeviceId(): string {
  if (!id) {
    id = randomUUID()
    installation.set(['deviceId'], id)
  }
  return id
}

/** Settles once the id is ready, whatever happens: the first screen waits for it. */
export const setupDeviceId: Promise<unknown> = Promise.allSettled([
  Promise.resolve().then(getDeviceId),
])
