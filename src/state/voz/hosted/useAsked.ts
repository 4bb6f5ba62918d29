import {useEffect, useEffectEvent, useRef, useState} from 'react'
import type {HostedLine} from './line'
import {readGuest} from './wire'

const ANSWER_AFTER_MS = 300

/**
 * Rises when somebody wants to be told again how things stand. All who ask within a moment get one answer:
 * the server puts out whoever says too much.
 */
export function useAsked({onData}: Pick<HostedLine, 'onData'>) {
  const [asked, setAsked] = useState(0)
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined)
  const take = useEffectEvent((data: unknown) => {
    if (readGuest(data)?.kind !== 'ask') return
    timer.current ??= setTimeout(() => {
      timer.current = undefined
      setAsked(count => count + 1)
    }, ANSWER_AFTER_MS)
  })
  useEffect(() => onData(data => take(data)), [onData])
  useEffect(() => () => clearTimeout(timer.current), [])
  return asked
}
