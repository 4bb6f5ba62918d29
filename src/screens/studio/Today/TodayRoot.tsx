import {useIsFocused} from '@react-navigation/native'
import {useEffect} from 'react'
import {useTickEveryMinute} from '@/components/controls/tick'
import {PushPrePromptOnToday} from '@/components/notifications/push-offer/PushPrePromptOnToday'
import {localDateKey} from '@/lib/days'
import {logger} from '@/logger'
import {useAppState} from '@/platform/app-state'
import {resetBadgeCount} from '@/state/notifications/push/badge'
import {TodayScreen} from './TodayScreen'

/** The Today seat, which stands for as long as the app does: each day has a page of its own. */
export function TodayRoot() {
  const isActive = useAppState() === 'active'
  const isHere = useIsFocused() && isActive
  const day = localDateKey(new Date(useTickEveryMinute()))
  useEffect(() => {
    if (!isHere) return
    // Whoever looks at their day has seen that the app called.
    resetBadgeCount().catch(error =>
      logger.warn('Mirvak: the badge reset failed', {safeMessage: String(error)}),
    )
  }, [isHere])
  return (
    <>
      <TodayScreen key={day} />
      <PushPrePromptOnToday />
    </>
  )
}
