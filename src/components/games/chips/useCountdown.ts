import {useLingui} from '@lingui/react/macro'
import {MINUTE} from '@/base/time'
import {useTickEveryMinute} from '@/state/device/tick'

const HOUR = 60 * MINUTE
const DAY = 24 * HOUR

/** The time that is left, with the letters d, h and m in every language. */
export function timeLeft(left: number): string | undefined {
  if (left <= 0) return
  const days = Math.floor(left / DAY)
  const hours = Math.floor((left % DAY) / HOUR)
  const minutes = Math.floor((left % HOUR) / MINUTE)
  if (days) return `${days}d ${hours}h`
  return hours ? `${hours}h ${minutes}m` : `${minutes}m`
}

export function useCountdown(moment: number | string): string {
  const {t} = useLingui()
  const now = useTickEveryMinute()
  return timeLeft(new Date(moment).getTime() - now) ?? t`any moment now`
}
