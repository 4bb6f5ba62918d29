import type {ComponentType} from 'react'
import {View} from 'react-native'
import {useJustCame} from '@/components/forms/ScreenTransition'
import {atoms as a} from '@/components/theme'
import {hasShop} from '@/lib/business/shop-project'
import {useMirvakIsAdult} from '@/state/age/adult-flag'
import {useProjectsQuery} from '@/state/business/queries/projects'
import {STEPS, type Step, useAnswers} from '@/state/business/seller-onboarding/progress'
import {useOwnStoreQuery} from '@/state/money/queries/seller'
import {ForAdults, OpenAlready} from './Instead'
import {OpeningDayScreen} from './OpeningDayScreen'
import {ItemsStep, MoneyStep, NameStep, PriceMomentScreen, WhatStep} from './steps'

const PAGES: Record<Step, ComponentType> = {
  [STEPS.what]: WhatStep,
  [STEPS.name]: NameStep,
  [STEPS.items]: ItemsStep,
  [STEPS.prices]: PriceMomentScreen,
  [STEPS.money]: MoneyStep,
  [STEPS.opening]: OpeningDayScreen,
}

/** A first shop, opened in a few steps. What was answered is still there for who comes back. */
export function SellerOnboardingScreen() {
  const {step} = useAnswers()
  const store = useOwnStoreQuery()
  const projects = useProjectsQuery()
  const isTooYoung = useMirvakIsAdult() === false
  const Step = PAGES[step]
  // The second of two quick taps was meant for the question before.
  const isNew = useJustCame(step)
  // The opening day ends with a shop, and stays.
  if (step !== STEPS.opening && hasShop(projects.data, store.data?.storeName))
    return <OpenAlready />
  if (isTooYoung) return <ForAdults />
  return (
    <View style={[a.flex_1, isNew && {pointerEvents: 'none'}]}>
      <Step key={step} />
    </View>
  )
}
