/*
 * Draws a row of small pictures for a video clip, one frame at a time, and keeps the finished row
 * in a cache shared by clips with the same file, trim and picture count. The hook answers from
 * that cache first and fills it in an effect when the key is new.
 */
import {useEffect, useState} from 'react'
import type {EditorVideoClip} from '@/lib/video-editor/composition'
import {frameAt} from '@/platform/video-files'
import {thumbnailCount} from './measures'

/** For the whole run of the app: a clip that is moved or chosen again has its pictures. */
const cache = new Map<string, readonly string[]>()

const keyOf = ({uri, trimStartMs, trimEndMs, durationMs}: EditorVideoClip) =>
  [uri, trimStartMs, trimEndMs, thumbnailCount(durationMs)].join(':')

/** The picture that a clip begins with, when it was drawn before. */
export const firstThumbnail = (clip: EditorVideoClip) => cache.get(keyOf(clip))?.[0]

const SMALL = {maxSize: 160, quality: 0.3}

export function useThumbnails(clip: EditorVideoClip): readonly string[] {
  const {uri, trimStartMs, trimEndMs} = clip
  const count = thumbnailCount(clip.durationMs)
  const key = keyOf(clip)
  const [made, setMade] = useState({key: '', pictures: NONE})
  useEffect(() => {
    if (cache.has(key)) return
    let isOver = false
    const make = async () => {
      const pictures: string[] = []
      for (let index = 0; index < count; index++) {
        // Trim 2000 to 8000 with count 3 asks for 2000, 4000 and 6000 ms; the trim end itself is
        // not drawn.
        const at = trimStartMs + ((trimEndMs - trimStartMs) * index) / count
        const frame = await frameAt(uri, at / 1000, SMALL).catch(() => undefined)
        if (isOver) return
        if (frame) pictures.push(frame.path)
      }
      // Nothing is cached when every frame failed, so a later mount tries again.
      if (pictures.length === 0) return
      cache.set(key, pictures)
      // A change to the Map redraws nothing; this does.
      setMade({key, pictures})
    }
    void make()
    return () => {
      isOver = true
    }
  }, [key, uri, trimStartMs, trimEndMs, count])
  return cache.get(key) ?? (made.key === key ? made.pictures : NONE)
}

const NONE: readonly string[] = []
