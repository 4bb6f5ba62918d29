/*
 * Shows a seller's country, how the money reaches them and what they sell, all hanging on one
 * query for their own store. A store paid by hand gets one section and any other store gets the
 * processor's, but neither is drawn before a country is known. The summary of things for sale does
 * its own reading and vanishes when there are none.
 */
import {plural} from '@lingui/core/macro'
import {useLingui} from '@lingui/react/macro'
import {useNavigation} from '@react-navigation/native'
import {View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {LoadError} from '@/components/List/LoadError'
import {MoneyShell} from '@/components/money/money-shell/MoneyShell'
import {Loading} from '@/components/studio-kit/Loading'
import {Row} from '@/components/studio-kit/Row'
import {Surface} from '@/components/studio-kit/Surface'
import {atoms as a} from '@/components/theme'
import {effectiveCountry, isPlatformManualProfile} from '@/lib/money/card-settlement'
import {isChargedInUsd} from '@/lib/money/payout-countries/countries'
import {useOwnStoreQuery} from '@/state/money/queries/seller'
import {ByHand} from './ByHand'
import {ByProcessor} from './ByProcessor'
import {CountrySelector} from './CountrySelector'
import {usePricedIn} from './usePricedIn'

/** Where a seller lives, and where the money goes. */
export function GettingPaidPage() {
  const {t} = useLingui()
  const navigation = useNavigation()
  const {data: store, isError, isFetching, refetch} = useOwnStoreQuery()
  const isByHand = isPlatformManualProfile(store)
  const country = effectiveCountry(store)
  // The store is tested before the error, so one that is loaded stays on screen if a later fetch
  // fails. While a retry runs, the loading rows replace the error.
  return (
    <MoneyShell title={t`Getting paid`} testID="gettingPaidPage">
      {store ? (
        <View style={[a.px_lg, a.gap_xl]}>
          <CountrySelector
            value={country}
            payout={isByHand ? 'platform_manual' : 'stripe_connect'}
            onPress={() => navigation.navigate('PayCountry')}
          />
          {!!country && (isByHand ? <ByHand store={store} /> : <ByProcessor />)}
          <PricedIn />
        </View>
      ) : isError && !isFetching ? (
        <LoadError
          variant="page"
          sentence={t`How you are paid could not be loaded`}
          onRetry={() => void refetch()}
        />
      ) : (
        <View style={a.px_lg}>
          <Loading rows={4} subtitle />
        </View>
      )}
    </MoneyShell>
  )
}

/** What there is to be paid for. */
function PricedIn() {
  const {listed} = useReading()
  const {t} = useLingui()
  const {count, currencies} = usePricedIn()
  if (!count) return null
  // Things without a currency are still counted, which is why the title has a form that names no
  // currencies.
  const list = listed(currencies)
  // Only the currencies that cards can't be charged in go into the footnote; the row itself names
  // them all.
  const inDollars = listed(currencies.filter(isChargedInUsd))
  const things = t`${plural(count, {one: '# thing', other: '# things'})}`
  return (
    <Surface
      title={t`What you sell`}
      footnote={
        inDollars &&
        t`Cards can’t be charged in ${inDollars}: buyers who pay by card pay the same in US dollars.`
      }
    >
      <Row title={list ? t`${things}, priced in ${list}` : things} />
    </Surface>
  )
}
