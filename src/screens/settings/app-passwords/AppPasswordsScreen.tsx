import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import Animated, {
  FadeIn,
  FadeOut,
  LayoutAnimationConfig,
  LinearTransition,
} from 'react-native-reanimated'
import type {AppPassword} from '@/atproto/lexicon/server'
import {AddRow} from '@/components/controls/AddRow'
import * as Dialog from '@/components/Dialog'
import {ErrorScreen} from '@/components/ErrorBoundary/ErrorScreen'
import {Growth_Stroke2_Corner0_Rounded as Growth} from '@/components/icons/Growth'
import {Loader} from '@/components/Loader/Loader'
import {Admonition} from '@/components/notes/Admonition'
import {Empty} from '@/components/notes/Empty'
import {MirvakSettingsScreen, useSettingsHeadHeight} from '@/components/settings/settings-kit'
import {Container} from '@/components/settings/settings-kit/list'
import {atoms as a} from '@/components/theme'
import {cleanError} from '@/lib/errors/texts'
import {useAppPasswordsQuery} from '@/state/queries/app-passwords'
import {AddAppPasswordDialog} from './AddAppPasswordDialog'
import {AppPasswordCard} from './AppPasswordCard'

/** The passwords with which other apps sign in to the account. */
export function AppPasswordsScreen() {
  const {t} = useLingui()
  const paddingTop = useSettingsHeadHeight()
  const dialog = Dialog.useDialogControl()
  const {data, error, refetch} = useAppPasswordsQuery()
  const hasFailed = !!error && !data
  return (
    <MirvakSettingsScreen
      title={t`App passwords`}
      testID="appPasswords"
      scroll={!hasFailed}
      outside={
        <AddAppPasswordDialog control={dialog} passwords={data?.map(({name}) => name) ?? []} />
      }
    >
      {hasFailed ? (
        <View style={[a.flex_1, {paddingTop}]}>
          <ErrorScreen
            title={t`This could not be loaded`}
            message={t`We could not read your app passwords.`}
            details={cleanError(error)}
            onPressTryAgain={() => void refetch()}
          />
        </View>
      ) : (
        <Container>
          <Admonition type="tip">
            {t`With an app password you sign in to other apps without giving them your own. It can post, delete posts and change your profile, but not your password or username. An app made for Mirvak also gets to your chats, your shop and your wallet. You can remove it at any time.`}
          </Admonition>
          <View style={[a.py_sm, {marginHorizontal: -a.px_lg.paddingLeft}]}>
            <AddRow
              testID="addAppPasswordBtn"
              label={t`New app password`}
              onPress={() => dialog.open()}
            />
          </View>
          {data ? (
            <Passwords passwords={data} />
          ) : (
            <View style={[a.align_center, a.py_3xl]}>
              <Loader size="xl" />
            </View>
          )}
        </Container>
      )}
    </MirvakSettingsScreen>
  )
}

function Passwords({passwords}: {passwords: AppPassword[]}) {
  const {t} = useLingui()
  return (
    <LayoutAnimationConfig skipEntering>
      {passwords.length ? (
        passwords.map(appPassword => (
          <Animated.View
            key={appPassword.name}
            entering={FadeIn}
            exiting={FadeOut}
            layout={LinearTransition.delay(150)}
            style={a.pb_md}
          >
            <AppPasswordCard appPassword={appPassword} />
          </Animated.View>
        ))
      ) : (
        <Empty icon={Growth} sentence={t`You have no app passwords yet.`} />
      )}
    </LayoutAnimationConfig>
  )
}
