import {useEffect, useEffectEvent, useState} from 'react'
import type {EditorVideoClip} from '@/lib/video-editor/composition'
import {frameAt} from '@/platform/video-files'
import {thumbnailCount} from './measures'

/** For the whole run of the app: a clip that is moved or chosen again has its pictures. */
const cache = new Map<string, readonly string[]>()

interface Frame {
  at: number
  path: string
}
/** What was drawn of each video so far: a clip that was just cut shows it until it has its own. */
const drawn = new Map<string, Frame[]>()

const keyOf = ({uri, trimStartMs, trimEndMs, durationMs}: EditorVideoClip) =>
  [uri, trimStartMs, trimEndMs, thumbnailCount(durationMs)].join(':')

/** The picture that a clip begins with, when it was drawn before. */
export const firstThumbnail = (clip: EditorVideoClip) =>
  cache.get(keyOf(clip))?.at(clip.isReversed ? -1 : 0)

const SMALL = {maxSize: 160, quality: 0.3}
const NONE: readonly string[] = []

const momentsOf = ({trimStartMs, trimEndMs, durationMs}: EditorVideoClip) => {
  const count = thumbnailCount(durationMs)
  return Array.from(
    {length: count},
    (_, index) => trimStartMs + ((trimEndMs - trimStartMs) * index) / count,
  )
}

function nearest(clip: EditorVideoClip): readonly string[] {
  const frames = drawn.get(clip.uri)
  if (!frames) return NONE
  return momentsOf(clip).map(at => {
    const apart = (frame: Frame) => Math.abs(frame.at - at)
    return frames.reduce((best, one) => (apart(one) < apart(best) ? one : best)).path
  })
}

/** In the order of the source. */
export function useThumbnails(clip: EditorVideoClip): readonly string[] {
  const key = keyOf(clip)
  const [made, setMade] = useState({key: '', pictures: NONE})
  const draw = useEffectEvent(async (isWanted: () => boolean) => {
    const {uri} = clip
    const frames: Frame[] = []
    for (const at of momentsOf(clip)) {
      const frame = await frameAt(uri, at / 1000, SMALL).catch(() => undefined)
      if (!isWanted()) return
      if (frame) frames.push({at, path: frame.path})
    }
    if (frames.length === 0) return
    const pictures = frames.map(({path}) => path)
    cache.set(key, pictures)
    drawn.set(uri, [...(drawn.get(uri) ?? []), ...frames])
    setMade({key, pictures})
  })
  useEffect(() => {
    if (cache.has(key)) return
    let isOver = false
    void draw(() => !isOver)
    return () => {
      isOver = true
    }
  }, [key])
  return cache.get(key) ?? (made.key === key ? made.pictures : nearest(clip))
}
