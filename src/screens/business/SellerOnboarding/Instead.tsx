/*
 * Gives the two pages that stand in for the onboarding steps: one leads on to the shop that
 * exists, the other only states the age rule. Both fill the same frame, which has a back button in
 * its header, so neither is a dead end.
 */
import {useLingui} from '@lingui/react/macro'
import type {ComponentProps} from 'react'
import {CircleCheck_Stroke2_Corner0_Rounded as Done} from '@/components/icons/CircleCheck'
import {ShoppingBag_Stroke2_Corner0_Rounded as Bag} from '@/components/icons/ShoppingBag'
import * as Layout from '@/components/Layout'
import {Empty} from '@/components/notes/Empty'
import {atoms as a, useTheme} from '@/components/theme'
import {useToShop} from './useToShop'

/** The steps would change a shop that people know already. */
export function OpenAlready() {
  const {t} = useLingui()
  const toShop = useToShop()
  return (
    <Instead
      testID="openAlready"
      icon={Done}
      sentence={t`Your shop is open already.`}
      action={{
        label: t`Go to your shop`,
        primary: true,
        onPress: toShop,
      }}
    />
  )
}

/** The steps would lead to nothing. */
export function ForAdults() {
  // No action is passed, so the back button is the only control that this page offers.
  const {t} = useLingui()
  return (
    <Instead
      testID="sellingForAdults"
      icon={Bag}
      sentence={t`Selling is for people aged 18 and over.`}
    />
  )
}

/** A page in place of the steps. */
function Instead({testID, ...empty}: {testID: string} & ComponentProps<typeof Empty>) {
  // testID goes to the screen and everything else to Empty, so a new prop of Empty can be used
  // without a change here. The style is set after the spread, so one that is passed in would be
  // overridden.
  const {atoms} = useTheme()
  return (
    <Layout.Screen testID={testID} style={atoms.bg}>
      <Layout.Header.Outer noBottomBorder>
        <Layout.Header.BackButton />
        <Layout.Header.Content />
        <Layout.Header.Slot />
      </Layout.Header.Outer>
      <Empty {...empty} style={[a.flex_1, a.justify_center]} />
    </Layout.Screen>
  )
}
