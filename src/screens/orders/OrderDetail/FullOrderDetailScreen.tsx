import {useLingui} from '@lingui/react/macro'
import {RefreshControl, View} from 'react-native'
import {ShoppingBag_Stroke2_Corner0_Rounded as Bag} from '@/components/icons/ShoppingBag'
import {usePull} from '@/components/List/usePull'
import {MoneyShell, useMoneyHeadHeight} from '@/components/money/money-shell/MoneyShell'
import {Loading} from '@/components/studio-kit/Loading'
import {atoms as a, useTheme} from '@/components/theme'
import {NotShown} from '@/components/trade/NotShown'
import {useOrderQuery} from '@/state/orders/queries/orders'
import {OrderBody} from './OrderBody'

/** One order, for whoever sells it, whoever bought it, and who works in the shop. */
export function FullOrderDetailScreen({orderId}: {orderId: string}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const head = useMoneyHeadHeight()
  const {data: order, error, isPending, isFetching, refetch} = useOrderQuery(orderId)
  const orderNumber = order?.orderNumber
  const pull = usePull(refetch)
  return (
    <MoneyShell
      testID="orderDetail"
      hasFields
      title={orderNumber ? t`Order #${orderNumber}` : t`Order`}
      refreshControl={
        <RefreshControl
          {...pull}
          tintColor={atoms.text.color}
          colors={[atoms.text.color]}
          progressViewOffset={head}
        />
      }
    >
      {order ? (
        <OrderBody order={order} />
      ) : isPending || isFetching ? (
        <View style={[a.px_lg, a.pt_sm]}>
          <Loading rows={5} leading="thumb" subtitle />
        </View>
      ) : (
        <NotShown
          error={error}
          gone={{
            icon: Bag,
            title: t`This order does not exist`,
            message: t`It may belong to another account.`,
          }}
          sentence={t`The order could not be loaded.`}
          onRetry={refetch}
        />
      )}
    </MoneyShell>
  )
}
