import {useLingui} from '@lingui/react/macro'
import {useIsFocused} from '@react-navigation/native'
import {type ReactNode, useEffect, useState} from 'react'
import {View} from 'react-native'
import {createLatest} from '@/base/latest'
import {useOnce} from '@/base/useOnce'
import {SendButton} from '@/components/forms/buttons'
import {FormPage} from '@/components/forms/FormPage'
import {useReading} from '@/components/kit/reading'
import {HEADER_SLOT_SIZE} from '@/components/Layout/constants'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {answer, type Step} from '@/state/business/seller-onboarding/progress'
import {useGoBack} from '@/state/shell/navigation/go-back'
import {StepProgress} from './StepProgress'

interface Props {
  step: Step
  /** Where the way back leads; out of here without it. */
  before?: Step
  title: string
  note?: string
  /** What the button says; "Next" without it. */
  go?: string
  isReady?: boolean
  /** Settles the step, and says which one follows. */
  onNext: (isHere: () => boolean) => Promise<Step>
  children: ReactNode
}

/** One question on the way to a shop. */
export function Page({step, before, title, note, go, isReady = true, onNext, children}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {typed} = useReading()
  const leave = useGoBack()
  const isInFront = useIsFocused()
  const {isBusy, once} = useOnce({rests: 300})
  const [visit] = useState(createLatest)
  useEffect(() => () => visit.cancel(), [visit])
  // Whoever went back while it was saved must not find the shop opened.
  const settle = async () => {
    const isHere = visit.start()
    const next = await onNext(isHere)
    if (isHere()) answer({step: next})
  }
  return (
    <FormPage
      testID={`onboardingV2Step-${step}`}
      title={title}
      onPressBack={() => (before ? answer({step: before}) : leave())}
      isInFront={isInFront}
      position={
        <>
          <StepProgress current={step} />
          <View style={{width: HEADER_SLOT_SIZE}} />
        </>
      }
      footer={
        <SendButton
          testID="onboardingV2Next"
          label={go ?? t`Next`}
          isBusy={isBusy}
          disabled={!isReady}
          onPress={() => once(settle)}
        />
      }
    >
      {!!note && (
        <Text style={[a.text_md, a.leading_snug, typed, atoms.text_contrast_medium]}>{note}</Text>
      )}
      {children}
    </FormPage>
  )
}
