/*
 * Turns the time of a call into numbers and words. The hook counts whole seconds from a start in
 * milliseconds, as Date.now() gives it, while clockOf and endedReasonText work with seconds. An
 * effect drives the hook with one timeout after another, each set by the tick before it.
 */
import type {MessageDescriptor} from '@lingui/core'
import {msg} from '@lingui/core/macro'
import {useEffect, useState} from 'react'
import {hourClock} from '@/lib/strings/clock'
import type {EndedCall} from '@/state/calls/types'

/** "0:59", "1:00", "1:00:00". */
export const clockOf = hourClock

/** How long a call has lasted. It is told just after each full second, so that none is skipped. */
export function useCallSeconds(since: number | undefined): number {
  const [now, setNow] = useState(since ?? 0)
  useEffect(() => {
    if (since === undefined) return
    let timer: ReturnType<typeof setTimeout>
    const tick = () => {
      const time = Date.now()
      setNow(time)
      // Waits for the rest of the running second and 10 ms more: 610 ms when 2400 have passed.
      // Each wait is reckoned from `since`, so late timers don't add up.
      timer = setTimeout(tick, 1000 - ((time - since) % 1000) + 10)
    }
    tick()
    return () => clearTimeout(timer)
  }, [since])
  // `now` can be older than `since` for one render after the start changes; the lower bound turns
  // that into 0.
  return since === undefined ? 0 : Math.max(0, Math.floor((now - since) / 1000))
}

type Translate = (message: MessageDescriptor) => string

export function endedReasonText(
  {reason, durationSec}: Pick<EndedCall, 'reason' | 'durationSec'>,
  translate: Translate,
): string {
  // False when there is no length, which picks the wording without a time. Only a failed call and
  // the default case use it.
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
