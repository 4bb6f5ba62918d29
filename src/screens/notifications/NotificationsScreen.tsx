/*
 * Shows the notifications screen, with a head that switches between all notifications and
 * mentions. The head works with an index, which picks the view for the feed below it. The time of
 * opening is passed along to the feed and stays the same across switches.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {Button, ButtonIcon} from '@/components/Button/Button'
import {SettingsGear2_Stroke2_Corner0_Rounded as Gear} from '@/components/icons/SettingsGear2'
import * as Layout from '@/components/Layout'
import {DisabledNotificationsWarning} from '@/components/notifications/DisabledNotificationsWarning'
import {NotificationFeed} from '@/components/notifications/NotificationFeed'
import {NotificationsHead} from '@/components/notifications/NotificationsHead'
import {atoms as a} from '@/components/theme'
import {useWholeShell} from '@/state/shell/minimal-mode'
import {useIsInFront} from '@/state/shell/navigation/in-front'
import type {ScreenProps} from '@/state/shell/navigation/params'

/**
 * The order matters: the index that NotificationsHead selects is looked up here, so 0 is 'all' and
 * 1 is 'mentions'. The view also serves as the feed's key, so switching mounts a fresh feed and
 * carries no component state over from the other.
 */
const VIEWS = ['all', 'mentions'] as const

export function NotificationsScreen({navigation}: ScreenProps<'Notifications'>) {
  const {t} = useLingui()
  const [active, setActive] = useState(0)
  // Date.now is passed as a function, not called, so React runs it once for the first render.
  // Later renders and switches keep that time.
  const [openedAt] = useState(Date.now)
  useWholeShell()
  // useIsInFront is a hook called within the markup below, so no early return may be put before
  // this one.
  return (
    <Layout.Screen testID="notificationsScreen">
      <Layout.Header.Outer noBottomBorder>
        <Layout.Header.BackButton />
        <Layout.Header.Content>
          <Layout.Header.TitleText>{t`Notifications`}</Layout.Header.TitleText>
        </Layout.Header.Content>
        <Button
          testID="notificationSettings"
          label={t`Notification settings`}
          size="small"
          shape="round"
          variant="ghost"
          color="secondary"
          style={a.bg_transparent}
          onPress={() => navigation.navigate('NotificationSettings')}
        >
          <ButtonIcon icon={Gear} size="lg" />
        </Button>
      </Layout.Header.Outer>
      <NotificationsHead activeIndex={active} onSelect={setActive} />
      <DisabledNotificationsWarning active={useIsInFront()} />
      <NotificationFeed key={VIEWS[active]} view={VIEWS[active]} openedAt={openedAt} />
    </Layout.Screen>
  )
}
