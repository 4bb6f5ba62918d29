import {useEffect, useState} from 'react'
import {frameAt, measureVideo} from '@/platform/video-files'
import type {VideoCover} from '@/state/video-editor/cover'

const COUNT = 8
const SMALL = {maxSize: 192, quality: 0.6}

async function makeFrames(videoUri: string, isWanted: () => boolean): Promise<VideoCover[]> {
  const {duration} = await measureVideo(videoUri)
  const frames: VideoCover[] = []
  for (let index = 0; index < COUNT && isWanted(); index++) {
    const timeMs = Math.round((duration * index) / COUNT)
    // One that can't be made leaves the others.
    const frame = await frameAt(videoUri, timeMs / 1000, SMALL).catch(() => undefined)
    if (frame) frames.push({uri: frame.path, timeMs})
  }
  return frames
}

/** Pictures from all over a video; undefined while they are being made, none when it can't be read. */
export function useFrames(videoUri: string) {
  const [frames, setFrames] = useState<VideoCover[]>()
  const [attempt, setAttempt] = useState(0)
  useEffect(() => {
    let isOver = false
    makeFrames(videoUri, () => !isOver)
      .catch(() => [])
      .then(made => {
        if (!isOver) setFrames(made)
      })
    return () => {
      isOver = true
    }
  }, [videoUri, attempt])
  const retry = () => {
    setFrames(undefined)
    setAttempt(attempt + 1)
  }
  return {frames, retry}
}
