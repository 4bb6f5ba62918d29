import {useLingui} from '@lingui/react/macro'
import {RefreshControl, View} from 'react-native'
import {ShoppingBag_Stroke2_Corner0_Rounded as Bag} from '@/components/icons/ShoppingBag'
import {usePull} from '@/components/List/usePull'
import {MoneyShell, useMoneyHeadHeight} from '@/components/money/money-shell/MoneyShell'
import {OpenAsOther} from '@/components/notifications/OpenAsOther'
import {ComingOrder} from '@/components/orders/ComingOrder'
import {Loading} from '@/components/studio-kit/Loading'
import {atoms as a, useTheme} from '@/components/theme'
import {NotShown} from '@/components/trade/NotShown'
import {useComing} from '@/state/orders/checkout/coming'
import {useOrderQuery} from '@/state/orders/queries/orders'
import {useAskAgain} from '@/state/orders/useAskAgain'
import {OrderBody} from './OrderBody'

/** One order, for whoever sells it, whoever bought it, and who works in the shop. */
export function FullOrderDetailScreen({orderId}: {orderId: string}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const head = useMoneyHeadHeight()
  const {data: order, error, isPending, isFetching, refetch} = useOrderQuery(orderId)
  const orderNumber = order?.orderNumber
  const pull = usePull(refetch)
  const {isOneComing} = useComing()
  const isComing = !order && isOneComing(orderId)
  useAskAgain(refetch, isComing)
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
      ) : isComing ? (
        <View style={[a.px_lg, a.pt_sm]}>
          <ComingOrder />
        </View>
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
            children: <OpenAsOther about={orderId} />,
          }}
          sentence={t`The order could not be loaded.`}
          onRetry={refetch}
        />
      )}
    </MoneyShell>
  )
}
