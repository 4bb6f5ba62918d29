import {useLingui} from '@lingui/react/macro'
import {useFocusEffect, useIsFocused} from '@react-navigation/native'
import {useCallback, useState} from 'react'
import {View} from 'react-native'
import {Button, ButtonIcon} from '@/components/Button/Button'
import {SettingsGear2_Stroke2_Corner0_Rounded as Gear} from '@/components/icons/SettingsGear2'
import {useReading} from '@/components/kit/reading'
import * as Layout from '@/components/Layout'
import {DisabledNotificationsWarning} from '@/components/notifications/DisabledNotificationsWarning'
import {NotificationFeed} from '@/components/notifications/NotificationFeed'
import {NotificationsHead} from '@/components/notifications/NotificationsHead'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {useSetMinimalShellMode} from '@/state/shell/minimal-mode'
import type {ScreenProps} from '@/state/shell/navigation/params'

const VIEWS = ['all', 'mentions'] as const

export function NotificationsScreen({navigation}: ScreenProps<'Notifications'>) {
  const {t} = useLingui()
  const reading = useReading()
  const [active, setActive] = useState(0)
  const [openedAt] = useState(Date.now)
  const setMinimalShellMode = useSetMinimalShellMode()
  useFocusEffect(useCallback(() => setMinimalShellMode(false), [setMinimalShellMode]))
  return (
    <Layout.Screen testID="notificationsScreen">
      <View style={[reading.row, a.align_center, a.px_lg, a.gap_2xs, {height: 56}]}>
        <Layout.Header.BackButton />
        <Text
          accessibilityRole="header"
          numberOfLines={1}
          style={[a.flex_1, a.text_3xl, a.font_bold, a.leading_tight]}
        >
          {t`Notifications`}
        </Text>
        <Button
          testID="notificationSettings"
          label={t`Notification settings`}
          size="large"
          shape="round"
          variant="ghost"
          color="secondary"
          style={a.bg_transparent}
          onPress={() => navigation.navigate('NotificationSettings')}
        >
          <ButtonIcon icon={Gear} size="lg" />
        </Button>
      </View>
      <NotificationsHead activeIndex={active} onSelect={setActive} />
      <DisabledNotificationsWarning active={useIsFocused()} />
      <NotificationFeed key={VIEWS[active]} view={VIEWS[active]} openedAt={openedAt} />
    </Layout.Screen>
  )
}
