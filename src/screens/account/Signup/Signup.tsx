/*
 * Carries a sign-up from its first form to an open account. A store holds the state, actions reach
 * it through the reducer, and the active step is drawn from it. A step does not make the account
 * itself: it dispatches a submit, and the task that then stands in the state as pending sets off
 * the submission. That either creates the account or logs in to one left over from an earlier
 * attempt that got no answer. Success closes the logged-out view, while a failure is recorded and
 * passed on to be told.
 */
import {useLingui} from '@lingui/react/macro'
import {useEffect, useEffectEvent, useState} from 'react'
import {MIRVAK_SERVICE} from '@/atproto/services'
import {isXrpcError} from '@/atproto/xrpc'
import {createOnce} from '@/base/once'
import {createStore, useStore} from '@/base/store'
import {ScreenTransition} from '@/components/forms/ScreenTransition'
import {atoms as a} from '@/components/theme'
import {failureOf} from '@/lib/account/login-failure'
import {kindOf} from '@/lib/errors/kinds'
import {PHONE_EMAIL_DOMAIN} from '@/lib/strings/phone-number'
import {logger} from '@/logger'
import {onAppStateChange} from '@/platform/app-state'
import {LoggedOutLayout} from '@/screens/account/LoggedOut/frame/LoggedOutLayout'
import {asNewcomer} from '@/state/account/logged-out/newcomer'
import {useLoggedOutViewControls} from '@/state/account/logged-out/view'
import {useServiceQuery} from '@/state/account/service-query'
import {useAnalytics} from '@/state/analytics/analytics'
import {useSessionApi} from '@/state/session'
import {showNotice} from '@/state/shell/notices'
import {StepHandle} from './handle/StepHandle'
import {StepInfo} from './info/StepInfo'
import {
  initialState,
  reducer,
  type SignupAction,
  type SignupState,
  SignupStep,
  type SubmitTask,
  type UnansweredSignUp,
} from './state'
import {useRefusal} from './useRefusal'

export interface StepProps {
  state: SignupState
  dispatch: (action: SignupAction) => void
  onPressBack: () => void
}

/** A new account on the own hosting service, in two steps. */
export function Signup({onPressBack}: {onPressBack: () => void}) {
  const {t} = useLingui()
  const analytics = useAnalytics()
  const [store] = useState(() => createStore({...initialState, analytics}))
  const state: SignupState = useStore(store)
  // Made once, so its identity holds and the effects that depend on it do not run again at each
  // render.
  const [dispatch] = useState(
    () => (action: SignupAction) => store.set(now => reducer(now, action) as typeof now),
  )
  const {data: serviceDescription} = useServiceQuery(MIRVAK_SERVICE)
  useEffect(() => {
    if (serviceDescription) dispatch({type: 'setServiceDescription', value: serviceDescription})
  }, [serviceDescription, dispatch])
  useEffect(() => {
    const changes = onAppStateChange(
      now => now === 'background' && dispatch({type: 'incrementBackgroundCount'}),
    )
    return () => changes.remove()
  }, [dispatch])
  useSubmission(state, dispatch)

  /** The account is made with what was typed: nobody changes that while it is on its way. */
  const stepBack = () => {
    // Asks the store and not the rendered state, so a press that comes before the next render
    // already sees that loading has begun.
    if (!store.get().isLoading) dispatch({type: 'prev'})
  }
  // Going back from the first step leaves the sign-up through the caller's handler; from the other
  // it returns to the step before.
  const isFirst = state.activeStep === SignupStep.INFO
  const Step = isFirst ? StepInfo : StepHandle
  return (
    <LoggedOutLayout
      leadin={t`Welcome to`}
      title="Mirvak"
      description={t`One account for your people, your shopping and your way there.`}
    >
      <ScreenTransition
        key={state.activeStep}
        direction={state.screenTransitionDirection}
        style={a.flex_1}
      >
        <Step state={state} dispatch={dispatch} onPressBack={isFirst ? onPressBack : stepBack} />
      </ScreenTransition>
    </LoggedOutLayout>
  )
}

/** Opens an account that may have been made without an answer. Tells whether it was. */
function useUnanswered() {
  const {login} = useSessionApi()
  return async ({handle, password, birthDate}: UnansweredSignUp) => {
    const fields = {service: MIRVAK_SERVICE, identifier: handle, password, authFactorToken: ''}
    try {
      await login({...fields, birthDate}, 'LoginForm')
      return true
    } catch (error) {
      // Refused credentials mean that there is no such account to open. Other failures leave that
      // undecided, so they are thrown on and no second account is asked for meanwhile.
      if (failureOf(error) === 'wrong-credentials') return false
      throw error
    }
  }
}

/** Makes the account whenever the last step asks for it. */
function useSubmission(state: SignupState, dispatch: StepProps['dispatch']) {
  const {t} = useLingui()
  const {createAccount} = useSessionApi()
  const openUnanswered = useUnanswered()
  const {setShowLoggedOut, clearRequestedAccount} = useLoggedOutViewControls()
  const tellRefusal = useRefusal(dispatch)
  // An effect event reads the latest render's state. Without it the runner below, which is made
  // once, would send the fields as they were at the first render.
  const submit = useEffectEvent(async ({handle}: SubmitTask) => {
    const {method, email, phone, phoneTicket, password, dateOfBirth} = state
    dispatch({type: 'clearError'})
    dispatch({type: 'setIsLoading', value: true})
    // Signing up by phone still needs an email address, so one is built from the number without
    // its first character: '+15550100' gives '15550100' before the @.
    const identity =
      method === 'phone' ? {email: `${phone.slice(1)}@${PHONE_EMAIL_DOMAIN}`, phoneTicket} : {email}
    const asked = {email: identity.email, handle, password, birthDate: dateOfBirth}
    // A local copy, because the catch below must know of an attempt that began during this very
    // run, which the rendered state does not show.
    let unanswered = state.unanswered
    const keeps: string[] = []
    try {
      await asNewcomer(async () => {
        // With another address this is a different account, so the earlier one is not tried and
        // creation follows directly.
        const isKnown = unanswered?.email === asked.email && (await openUnanswered(unanswered))
        if (isKnown) {
          // The opened account was made with the first attempt's data. What was changed since has
          // no effect on it, and the person has to be told which password and username hold.
          if (unanswered?.password !== password) {
            keeps.push(t`Your account has the password that you chose first.`)
          }
          if (unanswered?.handle !== handle) {
            keeps.push(
              t`Your username is the one that you chose first. You can change it in the settings.`,
            )
          }
          return
        }
        // Set just before the request and not earlier: if opening the previous attempt fails for
        // want of a connection, that previous attempt is the one to remember.
        unanswered = asked
        await createAccount({
          ...identity,
          service: MIRVAK_SERVICE,
          handle,
          password,
          birthDate: dateOfBirth,
        })
      })
    } catch (error) {
      // Offline and trouble leave open whether the account was made, so the attempt is kept for
      // the next submission. With another kind, or none, it is forgotten.
      const isAnswered = !['offline', 'trouble'].includes(kindOf(error) ?? '')
      dispatch({type: 'setUnanswered', value: isAnswered ? undefined : unanswered})
      // A refusal's words can repeat the address that was typed.
      const safeMessage = isXrpcError(error) ? error.error : String(error)
      logger.warn('Failed to create an account', {safeMessage})
      dispatch({type: 'setIsLoading', value: false})
      return tellRefusal(error)
    }
    clearRequestedAccount()
    setShowLoggedOut(false)
    // Holds two lines at most, the password's before the username's. If only the username differs,
    // its line becomes the title and the body stays undefined.
    const [title, body] = keeps
    if (!title) return
    void showNotice({
      title,
      body,
      actions: [{key: 'close', label: t`Close`, tone: 'strong'}],
    })
  })
  const [submitOnce] = useState(() => createOnce((task: SubmitTask) => submit(task)))
  const {pendingSubmit} = state
  // Does nothing while no task is pending, as at the first render.
  useEffect(() => {
    if (pendingSubmit) void submitOnce(pendingSubmit)
  }, [pendingSubmit, submitOnce])
}
