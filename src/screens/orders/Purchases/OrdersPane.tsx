import {useLingui} from '@lingui/react/macro'
import {useNavigation} from '@react-navigation/native'
import {View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {ShoppingBag_Stroke2_Corner0_Rounded as Bag} from '@/components/icons/ShoppingBag'
import {useReading} from '@/components/kit/reading'
import {useRoomForWords} from '@/components/kit/row'
import {LoadError} from '@/components/List/LoadError'
import {ComingOrder} from '@/components/orders/ComingOrder'
import {orderStatusRole} from '@/components/orders/status-colors'
import {ICON_SIZE, Icon} from '@/components/studio-kit/Icon'
import {Loading} from '@/components/studio-kit/Loading'
import {Row} from '@/components/studio-kit/Row'
import {RowChevron} from '@/components/studio-kit/RowChevron'
import {Status} from '@/components/studio-kit/Status'
import {Surface} from '@/components/studio-kit/Surface'
import {toneForRole} from '@/components/studio-kit/tones'
import {atoms as a} from '@/components/theme'
import {NothingYet} from '@/components/trade/NothingYet'
import {writePrice} from '@/lib/currency/currency'
import {isFoodOrder} from '@/lib/food/order'
import {buyerLabelOf} from '@/lib/orders/buyer-label'
import {canCallOff} from '@/lib/orders/rights'
import type {CommerceOrder} from '@/lib/trade/api/types'
import {useComing} from '@/state/orders/checkout/coming'
import {useAskAgain} from '@/state/orders/useAskAgain'
import {useBuyerCancel} from '@/state/orders/useBuyerCancel'

interface Props {
  query: {
    orders: CommerceOrder[]
    isLoading: boolean
    isError: boolean
    isFetching: boolean
    hasNextPage: boolean
    isFetchingNextPage: boolean
    refetch: () => Promise<unknown>
    fetchNextPage: () => Promise<unknown>
  }
}

/** What somebody has ordered, the newest first. */
export function OrdersPane({query}: Props) {
  const {t} = useLingui()
  const {orders, isLoading, isError, isFetching, hasNextPage, isFetchingNextPage} = query
  const {isComing} = useComing(orders.map(({id}) => id))
  useAskAgain(query.refetch, isComing)
  if (isLoading || (isError && isFetching && !orders.length)) {
    return (
      <Surface>
        <Loading rows={4} subtitle />
      </Surface>
    )
  }
  if (!orders.length) {
    if (isComing) return <ComingOrder />
    if (isError) {
      return (
        <LoadError
          variant="page"
          sentence={t`Your orders could not be loaded.`}
          onRetry={() => void query.refetch()}
        />
      )
    }
    return <NothingYet icon={Bag} sentence={t`Nothing bought yet. Your orders will appear here.`} />
  }
  return (
    <>
      {isComing && <ComingOrder />}
      <Surface>
        {orders.map(order => (
          <OrderRow key={order.id} order={order} />
        ))}
      </Surface>
      {hasNextPage && (
        <Button
          label={t`Earlier orders`}
          color="secondary"
          size="large"
          disabled={isFetchingNextPage}
          onPress={() => void query.fetchNextPage()}
        >
          <ButtonText>{t`Earlier orders`}</ButtonText>
        </Button>
      )}
    </>
  )
}

const totalOf = ({total, currency}: CommerceOrder) => writePrice(total, currency)

function OrderRow({order}: {order: CommerceOrder}) {
  const {t} = useLingui()
  const navigation = useNavigation()
  const reading = useReading()
  const isHuge = !!useRoomForWords()
  const cancel = useBuyerCancel(order)
  const {id, status, serviceTitle, productTitle, orderNumber = ''} = order
  const title = serviceTitle || productTitle || t`Order`
  const subtitle = `#${orderNumber} · ${totalOf(order)}`
  const known = buyerLabelOf(order)
  const label = known ? t(known) : status
  const canCancel = !isFoodOrder(order) && canCallOff(order)
  const row = (
    <Row
      testID={`myPurchaseOrder-${id}`}
      leading={<Icon icon={Bag} size="lg" />}
      title={title}
      titleLines={2}
      subtitle={subtitle}
      subtitleLines={2}
      accessibilityLabel={reading.listed([title, subtitle, label])}
      accessibilityHint={t`Opens the order`}
      trailing={
        !canCancel && <Status atEnd label={label} tone={toneForRole(orderStatusRole(status))} />
      }
      chevron={!canCancel || isHuge}
      onPress={() => navigation.navigate('OrderDetail', {orderId: id})}
    />
  )
  if (!canCancel) return row
  const button = (
    <Button
      testID={`myPurchaseCancel-${id}`}
      label={t`Cancel the order`}
      accessibilityHint={t`Asks first`}
      color="negative_subtle"
      size="small"
      disabled={cancel.isBusy}
      onPress={cancel.ask}
    >
      <ButtonText>{t`Cancel`}</ButtonText>
    </Button>
  )
  const side = a.px_md.paddingLeft
  // A button in a button can't be reached by everybody: this one stands beside the row, or below it.
  if (isHuge) {
    const toWords = side + ICON_SIZE.lg + a.gap_md.gap
    return (
      <View>
        {row}
        <View style={[reading.row, a.pb_md, reading.paddingStart(toWords)]}>{button}</View>
      </View>
    )
  }
  return (
    <View style={[reading.row, a.align_center, a.gap_md, reading.paddingEnd(side)]}>
      <View style={[a.flex_1, reading.marginEnd(-side)]}>{row}</View>
      {button}
      <RowChevron />
    </View>
  )
}
