import {useEffect, useRef, useState} from 'react'
import {idle} from '@/base/idle'
import {useStageReady} from '@/components/island/StageHead'
import {isParsed, type Parsed, parseTimedSegments, type TimedSegment} from '@/lib/library/segments'
import {useAudioPosition} from '@/state/player/AudioPlayerProvider'

interface Text {
  /** Counts the texts: each is a list of its own. */
  id: number
  segments: TimedSegment[]
}

const LONGEST_WAIT = 400

/** The sentences of a text along the voice that plays. What moves on the screen goes first. */
export function useTimedSegments(content: string | undefined): Text & {isReady: boolean} {
  const durationMs = useAudioPosition(time => time.durationMs)
  const isOpen = useStageReady()
  const last = useRef<Parsed>(undefined)
  const [text, setText] = useState<Text & {of?: string}>({id: 0, segments: []})
  useEffect(() => {
    if (!content || durationMs <= 0 || !isOpen) return
    const input = {content, durationMs}
    if (isParsed(last.current, input)) return
    let isOver = false
    void idle(LONGEST_WAIT).then(() => {
      if (isOver) return
      last.current = input
      const segments = parseTimedSegments(content, durationMs)
      setText(({id}) => ({id: id + 1, segments, of: content}))
    })
    return () => {
      isOver = true
    }
  }, [content, durationMs, isOpen])
  // A voice without words has none to wait for.
  const isReady = !content || text.of === content
  return {id: text.id, segments: content && isReady ? text.segments : [], isReady}
}
