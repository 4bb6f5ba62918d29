import {useLingui} from '@lingui/react/macro'
import {RefreshControl} from 'react-native'
import {MoneyShell, useMoneyHeadHeight} from '@/components/money/money-shell/MoneyShell'
import {useTheme} from '@/components/theme'
import {usePurchases} from '@/state/orders/usePurchases'
import type {ScreenProps} from '@/state/shell/navigation/params'
import {Purchases} from './Purchases'

/** All that somebody has bought, booked and subscribed to. */
export function PurchasesScreen({route}: ScreenProps<'MyPurchases'>) {
  const {t} = useLingui()
  const {color} = useTheme().atoms.text
  const head = useMoneyHeadHeight()
  const purchases = usePurchases()
  return (
    <MoneyShell
      testID="myPurchasesScreen"
      title={t`Your purchases`}
      refreshControl={
        <RefreshControl
          refreshing={purchases.isRefreshing}
          onRefresh={() => void purchases.refresh()}
          tintColor={color}
          colors={[color]}
          progressViewOffset={head}
        />
      }
    >
      <Purchases purchases={purchases} first={route.params?.tab} />
    </MoneyShell>
  )
}
