import {useLingui} from '@lingui/react/macro'
import {useAllowPushes} from '@/state/notifications/push/useAllowPushes'
import {useNotificationPermissionQuery} from '@/state/notifications/queries/settings'

/** What stands in place of "You will hear" while the phone keeps the app silent: then only a look here tells it. */
export function useSilence(): string | undefined {
  const {t} = useLingui()
  const {data} = useNotificationPermissionQuery()
  return data?.granted === false ? t`Notifications are off. Look here again.` : undefined
}

/** What a note about the silence offers, and nothing where there is none. */
export function useUnmute() {
  const {t} = useLingui()
  const allow = useAllowPushes()
  return allow && {label: t`Turn on notifications`, hint: '', onPress: allow}
}
