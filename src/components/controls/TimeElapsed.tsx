import type {I18n} from '@lingui/core'
import {useLingui} from '@lingui/react'
import type {ReactNode} from 'react'
import {useGetTimeAgo} from '@/lib/strings/time-ago'
import {useTickEveryMinute} from '@/state/device/tick'

interface Props {
  timestamp: string
  children: (props: {timeElapsed: string}) => ReactNode
  timeToString?: (i18n: I18n, timestamp: string) => string
}

/** Keeps a relative time fresh while it is on the screen. */
export function TimeElapsed({timestamp, children, timeToString}: Props) {
  const {i18n} = useLingui()
  const timeAgo = useGetTimeAgo()
  const tick = useTickEveryMinute()
  return children({timeElapsed: timeToString?.(i18n, timestamp) ?? timeAgo(timestamp, tick)})
}
