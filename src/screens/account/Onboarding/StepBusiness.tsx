import {useLingui as useTranslate} from '@lingui/react'
import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {SendButton} from '@/components/forms/buttons'
import * as Toggle from '@/components/forms/Toggle'
import {useReading} from '@/components/kit/reading'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {forgetBusinessIntent, noteBusinessIntent} from '@/state/business/business-intent/intent'
import {AnswerMark} from './AnswerMark'
import {type BusinessAnswer, businessAnswers} from './business-kinds'
import {useOnboardingChoice} from './choice'
import {
  OnboardingControls,
  OnboardingDescriptionText,
  OnboardingTitleText,
  StepContent,
} from './Layout'
import {SkipButton} from './SkipButton'
import {useOnboardingInternalState} from './state'

const SOURCE = 'onboarding'

/** Whether somebody comes to run a business. The business pill then offers to start it. */
export function StepBusiness() {
  const {t} = useLingui()
  const {_} = useTranslate()
  const {state, dispatch} = useOnboardingInternalState()
  const answers = businessAnswers(_)
  const chosen = state.businessAnswer

  const leave = (answer = chosen) => {
    const kind = answers.find(one => one.answer === answer)?.answer
    if (kind && kind !== 'exploring') noteBusinessIntent(SOURCE, kind)
    else forgetBusinessIntent(SOURCE)
    dispatch({type: 'next'})
  }
  const skip = () => {
    dispatch({type: 'setBusinessStepResults', answer: undefined})
    leave('exploring')
  }

  return (
    <>
      <SkipButton onPress={skip} />
      <StepContent>
        <OnboardingTitleText>{t`Do you run a business?`}</OnboardingTitleText>
        <OnboardingDescriptionText>{t`We’ll help you open it here. If you don’t, just continue.`}</OnboardingDescriptionText>
        <Toggle.Group
          type="radio"
          label={t`Your business`}
          values={chosen ? [chosen] : []}
          onChange={([answer]) => dispatch({type: 'setBusinessStepResults', answer})}
          style={a.gap_sm}
        >
          {answers.map(({answer, title, note}) => (
            <Toggle.Item
              key={answer}
              name={answer}
              label={note ? `${title}. ${note}` : title}
              hitSlop={0}
            >
              <AnswerPill answer={answer} title={title} note={note} />
            </Toggle.Item>
          ))}
        </Toggle.Group>
      </StepContent>
      <OnboardingControls.Portal>
        <SendButton testID="onboardingNext" label={t`Next`} onPress={() => leave()} />
      </OnboardingControls.Portal>
    </>
  )
}

export function AnswerPill({answer, title, note}: BusinessAnswer) {
  const {box, ink, quiet} = useOnboardingChoice()
  const reading = useReading()
  const side = reading.textStart
  return (
    <View
      testID={`onboardingBusiness-${answer}`}
      style={[a.flex_1, reading.row, a.align_center, a.gap_md, box]}
    >
      <View style={[a.align_center, a.justify_center, {width: 24, height: 24}]}>
        <AnswerMark answer={answer} color={ink} />
      </View>
      <View style={a.flex_1}>
        <Text style={[a.text_md, a.font_semi_bold, a.user_select_none, side, {color: ink}]}>
          {title}
        </Text>
        {note && <Text style={[a.text_sm, a.user_select_none, side, {color: quiet}]}>{note}</Text>}
      </View>
    </View>
  )
}
