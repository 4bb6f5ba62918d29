import {Trans, useLingui} from '@lingui/react/macro'
import {useQueryClient} from '@tanstack/react-query'
import {useEffect, useEffectEvent, useState} from 'react'
import {View} from 'react-native'
import {createOnce} from '@/base/once'
import {QuietButton, SendButton} from '@/components/forms/buttons'
import {FormError} from '@/components/forms/FormError'
import {Loader} from '@/components/Loader/Loader'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {wait} from '@/lib/async/wait'
import {logger} from '@/logger'
import {useServiceErrorText} from '@/screens/account/Login/useServiceErrorText'
import {welcomeNewcomer} from '@/state/account/logged-out/newcomer'
import {useSetActiveStarterPack} from '@/state/account/logged-out/starter-pack'
import {createHomeFiller, introduce} from '@/state/account/onboarding/settle-in'
import {setShouldOpenFollowDialog} from '@/state/feeds/follow-greeting'
import {useProgressGuideControls} from '@/state/feeds/progress-guide'
import {RQKEY_ROOT as FEEDS} from '@/state/feeds/queries/keys'
import {RQKEY as profileKey} from '@/state/people/queries/profile/query'
import {useMirrorProfile} from '@/state/people/useMirrorProfile'
import {useSetHasCheckedForStarterPack} from '@/state/preferences'
import {invalidatePreferences} from '@/state/queries/preferences/query'
import {useAgent} from '@/state/session'
import {navigate, navigationRef} from '@/state/shell/navigation/ref'
import {OnboardingControls} from './Layout'
import {useOnboardingInternalState} from './state'
import type {FirstHome} from './useFirstHome'

/** Nothing flashes by: whoever reads fast has read the line then. */
const SHORTEST = 700

/** A new account has nothing to do today, but something to read. What a guest came for goes first. */
function openFirstHome() {
  if (navigationRef.getCurrentRoute()?.name === 'Today') navigate('Home', {room: 'foryou'})
}

/** Makes the account's first state on the network, and opens the home. */
export function StepFinished({firstHome}: {firstHome: FirstHome}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const agent = useAgent()
  const queryClient = useQueryClient()
  const {state} = useOnboardingInternalState()
  const {startProgressGuide} = useProgressGuideControls()
  const setHasCheckedForStarterPack = useSetHasCheckedForStarterPack()
  const setActiveStarterPack = useSetActiveStarterPack()
  const mirror = useMirrorProfile()
  const errorText = useServiceErrorText()
  const [error, setError] = useState('')
  const [fillHome] = useState(() =>
    createHomeFiller({agent, interests: state.interests, ...firstHome}),
  )

  const leave = async () => {
    await fillHome()
    void startProgressGuide('like-10-and-follow-7')
    void invalidatePreferences(queryClient)
    void queryClient.invalidateQueries({queryKey: profileKey(agent.assertDid)})
    void mirror(agent.assertDid)
    await queryClient.resetQueries({queryKey: [FEEDS]}, {throwOnError: false})
    setHasCheckedForStarterPack(true)
    setActiveStarterPack(undefined)
    setShouldOpenFollowDialog(true)
    openFirstHome()
    welcomeNewcomer()
  }
  const finish = async () => {
    setError('')
    void fillHome()
    try {
      await wait(SHORTEST, introduce(agent, state, await firstHome.pack))
    } catch (failure) {
      logger.warn('onboarding: the profile did not save', {safeMessage: String(failure)})
      return setError(errorText(failure))
    }
    await leave()
  }
  const [once] = useState(() => createOnce((act: () => Promise<void>) => act()))
  const begin = useEffectEvent(() => void once(finish))
  useEffect(() => begin(), [])

  return (
    <>
      <View
        testID="onboardingFinished"
        style={[a.flex_1, a.align_center, a.justify_center, a.gap_xl, a.px_2xl]}
      >
        {!error && <Loader size={72} />}
        <View style={a.gap_sm}>
          <Text accessibilityRole="header" style={[a.text_3xl, a.font_bold, a.text_center]}>
            {error ? <Trans>Almost there</Trans> : <Trans>Your home is getting ready</Trans>}
          </Text>
          <Text style={[a.text_md, a.text_center, atoms.text_contrast_medium]}>
            {error ? (
              <Trans>Your name and picture are not saved yet.</Trans>
            ) : (
              <Trans>We’re finding you something good to read.</Trans>
            )}
          </Text>
        </View>
      </View>
      {!!error && (
        <OnboardingControls.Portal>
          <FormError error={error} />
          <SendButton label={t`Try again`} onPress={() => void once(finish)} />
          <QuietButton label={t`Continue without them`} onPress={() => void once(leave)} />
        </OnboardingControls.Portal>
      )}
    </>
  )
}
