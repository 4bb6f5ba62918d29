/*
 * Runs the questions for a new account one after the other, driven by a reducer that the steps
 * reach through OnboardingContext. The index in its state picks the step, and a step such as
 * StepInterests moves on by dispatching. Back presses, from the layout or the device, share one
 * rule for when a step back is allowed.
 */
import {type ComponentType, useEffect, useEffectEvent, useReducer} from 'react'
import {atoms as a} from '@/components/theme'
import {IS_GAMES_APP} from '@/env'
import {leaveApp, onBackButton} from '@/platform/back-button'
import {ScreenTransition} from '@/screens/LoggedOut/frame/ScreenTransition'
import {useOnboardingActive} from '@/state/device/onboarding'
import {Layout} from './Layout'
import {StepBusiness} from './StepBusiness'
import {StepFinished} from './StepFinished'
import {StepInterests} from './StepInterests'
import {StepPlace} from './StepPlace'
import {StepProfile} from './StepProfile/StepProfile'
import {initialState, OnboardingContext, reducer} from './state'
import {useFirstHome} from './useFirstHome'

const STEPS: ComponentType[] = IS_GAMES_APP
  ? [StepProfile]
  : [StepProfile, StepPlace, StepInterests, StepBusiness]

/** Shows a new account around: a few questions, each of which can be skipped, then its home. */
export function Onboarding() {
  const firstHome = useFirstHome()
  const [state, dispatch] = useReducer(reducer, STEPS.length, initialState)
  useOnboardingActive()

  const {activeStepIndex, totalSteps, direction} = state
  // With totalSteps at 4, going back works at index 1 to 3: index 0 has nothing before it, and at
  // 4 the questions are over.
  const canGoBack = activeStepIndex > 0 && activeStepIndex < totalSteps
  const back = () => dispatch({type: 'prev'})
  // Registered once by the effect below, yet it reads the canGoBack of the latest render.
  const onBack = useEffectEvent(() => {
    if (canGoBack) back()
    else leaveApp()
    return true
  })
  useEffect(() => onBackButton(() => onBack()), [])

  // Past the last entry this is undefined, which brings up StepFinished.
  const Step = STEPS[activeStepIndex]
  return (
    <OnboardingContext value={{state, dispatch}}>
      <Layout onPressBack={canGoBack ? back : undefined}>
        <ScreenTransition key={activeStepIndex} direction={direction} style={a.flex_1}>
          {Step ? <Step /> : <StepFinished firstHome={firstHome} />}
        </ScreenTransition>
      </Layout>
    </OnboardingContext>
  )
}
