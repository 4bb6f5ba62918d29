import {type ComponentType, useReducer, useRef, useState} from 'react'
import {ScreenTransition} from '@/components/forms/ScreenTransition'
import {atoms as a} from '@/components/theme'
import {IS_GAMES_APP} from '@/env'
import {isFindContactsFeatureEnabled} from '@/lib/people/find-contacts'
import {leaveApp} from '@/platform/back-button'
import {useAnalytics} from '@/state/analytics/analytics'
import {useGeolocation} from '@/state/device/geolocation'
import {useOnboardingActive} from '@/state/device/onboarding'
import {useBackButton} from '@/state/shell/layers'
import {Layout} from './Layout'
import {StepBusiness} from './StepBusiness'
import {StepContacts} from './StepContacts'
import {StepFinished} from './StepFinished'
import {StepInterests} from './StepInterests'
import {StepPlace} from './StepPlace'
import {StepProfile} from './StepProfile/StepProfile'
import {initialState, type OnboardingAction, OnboardingContext, reducer} from './state'
import {useFirstHome} from './useFirstHome'

const QUESTIONS: ComponentType[] = IS_GAMES_APP
  ? [StepProfile]
  : [StepProfile, StepPlace, StepInterests, StepBusiness]

/** Friends are only looked for where the network can text them a code. */
function useSteps(): ComponentType[] {
  const {countryCode} = useGeolocation()
  const {features} = useAnalytics()
  const [steps] = useState(() => {
    const isOff = features.enabled(features.ImportContactsOnboardingDisable)
    const isOffered = !IS_GAMES_APP && !!countryCode && isFindContactsFeatureEnabled(countryCode)
    return isOffered && !isOff ? [...QUESTIONS, StepContacts] : QUESTIONS
  })
  return steps
}

/** Shows a new account around: a few questions, each of which can be skipped, then its home. */
export function Onboarding() {
  const firstHome = useFirstHome()
  const steps = useSteps()
  const ownBack = useRef<() => void>(undefined)
  const [state, change] = useReducer(reducer, steps.length, initialState)
  useOnboardingActive()

  const {activeStepIndex, totalSteps, direction} = state
  const dispatch = (action: OnboardingAction) => change({...action, from: activeStepIndex})
  const canGoBack = activeStepIndex > 0 && activeStepIndex < totalSteps
  const back = () => (ownBack.current ? ownBack.current() : dispatch({type: 'prev'}))
  useBackButton(canGoBack ? back : leaveApp)

  const Step = steps[activeStepIndex]
  return (
    <OnboardingContext value={{state, dispatch, ownBack}}>
      <Layout onPressBack={canGoBack ? back : undefined}>
        <ScreenTransition key={activeStepIndex} direction={direction} style={a.flex_1}>
          {Step ? <Step /> : <StepFinished firstHome={firstHome} />}
        </ScreenTransition>
      </Layout>
    </OnboardingContext>
  )
}
