import {useLingui} from '@lingui/react/macro'
import {RefreshControl, View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {Warning_Stroke2_Corner0_Rounded as Warning} from '@/components/icons/Warning'
import {BesideWords} from '@/components/kit/BesideWords'
import {useReading} from '@/components/kit/reading'
import {useRoomForWords} from '@/components/kit/row'
import * as Layout from '@/components/Layout'
import {Error as PageError} from '@/components/List/Error'
import {usePull} from '@/components/List/usePull'
import {Loader} from '@/components/Loader/Loader'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {StudioHead} from '@/components/studio/StudioScreen/StudioHead'
import {StudioScreen} from '@/components/studio/StudioScreen/StudioScreen'
import {Text} from '@/components/Text/Text'
import {atoms as a, tint, useStatusColors, useTheme} from '@/components/theme'
import {money} from '@/components/trade/money'
import type {CustomerDetail} from '@/lib/orders/api/customers'
import {useStoreCurrency} from '@/state/money/queries/seller'
import {useCustomerDetailQuery} from '@/state/orders/queries/customers'
import {useBottomBarOffset} from '@/state/shell/bar-metrics/offsets'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import type {ScreenProps} from '@/state/shell/navigation/params'
import {OrderRow} from './OrderRow'
import {Card, StatCell} from './pieces'
import {Reach} from './Reach'
import {useCustomerName} from './useCustomerName'
import {segmentColor, useSegmentLabels} from './words'

/** One customer: what they bought, and how to reach them. */
export function CustomerDetailScreen({route}: ScreenProps<'CustomerDetail'>) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const navigation = useNavigationDeduped()
  const {data, isError, refetch} = useCustomerDetailQuery(route.params.customerId)
  const pull = usePull(refetch)
  const bottom = useBottomBarOffset(24)
  const name = useCustomerName()
  const orders = data?.orders ?? []
  return (
    <StudioScreen testID="customerDetail">
      <StudioHead title={t`Customer`} />
      {data ? (
        <Layout.Content
          contentContainerStyle={[a.pt_sm, a.gap_lg, {paddingBottom: bottom}]}
          refreshControl={
            <RefreshControl {...pull} tintColor={atoms.text.color} colors={[atoms.text.color]} />
          }
        >
          <Head customer={data} />
          <Figures customer={data} />
          <Reach customer={data} name={name(data)} />
          <Card title={t`Orders`}>
            {orders.length ? (
              <View>
                {orders.map((order, at) => (
                  <OrderRow
                    key={order.id}
                    order={order}
                    isLast={at === orders.length - 1}
                    onPress={() => navigation.navigate('OrderDetail', {orderId: order.id})}
                  />
                ))}
              </View>
            ) : (
              <Text style={[a.text_sm, atoms.text_contrast_medium]}>{t`No order yet`}</Text>
            )}
          </Card>
        </Layout.Content>
      ) : isError ? (
        <PageError
          icon={Warning}
          title={t`This customer could not be shown.`}
          onRetry={() => void refetch()}
        />
      ) : (
        <View style={[a.align_center, {paddingTop: 120}]}>
          <Loader size="xl" />
        </View>
      )}
    </StudioScreen>
  )
}

function Head({customer}: {customer: CustomerDetail}) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {row} = useReading()
  const room = useRoomForWords()
  const navigation = useNavigationDeduped()
  const colors = useStatusColors()
  const labels = useSegmentLabels()
  const {avatar, did, segment} = customer
  const name = useCustomerName()(customer)
  const color = segmentColor(segment, colors)
  return (
    <View style={[row, a.align_center, a.gap_md, a.px_lg]}>
      <UserAvatar avatar={avatar} size={64} name={name} />
      <BesideWords>
        <View style={[a.flex_1, a.gap_xs, room?.words]}>
          <Text
            emoji
            accessibilityRole="header"
            numberOfLines={2}
            style={[a.text_xl, a.font_bold, a.leading_tight]}
          >
            {name}
          </Text>
          {!!segment && (
            <View style={row}>
              <View
                style={[
                  a.rounded_full,
                  a.px_sm,
                  {paddingVertical: 3, backgroundColor: tint(color)},
                ]}
              >
                <Text
                  style={[
                    a.text_xs,
                    a.font_semi_bold,
                    {color: segment === 'churned' ? atoms.text_contrast_medium.color : color},
                  ]}
                >
                  {labels[segment] ?? segment}
                </Text>
              </View>
            </View>
          )}
        </View>
        {!!did && (
          <Button
            label={t`${name}’s profile`}
            size="small"
            color="secondary"
            onPress={() => navigation.navigate('Profile', {name: did})}
          >
            <ButtonText>{t`Profile`}</ButtonText>
          </Button>
        )}
      </BesideWords>
    </View>
  )
}

function Figures({customer}: {customer: CustomerDetail}) {
  const {t, i18n} = useLingui()
  const {row} = useReading()
  const {success} = useStatusColors()
  const {currency: own} = useStoreCurrency()
  const {total_spent = 0, currency, orders_count = 0, last_order_at} = customer
  const last = last_order_at && i18n.date(last_order_at, {day: 'numeric', month: 'short'})
  return (
    <View style={[row, a.flex_wrap, a.px_lg, a.gap_sm]}>
      <StatCell label={t`Spent`} value={money(total_spent, currency || own)} color={success} />
      <StatCell label={t`Orders`} value={i18n.number(orders_count)} />
      <StatCell label={t`Last order`} value={last || '–'} />
    </View>
  )
}
