import {useSyncExternalStore} from 'react'
import {list, text} from '@/atproto/lexicon/read'
import {device} from '@/storage'

const PATH = ['seenStories']
/** Stories live for a short time: the oldest marks are of no more use. */
const MOST = 600

let readFrom: string | undefined
let seen: ReadonlySet<string> = new Set()

/** The stored list, read again only when it has changed. */
function marks(): ReadonlySet<string> {
  const stored = device.text(PATH)
  if (stored !== readFrom) {
    readFrom = stored
    seen = new Set(device.decode(stored, list(text)) ?? [])
  }
  return seen
}

/** Whether the story made of this post was seen on this phone. */
export const deviceStorySeen = (uri: string) => marks().has(uri)

export function markStorySeen(uri: string) {
  if (deviceStorySeen(uri)) return
  device.set(PATH, [...marks(), uri].slice(-MOST))
}

const version = () => device.text(PATH) ?? ''

/** Changes with the marks. */
export const useDeviceStorySeenVersion = () =>
  useSyncExternalStore(device.subscribe, version, version)
