import {PushPrePromptOnToday} from '@/components/notifications/push-offer/PushPrePromptOnToday'
import {localDateKey} from '@/lib/days'
import {logger} from '@/logger'
import {useAppState} from '@/platform/app-state'
import {useTickEveryMinute} from '@/state/device/tick'
import {resetBadgeCount} from '@/state/notifications/push/badge'
import {useWhileInFront} from '@/state/shell/navigation/in-front'
import {TodayScreen} from './TodayScreen'

/** The Today seat, which stands for as long as the app does: each day has a page of its own. */
export function TodayRoot() {
  const isActive = useAppState() === 'active'
  const day = localDateKey(new Date(useTickEveryMinute()))
  useWhileInFront(() => {
    // Whoever looks at their day has seen that the app called.
    resetBadgeCount().catch(error =>
      logger.warn('Mirvak: the badge reset failed', {safeMessage: String(error)}),
    )
  }, isActive)
  return (
    <>
      <TodayScreen key={day} />
      <PushPrePromptOnToday />
    </>
  )
}
