/*
 * Loads one order by its id and shows it inside the money shell with pull to refresh. The same
 * query feeds the title, the body and the retry. What appears is chosen in a fixed order: the
 * order itself, then loading, then a notice for a missing order, then a general error.
 */
import {useLingui} from '@lingui/react/macro'
import {RefreshControl, View} from 'react-native'
import {ShoppingBag_Stroke2_Corner0_Rounded as Bag} from '@/components/icons/ShoppingBag'
import {LoadError} from '@/components/List/LoadError'
import {usePull} from '@/components/List/usePull'
import {Empty} from '@/components/notes/Empty'
import {Loading} from '@/components/studio/studio-kit/Loading'
import {atoms as a, useTheme} from '@/components/theme'
import {MoneyShell, useMoneyHeadHeight} from '@/components/trade/money-shell/MoneyShell'
import {MirvakApiError} from '@/lib/api/mirvak/client'
import {useOrderQuery} from '@/state/queries/commerce/orders'
import {OrderBody} from './OrderBody'

/** One order, for whoever sells it, whoever bought it, and who works in the shop. */
export function FullOrderDetailScreen({orderId}: {orderId: string}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const head = useMoneyHeadHeight()
  // An order already at hand wins over loading and errors, so a failed refresh leaves it on
  // screen. isFetching is checked besides isPending because a retry after an error is no longer
  // pending; without it the error would stay up while the retry runs.
  const {data: order, error, isPending, isFetching, refetch} = useOrderQuery(orderId)
  const orderNumber = order?.orderNumber
  const pull = usePull(refetch)
  // A 404 gets a plain notice without a retry button; other failures, such as a 500, offer one.
  const isGone = error instanceof MirvakApiError && error.status === 404
  return (
    <MoneyShell
      testID="orderDetail"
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
      ) : isGone ? (
        <Empty icon={Bag} sentence={t`This order does not exist, or is not yours.`} page />
      ) : (
        <LoadError
          variant="page"
          sentence={t`The order could not be loaded.`}
          onRetry={() => void refetch()}
        />
      )}
    </MoneyShell>
  )
}
