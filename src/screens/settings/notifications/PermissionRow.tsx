/*
 * Renders one tappable row while useAllowPushes returns a callback, and nothing otherwise. That
 * callback is both the condition for the row and what a press runs.
 */
import {useLingui} from '@lingui/react/macro'
import {Bell2Off_Stroke2_Corner0_Rounded as BellOff} from '@/components/icons/Bell2Off'
import {SettingsGroup, SettingsRow} from '@/components/settings/settings-kit'
import {useAllowPushes} from '@/state/notifications/push/useAllowPushes'

/** Says that the phone keeps the app silent, and how to change that. */
export function PermissionRow() {
  const {t} = useLingui()
  const allow = useAllowPushes()
  // Stays below the hooks: React needs the same hooks to run on every render.
  if (!allow) return null
  return (
    <SettingsGroup>
      <SettingsRow
        testID="allowNotifications"
        icon={BellOff}
        title={t`Notifications are off`}
        subtitle={t`Your phone says nothing when somebody writes, orders or answers. Turn them on.`}
        subtitleWhole
        onPress={allow}
      />
    </SettingsGroup>
  )
}
