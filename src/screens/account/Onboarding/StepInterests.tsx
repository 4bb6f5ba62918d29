import {useLingui} from '@lingui/react/macro'
import {SendButton} from '@/components/forms/buttons'
import {InterestChips} from './InterestChips'
import {
  OnboardingControls,
  OnboardingDescriptionText,
  OnboardingTitleText,
  StepContent,
} from './Layout'
import {SkipButton} from './SkipButton'
import {useOnboardingInternalState} from './state'

/** What the first feeds are made of. */
export function StepInterests() {
  const {t} = useLingui()
  const {state, dispatch} = useOnboardingInternalState()
  return (
    <>
      <SkipButton />
      <StepContent>
        <OnboardingTitleText>{t`What do you like?`}</OnboardingTitleText>
        <OnboardingDescriptionText>{t`Pick a few, and your home begins with them.`}</OnboardingDescriptionText>
        <InterestChips
          chosen={state.interests}
          onChange={chosen => dispatch({type: 'setInterestsStepResults', interests: chosen})}
        />
      </StepContent>
      <OnboardingControls.Portal>
        <SendButton
          testID="onboardingNext"
          label={t`Next`}
          onPress={() => dispatch({type: 'next'})}
        />
      </OnboardingControls.Portal>
    </>
  )
}
