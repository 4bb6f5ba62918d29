/*
 * Asks the new account for interests and keeps the picks in the onboarding state. A change sends
 * the whole new selection to the reducer, and the toggles draw from that state, which is held
 * above the steps, so the picks outlive this step's unmounting. Next only moves the flow on, as
 * the selection has been sent by then.
 */
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {SendButton} from '@/components/forms/buttons'
import * as Toggle from '@/components/forms/Toggle'
import {useRow} from '@/components/kit/row'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {interests, useInterestsDisplayNames} from '@/state/interests'
import {useOnboardingChoice} from './choice'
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
  const row = useRow()
  const names = useInterestsDisplayNames()
  const {state, dispatch} = useOnboardingInternalState()
  // Next is offered whatever the number of picks, none included.
  return (
    <>
      <SkipButton />
      <StepContent>
        <OnboardingTitleText>{t`What do you like?`}</OnboardingTitleText>
        <OnboardingDescriptionText>{t`Pick a few, and your home begins with them.`}</OnboardingDescriptionText>
        <Toggle.Group
          label={t`Your interests`}
          values={state.interests}
          onChange={chosen => dispatch({type: 'setInterestsStepResults', interests: chosen})}
        >
          <View style={[row, a.flex_wrap, a.gap_sm]}>
            {interests.map(interest => (
              <Toggle.Item
                key={interest}
                testID={`interest-${interest}`}
                name={interest}
                label={interestName(names, interest)}
                hitSlop={0}
              >
                <InterestButton interest={interest} />
              </Toggle.Item>
            ))}
          </View>
        </Toggle.Group>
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

/**
 * An interest without a display name gets its key with the first letter raised: 'games' becomes
 * 'Games', and an empty key stays empty. Only a missing name falls back; an empty one is kept.
 */
const interestName = (names: Record<string, string>, interest: string) =>
  names[interest] ?? interest.charAt(0).toUpperCase() + interest.slice(1)

export function InterestButton({interest}: {interest: string}) {
  // Box and text colour come from the hook, and presses belong to the Toggle.Item that
  // StepInterests puts around this, so the interest is the only prop.
  const {box, ink} = useOnboardingChoice()
  const names = useInterestsDisplayNames()
  return (
    <View style={box}>
      <Text style={[a.font_semi_bold, a.user_select_none, {color: ink}]}>
        {interestName(names, interest)}
      </Text>
    </View>
  )
}
