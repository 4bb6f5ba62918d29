import {Paths} from 'expo-file-system'
import {setVideoCacheSizeAsync} from 'expo-video'

const MEGABYTE = 1024 * 1024
const MOST = 200 * MEGABYTE
/** Of what is free on the phone. */
const SHARE = 1 / 10

/** How much of the phone may fill with films that were seen. */
const roomFor = (free: number) => Math.min(MOST, Math.floor(free * SHARE))

let isLimited = false
let limiting: Promise<void> | undefined

/**
 * The library keeps a gigabyte of films unless it is told otherwise, which it hears before its first player
 * alone: whoever makes one goes on here.
 */
export function withFilmRoom(go: () => void) {
  if (isLimited) return go()
  limiting ??= setVideoCacheSizeAsync(roomFor(Paths.availableDiskSpace))
    .catch(() => {})
    .then(() => {
      isLimited = true
    })
  void limiting.then(go)
}
