import {useEffect, useEffectEvent, useRef} from 'react'
import {openNotificationSettings} from '@/platform/notification-settings'
import {requestPushPermission} from '@/platform/push'
import {
  useKeepNotificationPermission,
  useNotificationPermissionQuery,
} from '@/state/notifications/queries/settings'
import {useMirvakPushTokenRegistration} from './registration'
import {readDeviceToken} from './token'

/** What lets the app notify; nothing unless the phone keeps it silent. */
export function useAllowPushes(): (() => void) | undefined {
  const {data: permission} = useNotificationPermissionQuery()
  const keep = useKeepNotificationPermission()
  const isSilent = permission?.granted === false
  useRegistrationAfter(isSilent)
  const allow = async () => {
    if (permission?.canAskAgain) keep(await requestPushPermission())
    else await openNotificationSettings()
  }
  return isSilent ? () => void allow() : undefined
}

/** Once the phone lets the app notify, the backend learns where to: else that would wait for the next start. */
function useRegistrationAfter(isSilent: boolean) {
  const wasSilent = useRef(false)
  const register = useEffectEvent(useMirvakPushTokenRegistration())
  useEffect(() => {
    if (wasSilent.current && !isSilent) {
      void readDeviceToken().then(token => token && register(token.data))
    }
    wasSilent.current = isSilent
  }, [isSilent])
}
