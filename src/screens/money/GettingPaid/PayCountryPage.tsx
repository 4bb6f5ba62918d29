/*
 * Lists the countries and saves the one that is pressed straight away, without a separate button.
 * The mark moves first, then the store is updated, and the page goes back once that has worked. A
 * failure puts the mark back on the saved country and leaves the page open.
 */
import {useLingui} from '@lingui/react/macro'
import {useState} from 'react'
import {View} from 'react-native'
import {useIsHere} from '@/base/useIsHere'
import {PLACED, useOnce} from '@/base/useOnce'
import * as Layout from '@/components/Layout'
import {List} from '@/components/List/List'
import {SHEET} from '@/components/MirvakSheet'
import {MoneyHead, useMoneyHeadHeight} from '@/components/money/money-shell/MoneyShell'
import * as Toast from '@/components/Toast'
import {atoms as a, useTheme} from '@/components/theme'
import {effectiveCountry} from '@/lib/money/card-settlement'
import {useOwnStoreQuery} from '@/state/money/queries/seller'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import {useGoBack} from '@/state/shell/navigation/go-back'
import {useUpdateStoreProfileMutation} from '@/state/shop/queries/store'
import {useCountryList} from './CountrySelector'

/** All countries, of which one is that where the seller is paid. */
export function PayCountryPage() {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const height = useMoneyHeadHeight()
  const paddingBottom = useBottomBarOffset(24)
  const goBack = useGoBack()
  const {data: store} = useOwnStoreQuery()
  const {mutateAsync: update} = useUpdateStoreProfileMutation()
  const {once} = useOnce()
  const isHere = useIsHere()
  /** Marked before it is saved. */
  const [wanted, setWanted] = useState<string>()
  // In capitals because choose compares it exactly; undefined as long as no country is known.
  const saved = effectiveCountry(store)?.toUpperCase()
  // With FR saved, pressing DE gives DE at once; if saving fails, wanted is emptied and FR is
  // marked again.
  const chosen = wanted ?? saved

  const choose = (sellerCountry: string) =>
    once(async () => {
      setWanted(sellerCountry)
      try {
        // Pressing the country that is already saved sends nothing and just goes back.
        if (sellerCountry !== saved) await update({sellerCountry})
      } catch (error) {
        setWanted(undefined)
        Toast.showError(error)
        return
      }
      // Asked after the wait, because the seller may have left meanwhile and going back would then
      // close another page.
      if (isHere()) goBack()
      return PLACED
    })
  const {field, ...countries} = useCountryList({first: saved, chosen, onPress: choose})
  return (
    <Layout.Screen testID="payCountryPage" noInsetTop style={atoms.bg}>
      <MoneyHead title={t`Your country`} height={height} testID="payCountryPage" />
      <List
        {...countries}
        recycles
        keyboardShouldPersistTaps="handled"
        keyboardDismissMode="on-drag"
        contentContainerStyle={{paddingBottom}}
        ListHeaderComponent={
          <View style={[a.pb_sm, {paddingTop: height + 4, paddingHorizontal: SHEET.SIDE}]}>
            {field}
          </View>
        }
      />
    </Layout.Screen>
  )
}
