import {useLingui} from '@lingui/react/macro'
import {useEffect, useEffectEvent, useRef} from 'react'
import {Bell2Off_Stroke2_Corner0_Rounded as BellOff} from '@/components/icons/Bell2Off'
import {SettingsGroup, SettingsRow} from '@/components/settings/settings-kit'
import {openNotificationSettings} from '@/platform/notification-settings'
import {requestPushPermission} from '@/platform/push'
import {useMirvakPushTokenRegistration} from '@/state/notifications/push/registration'
import {readDeviceToken} from '@/state/notifications/push/token'
import {
  useKeepNotificationPermission,
  useNotificationPermissionQuery,
} from '@/state/notifications/queries/settings'

/** Says that the phone keeps the app silent, and how to change that. */
export function PermissionRow() {
  const {t} = useLingui()
  const {data: permission} = useNotificationPermissionQuery()
  const keep = useKeepNotificationPermission()
  const isSilent = permission?.granted === false
  useRegistrationAfter(isSilent)
  if (!isSilent) return null
  const allow = async () => {
    if (permission.canAskAgain) keep(await requestPushPermission())
    else await openNotificationSettings()
  }
  return (
    <SettingsGroup>
      <SettingsRow
        testID="allowNotifications"
        icon={BellOff}
        title={t`Notifications are off`}
        subtitle={t`Your phone says nothing when somebody writes, orders or answers. Turn them on.`}
        subtitleWhole
        onPress={() => void allow()}
      />
    </SettingsGroup>
  )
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
