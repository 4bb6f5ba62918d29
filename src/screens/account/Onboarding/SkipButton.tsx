import {useLingui} from '@lingui/react/macro'
import {Button, ButtonText} from '@/components/Button/Button'
import {OnboardingHeaderSlot} from './Layout'
import {useOnboardingInternalState} from './state'

/** Leaves a question unanswered. */
export function SkipButton({onPress}: {onPress?: () => void}) {
  const {t} = useLingui()
  const {dispatch} = useOnboardingInternalState()
  return (
    <OnboardingHeaderSlot.Portal>
      <Button
        testID="onboardingSkip"
        label={t`Skip`}
        size="small"
        color="secondary"
        variant="ghost"
        onPress={onPress ?? (() => dispatch({type: 'next'}))}
      >
        <ButtonText>{t`Skip`}</ButtonText>
      </Button>
    </OnboardingHeaderSlot.Portal>
  )
}
