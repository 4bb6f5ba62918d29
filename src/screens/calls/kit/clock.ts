import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {useEffect, useState} from 'react'
import type {EndedCall} from '@/state/calls/types'

const two = (part: number) => String(part).padStart(2, '0')

/** "0:59", "1:00", "1:00:00". */
export function clockOf(seconds: number): string {
  const whole = Math.floor(Math.max(0, seconds))
  const hours = Math.floor(whole / 3600)
  const minutes = Math.floor((whole % 3600) / 60)
  const rest = two(whole % 60)
  return hours > 0 ? `${hours}:${two(minutes)}:${rest}` : `${minutes}:${rest}`
}

/** How long a call has lasted. It is told just after each full second, so that none is skipped. */
export function useCallSeconds(since: number | undefined): number {
  const [now, setNow] = useState(since ?? 0)
  useEffect(() => {
    if (since === undefined) return
    let timer: ReturnType<typeof setTimeout>
    const tick = () => {
      const time = Date.now()
      setNow(time)
      timer = setTimeout(tick, 1000 - ((time - since) % 1000) + 10)
    }
    tick()
    return () => clearTimeout(timer)
  }, [since])
  return since === undefined ? 0 : Math.max(0, Math.floor((now - since) / 1000))
}

type Translate = (message: MessageDescriptor) => string

export function endedReasonText(
  {reason, durationSec}: Pick<EndedCall, 'reason' | 'durationSec'>,
  translate: Translate,
): string {
  const length = durationSec > 0 && clockOf(durationSec)
  switch (reason) {
    case 'no-answer':
      return translate(msg`No answer`)
    case 'declined':
      return translate(msg`Declined the call`)
    case 'busy':
      return translate(msg`On another call`)
    case 'missed':
      return translate(msg`Missed call`)
    case 'failed':
      return translate(
        length ? msg`The call was cut off after ${length}` : msg`The call did not work`,
      )
    default:
      return translate(length ? msg`Call ended after ${length}` : msg`Call ended`)
  }
}
