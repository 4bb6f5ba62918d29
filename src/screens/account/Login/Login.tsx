/*
 * Leads through signing in as a small state machine: `step` picks one form, and the forms move on
 * by calling `go`. What has been typed lives in a ref and the service address in state, both up
 * here, because a change of step unmounts the form that was shown. The request from the logged-out
 * view decides where it starts: at the list of accounts, or at the form, filled in if a saved
 * account was asked for.
 */
import {useLingui} from '@lingui/react/macro'
import {useRef, useState} from 'react'
import {MIRVAK_SERVICE} from '@/atproto/services'
import {type Direction, ScreenTransition} from '@/components/forms/ScreenTransition'
import {atoms as a} from '@/components/theme'
import {toServiceUrl} from '@/lib/account/hosting-address'
import {LoggedOutLayout} from '@/screens/account/LoggedOut/frame/LoggedOutLayout'
import {useLoggedOutView, useLoggedOutViewControls} from '@/state/account/logged-out/view'
import {useServiceQuery} from '@/state/account/service-query'
import {useAnalytics} from '@/state/analytics/analytics'
import {type SessionAccount, useSession} from '@/state/session'
import {ChooseAccountForm} from './accounts/ChooseAccountForm'
import {LoginForm} from './LoginForm'
import {PasswordResetCodeForm} from './reset/PasswordResetCodeForm'
import {PasswordResetRequestForm} from './reset/PasswordResetRequestForm'
import {PasswordSetForm} from './reset/PasswordSetForm'
import type {Typed} from './useSignIn'

/** In the order of the way through them: a later one slides in from where reading goes on. */
const STEPS = ['accounts', 'form', 'forgot', 'code', 'password-set'] as const
type Step = (typeof STEPS)[number]

/**
 * The password starts empty even for a saved account. Without an account the form is blank.
 */
const typedFor = (account?: SessionAccount): Typed => ({
  identifier: account?.handle ?? '',
  password: '',
  account,
})

/** Everything about signing in: the saved accounts, the form, and a new password. */
export function Login({onPressBack}: {onPressBack: () => void}) {
  const {t} = useLingui()
  const {metric} = useAnalytics()
  const {accounts, hasSession} = useSession()
  const {requestedAccountSwitchTo} = useLoggedOutView()
  const {clearRequestedAccount, requestSwitchToAccount, setShowLoggedOut} =
    useLoggedOutViewControls()
  // The request can also be a word such as `sign-in`, which matches no account and leaves this
  // undefined.
  const requested = accounts.find(({did}) => did === requestedAccountSwitchTo)

  // The requested account counts on the first render alone. Later changes come from `signInTo` or
  // from the forms.
  const [serviceUrl, setServiceUrl] = useState(toServiceUrl(requested?.service ?? MIRVAK_SERVICE))
  const {data: serviceDescription} = useServiceQuery(serviceUrl)
  // A ref, so that typing does not render the whole screen again. The fields read it when they
  // mount.
  const typed = useRef<Typed>(typedFor(requested))
  const hasList = accounts.length > 0
  // Who is signed in and wants another account has just seen the list.
  const isAdding = hasSession && requestedAccountSwitchTo === 'sign-in'
  const [{step, direction}, setPlace] = useState<{step: Step; direction: Direction}>({
    step: hasList && !requested && !isAdding ? 'accounts' : 'form',
    direction: 'Forward',
  })
  // Who is signed in came straight to the form, and goes back to where they were.
  const [isOverApp] = useState(hasSession && step === 'form')
  // The request has to go as well, or the next visit would start from it again.
  const backToApp = () => {
    clearRequestedAccount()
    setShowLoggedOut(false)
  }
  // The place in `STEPS` gives the direction. From `code` (3) to `password-set` (4) is forward;
  // from there to `form` (1) is backward.
  const go = (next: Step) =>
    setPlace({
      step: next,
      direction: STEPS.indexOf(next) < STEPS.indexOf(step) ? 'Backward' : 'Forward',
    })

  // Fills `typed` before the step changes, because the form takes its default values from it as it
  // mounts. Without an account this also wipes what was typed before.
  const signInTo = (account?: SessionAccount) => {
    clearRequestedAccount()
    typed.current = typedFor(account)
    setServiceUrl(toServiceUrl(account?.service ?? MIRVAK_SERVICE))
    go('form')
  }

  // Functions rather than elements, so just the form of the current step is built.
  const forms = {
    accounts: () => <ChooseAccountForm onSignInTo={signInTo} onPressBack={onPressBack} />,
    form: () => (
      <LoginForm
        typed={typed}
        serviceUrl={serviceUrl}
        serviceDescription={serviceDescription}
        onSelectServiceUrl={setServiceUrl}
        onAttemptSuccess={() => {
          clearRequestedAccount()
          metric('account:loggedIn', {logContext: 'LoginForm', withPassword: true})
        }}
        onAttemptFailed={() => {}}
        onPressForgotPassword={() => go('forgot')}
        onPressCreateAccount={
          isAdding ? () => requestSwitchToAccount({requestedAccount: 'new'}) : undefined
        }
        onPressBack={isOverApp ? backToApp : hasList ? () => go('accounts') : onPressBack}
      />
    ),
    forgot: () => (
      <PasswordResetRequestForm
        typed={typed}
        serviceUrl={serviceUrl}
        onSelectServiceUrl={setServiceUrl}
        onEmailSent={() => go('code')}
        onPressHasCode={() => go('code')}
        onPressBack={() => go('form')}
      />
    ),
    code: () => (
      <PasswordResetCodeForm
        serviceUrl={serviceUrl}
        onPasswordSet={() => {
          // The one that was forgotten would only fail again.
          typed.current.password = ''
          // The identifier stays in `typed`, so the sign-in form comes back with the name filled
          // in and the cursor in the password field.
          go('password-set')
        }}
        onPressBack={() => go('forgot')}
      />
    ),
    'password-set': () => <PasswordSetForm onPressNext={() => go('form')} />,
  }
  // The key on the transition makes each step a new mount, which lets the new form slide in and
  // read its defaults afresh.
  return (
    <LoggedOutLayout
      leadin={t`Welcome back to`}
      title="Mirvak"
      description={t`Your people, your places and your orders are where you left them.`}
    >
      <ScreenTransition key={step} direction={direction} style={a.flex_1}>
        {forms[step]()}
      </ScreenTransition>
    </LoggedOutLayout>
  )
}
