/*
 * Shows orders as a hero figure, a road of four stages, tiles for the remaining figures and a list
 * of rows. Pipeline joins two queries: one brings figures and orders, the other tells which orders
 * wait to be shipped, and those rows unfold to the shipping form. The exported kind is both the
 * entry for the view and the row config for the list inside it.
 */
import {msg} from '@lingui/core/macro'
import {useLingui} from '@lingui/react'
import {View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {ORDER_STATUS_COLORS} from '@/components/orders/status-colors'
import {PipelineCardShape} from '@/components/studio/cockpit/shapes'
import {atoms as a} from '@/components/theme'
import {SELLER_LABELS} from '@/lib/shop/market/order-status'
import type {CommerceOrder} from '@/lib/trade/api/types'
import {getPlaceholder} from '@/screens/studio/StudioWorkspace/duties/placeholders'
import {useUnfulfilledOrdersData} from '@/state/studio/duties/to-ship'
import {usePipelineData} from '@/state/studio/queries/focused/data'
import type {PipelineData} from '@/state/studio/queries/focused/pipeline'
import {kind, type RowConfig} from '../config'
import {FocusedList} from '../FocusedList'
import {Hero, MetricLine} from '../FocusedMetricDashboard'
import {ShipOrderForm} from '../forms/ShipOrderForm'

/**
 * Not part of the loaded order; Pipeline works it out for each row as it draws.
 */
interface Row extends CommerceOrder {
  isToShip: boolean
}

const rows: RowConfig<Row> = {
  summary(order, {ageOf, buyerName}) {
    const {productTitle, serviceTitle, createdAt, total, currency = 'USD', buyerAvatar} = order
    const name = buyerName(order)
    return {
      line1: name,
      line2: productTitle || serviceTitle,
      line3: ageOf(createdAt),
      thumbnail: buyerAvatar || getPlaceholder(name),
      rightText: `${total} ${currency}`,
    }
  },
  actions: ({id: orderId}, {_}) => [
    {
      label: _(msg`See the order`),
      run: navigation => navigation.navigate('OrderDetail', {orderId}),
    },
  ],
  // False stands for nothing to unfold, so such a row is left with its action, which opens the
  // order.
  detail: ({id, isToShip}, close) => isToShip && <ShipOrderForm orderId={id} onClose={close} />,
}

/** The road of an order. All other states stand in tiles. */
const ROAD = ['pending', 'confirmed', 'shipped', 'delivered'] as const

function Pipeline({data: {hero, metrics, orders}}: {data: PipelineData}) {
  const {_} = useLingui()
  const {rtl} = useReading()
  // Until this query has data the set is empty, and no row offers the shipping form.
  const toShip = new Set(useUnfulfilledOrdersData().data?.items.map(({id}) => id))
  const road = ROAD.map(status => {
    // Figures are matched by their translated label, so they have to be labelled from the same
    // words in the same language. A stage without a figure counts 0.
    const label = _(SELLER_LABELS[status])
    const count = metrics.find(one => one.label === label)?.value ?? 0
    return {label, count, color: ORDER_STATUS_COLORS[status] ?? ''}
  })
  // Keeps a figure from standing both on the road and in a tile.
  const isOnRoad = (label: string) => road.some(stage => stage.label === label)
  return (
    <FocusedList
      items={orders.map(order => ({...order, isToShip: toShip.has(order.id)}))}
      config={pipeline}
      top={
        <View style={[a.gap_xs, a.pb_md]}>
          <View style={a.px_lg}>
            <Hero {...hero} />
          </View>
          <PipelineCardShape isRTL={rtl} stages={road} />
          <MetricLine metrics={metrics.filter(({label}) => !isOnRoad(label))} />
        </View>
      }
    />
  )
}

/**
 * Pipeline names this constant although it is declared further up; that works because the name is
 * read when the component draws, after the module has loaded.
 */
export const pipeline = kind<PipelineData, Row>({
  useData: usePipelineData,
  layout: 'dashboard',
  Content: Pipeline,
  page: 'OrdersCommand',
  ...rows,
  empty: msg`Nobody has ordered anything yet.`,
})
