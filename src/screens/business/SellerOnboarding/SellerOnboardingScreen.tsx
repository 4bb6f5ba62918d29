import {useLingui} from '@lingui/react/macro'
import type {ComponentType} from 'react'
import {View} from 'react-native'
import {useJustCame} from '@/components/forms/ScreenTransition'
import {CircleCheck_Stroke2_Corner0_Rounded as Done} from '@/components/icons/CircleCheck'
import * as Layout from '@/components/Layout'
import {Empty} from '@/components/notes/Empty'
import {atoms as a, useTheme} from '@/components/theme'
import {hasShop} from '@/lib/business/shop-project'
import {useProjectsQuery} from '@/state/business/queries/projects'
import {STEPS, type Step, useAnswers} from '@/state/business/seller-onboarding/progress'
import {useOwnStoreQuery} from '@/state/money/queries/seller'
import {OpeningDayScreen} from './OpeningDayScreen'
import {ItemsStep, MoneyStep, NameStep, PriceMomentScreen, WhatStep} from './steps'
import {useToShop} from './useToShop'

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
  const Step = PAGES[step]
  // The second of two quick taps was meant for the question before.
  const isNew = useJustCame(step)
  // The opening day ends with a shop, and stays.
  if (step !== STEPS.opening && hasShop(projects.data, store.data?.storeName))
    return <OpenAlready />
  return (
    <View style={[a.flex_1, isNew && {pointerEvents: 'none'}]}>
      <Step key={step} />
    </View>
  )
}

/** The steps would change a shop that people know already. */
function OpenAlready() {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const toShop = useToShop()
  return (
    <Layout.Screen testID="openAlready" style={atoms.bg}>
      <Layout.Header.Outer noBottomBorder>
        <Layout.Header.BackButton />
        <Layout.Header.Content />
        <Layout.Header.Slot />
      </Layout.Header.Outer>
      <Empty
        icon={Done}
        sentence={t`Your shop is open already.`}
        action={{
          label: t`Go to your shop`,
          primary: true,
          onPress: toShop,
        }}
        style={[a.flex_1, a.justify_center]}
      />
    </Layout.Screen>
  )
}
