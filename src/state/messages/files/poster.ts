import {useEffect, useState} from 'react'
import {registerAccountReset} from '@/base/account-scope'
import {createSerial} from '@/base/serial'
import {findCached} from '@/platform/cached-files'
import {firstFrame} from '@/platform/video-files'
import {VIDEO_FOLDER} from '@/state/messages/file-folders'
import {videoCacheName} from './names'

/** The first pictures of films, by the names that the films are kept under. */
const posters = new Map<string, string>()
registerAccountReset('first pictures of films', () => posters.clear())

const inTurn = createSerial()
/** Films that are scrolled past need none. */
const REST_MS = 250

/** What a film shows before it plays; nothing until its file was read. */
export function usePoster(url: string): string | undefined {
  const name = url && videoCacheName(url)
  const [poster, setPoster] = useState(() => posters.get(name))
  useEffect(() => {
    if (!url || posters.has(name)) return setPoster(before => posters.get(name) ?? before)
    let isHere = true
    const timer = setTimeout(async () => {
      await inTurn('posters', () => (isHere ? readPoster(url, name) : Promise.resolve()))
      if (isHere) setPoster(before => posters.get(name) ?? before)
    }, REST_MS)
    return () => {
      isHere = false
      clearTimeout(timer)
    }
  }, [url, name])
  return poster
}

async function readPoster(url: string, name: string) {
  try {
    const kept = await findCached(`${VIDEO_FOLDER}/${name}`)
    posters.set(name, (await firstFrame(kept?.uri ?? url)).path)
  } catch {
    // A film without a first picture still plays.
  }
}
