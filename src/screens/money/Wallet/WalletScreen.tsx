/*
 * Shows the wallet as one scrolling page: coin and diamond balances, a way to the payouts for
 * sellers, saved cards and coin purchases. Each section gets its own data and deals with its own
 * loading and errors, so one that fails does not blank the others. The screen itself adds pulling
 * to refresh and gets the coin packs ready early. The balances open one of two sheets, for buying
 * coins or for cashing out diamonds.
 */
import {useLingui} from '@lingui/react/macro'
import {useNavigation} from '@react-navigation/native'
import {useState} from 'react'
import {RefreshControl, View} from 'react-native'
import {Coins_Stroke2_Corner0_Rounded as Coins} from '@/components/icons/Coins'
import {Gem_Stroke2_Corner0_Rounded as Gem} from '@/components/icons/Gem'
import * as Layout from '@/components/Layout'
import {LoadError} from '@/components/List/LoadError'
import {StudioScreen} from '@/components/studio/StudioScreen/StudioScreen'
import {Loading} from '@/components/studio-kit/Loading'
import {moneyText} from '@/components/studio-kit/Money'
import {Row} from '@/components/studio-kit/Row'
import {Surface} from '@/components/studio-kit/Surface'
import {atoms as a, useTheme} from '@/components/theme'
import {useSavedPaymentMethodsQuery} from '@/state/money/queries/payments'
import {useIsSeller} from '@/state/money/queries/seller'
import {usePayoutBalanceQuery} from '@/state/money/queries/wallet/diamonds'
import {useCoinPurchasesQuery, useWalletQuery} from '@/state/money/queries/wallet/wallet'
import {useCoinPacksQuery, useIAPConnection} from '@/state/money/store-purchases/hooks'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import {Balance} from './Balance'
import {Cards} from './card/Cards'
import {CoinPurchases} from './coins/CoinPurchases'
import {WalletCoinsSheet} from './coins/WalletCoinsSheet'
import {WalletDiamondsSheet} from './diamonds/WalletDiamondsSheet'

/** What somebody owns in the app: coins, diamonds and saved cards. */
export function WalletScreen() {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const paddingBottom = useBottomBarOffset(24)
  // Kept apart from the state of the queries, so the spinner turns only after a pull and not
  // whenever something loads in the background.
  const [isRefreshing, setRefreshing] = useState(false)
  // Here the queries serve only for their refetch; Balances and Cards call the same hooks to draw
  // the data. These are hooks inside an array, so the list must stay fixed and may not depend on a
  // condition.
  const shown = [
    useWalletQuery(),
    usePayoutBalanceQuery(),
    useSavedPaymentMethodsQuery(),
    useCoinPurchasesQuery(),
  ]
  useIAPConnection()
  // Asked for here, the store's own prices are there when the packs are looked at.
  useCoinPacksQuery()

  const pull = async () => {
    setRefreshing(true)
    // Waits for all four and does not reject when one of them fails. With Promise.all a rejection
    // would skip the next line and leave the spinner turning.
    await Promise.allSettled(shown.map(({refetch}) => refetch()))
    setRefreshing(false)
  }
  return (
    <StudioScreen testID="walletScreen">
      <Layout.Header.Outer noBottomBorder>
        <Layout.Header.BackButton />
        <Layout.Header.Content>
          <Layout.Header.TitleText>{t`Wallet`}</Layout.Header.TitleText>
        </Layout.Header.Content>
        <Layout.Header.Slot />
      </Layout.Header.Outer>
      <Layout.Content
        contentContainerStyle={[a.px_lg, a.pt_sm, a.gap_2xl, {paddingBottom}]}
        refreshControl={
          <RefreshControl
            refreshing={isRefreshing}
            onRefresh={() => void pull()}
            tintColor={atoms.text.color}
            colors={[atoms.text.color]}
          />
        }
      >
        <Balances />
        <FromSales />
        <Cards />
        <CoinPurchases />
      </Layout.Content>
    </StudioScreen>
  )
}

/** What a shop earns lies elsewhere, and news of a payout open this page. */
function FromSales() {
  const {t} = useLingui()
  const navigation = useNavigation()
  // The hook stands inside the condition but ahead of any return, so it still runs on every
  // render.
  if (!useIsSeller()) return null
  return (
    <Surface>
      <Row
        testID="walletPayouts"
        icon={Coins}
        title={t`Payouts from your sales`}
        titleLines={2}
        chevron
        onPress={() => navigation.navigate('PayoutHistory')}
      />
    </Surface>
  )
}

/** What the two of them take: nothing below moves when they come. */
const HEIGHT = 198

/**
 * Until there is a wallet this shows an error row or a placeholder of at least HEIGHT. Once there
 * is one it shows both balances, even if a later refetch fails, because the data is looked at
 * before the error.
 */
function Balances() {
  const {t, i18n} = useLingui()
  const {data: wallet, isError, isFetching, refetch} = useWalletQuery()
  // The empty default lets this be taken apart before the answer is there. The balances do not
  // wait for the rate; the worth is just left out until it comes.
  const {data: {conversionRate} = {}} = usePayoutBalanceQuery()
  // One value for two sheets, so they cannot both be open.
  const [sheet, setSheet] = useState<'coins' | 'diamonds'>()
  const close = () => setSheet(undefined)

  // During a retry isFetching is true, so the error row gives way to the placeholder until the
  // answer is there.
  if (!wallet) {
    return (
      <Surface>
        {isError && !isFetching ? (
          <LoadError
            variant="row"
            sentence={t`Your wallet could not be loaded.`}
            onRetry={() => void refetch()}
          />
        ) : (
          <View style={{minHeight: HEIGHT}}>
            <Loading rows={2} subtitle />
          </View>
        )}
      </Surface>
    )
  }
  const {coins, diamonds} = wallet
  // With 200 diamonds and a rate of 0.01 this is 2 US dollars, written for the language. Without a
  // rate or without diamonds it stays undefined, so no worth of zero is shown.
  const worth =
    conversionRate && diamonds > 0
      ? moneyText(diamonds * conversionRate, 'USD', i18n.locale).shown
      : undefined
  // The footnote explains coins and diamonds only to those who have neither; a single one of
  // either hides it.
  return (
    <>
      <Surface
        footnote={
          coins || diamonds
            ? undefined
            : t`With coins you send gifts in live streams. Gifts that you get become diamonds, and diamonds become money.`
        }
      >
        <Balance
          testID="walletCoins"
          icon={Coins}
          label={t`Coins`}
          amount={coins}
          action={t`Buy coins`}
          hint={t`Shows the packs and their prices`}
          isStrong
          onPress={() => setSheet('coins')}
        />
        <Balance
          testID="walletDiamonds"
          icon={Gem}
          label={t`Diamonds`}
          amount={diamonds}
          worth={worth && t`Worth ${worth}`}
          action={t`Cash out`}
          hint={t`Turns the diamonds from gifts into money`}
          onPress={() => setSheet('diamonds')}
        />
      </Surface>
      <WalletCoinsSheet open={sheet === 'coins'} onClose={close} />
      <WalletDiamondsSheet open={sheet === 'diamonds'} onClose={close} />
    </>
  )
}
