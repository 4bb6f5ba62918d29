/*
 * Keeps asking the service whether a waiting account has been let in, and shows the estimated wait
 * meanwhile. The query looks at an interval, on focus and when the button is pressed. Once the
 * answer says activated, the session is refreshed within the same query, and the rest of the app
 * learns of it from there. The other way out is to sign out.
 */
import {Trans, useLingui} from '@lingui/react/macro'
import {useQuery} from '@tanstack/react-query'
import {View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {SendButton} from '@/components/forms/buttons'
import {AskMirvakMark} from '@/components/star/AskMirvakMark'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {useSafeAreaInsets} from '@/platform/safe-area'
import {useServiceErrorText} from '@/screens/account/Login/useServiceErrorText'
import {useAgent, useSessionApi} from '@/state/session'
import {msToString} from './wait-text'

/**
 * One minute, in milliseconds.
 */
const LOOK_EVERY = 60_000

/** Shown to an account that its service has not let in yet. It opens the app by itself when it has. */
export function SignupQueued() {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {top, bottom} = useSafeAreaInsets()
  const {logoutCurrentAccount} = useSessionApi()
  const errorText = useServiceErrorText()
  const agent = useAgent()
  // isFetching is also true during the looks that nobody pressed for, so the button turns busy for
  // those as well.
  const {data, isFetching, error, refetch} = useQuery({
    queryKey: ['signup-queue'],
    // The refresh is awaited as part of the query, so if it fails the look counts as failed: its
    // error is shown, and a later look can try again.
    queryFn: async () => {
      const {data: place} = await agent.call('com.atproto.temp.checkSignupQueue')
      // New tokens tell the whole app that the account is in.
      if (place.activated) await agent.refreshSession()
      return place
    },
    refetchInterval: LOOK_EVERY,
    refetchOnWindowFocus: true,
  })
  // There is no estimate before the first answer. The text below puts an error first, since the
  // data of an earlier look can still be there beside it, then the estimate, and falls back to a
  // general line without either.
  const wait = msToString(data?.estimatedTimeMs)
  return (
    <View
      testID="signupQueued"
      style={[a.flex_1, a.align_center, atoms.bg, {paddingTop: top, paddingBottom: bottom + 24}]}
    >
      <View style={[a.flex_1, a.w_full, a.px_2xl, {maxWidth: 400}]}>
        <View style={[a.flex_1, a.align_center, a.justify_center, a.gap_xl]}>
          <AskMirvakMark size={96} />
          <View style={a.gap_sm}>
            <Text accessibilityRole="header" style={[a.text_3xl, a.font_bold, a.text_center]}>
              <Trans>You’re in the queue</Trans>
            </Text>
            <Text style={[a.text_md, a.text_center, atoms.text_contrast_medium]}>
              <Trans>
                Many people are joining right now. Your account is ready, and Mirvak will open as
                soon as there is room.
              </Trans>
            </Text>
          </View>
          <Text style={[a.text_lg, a.font_semi_bold, a.text_center, a.tabular]}>
            {error ? errorText(error) : wait ? t`About ${wait} to go` : t`It won’t be long`}
          </Text>
        </View>
        <View style={a.gap_md}>
          <SendButton label={t`Look again`} isBusy={isFetching} onPress={() => void refetch()} />
          <Button
            label={t`Sign out`}
            size="large"
            color="secondary"
            onPress={() => logoutCurrentAccount('SignupQueued')}
          >
            <ButtonText>{t`Sign out`}</ButtonText>
          </Button>
        </View>
      </View>
    </View>
  )
}
