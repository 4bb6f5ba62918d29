import {useLingui} from '@lingui/react/macro'
import {useNavigation} from '@react-navigation/native'
import {View} from 'react-native'
import {LateLoader} from '@/components/Loader/LateLoader'
import {money} from '@/components/market/money'
import {atoms as a} from '@/components/theme'
import {type Sale, saleDetailParams} from '@/lib/sales/sale'
import {useGetTimeAgo} from '@/lib/strings/time-ago'
import {useRTL} from '@/state/language/direction'
import {NextStep, Numbers, Section, type TodayLine} from './parts'
import {type TodayState, worthOf} from './today'

/** The page below its title. */
export function Body({today, now}: {today: TodayState; now: Date}) {
  const {t} = useLingui()
  const isRTL = useRTL()
  switch (today.kind) {
    case 'loading':
      return (
        <View style={[a.align_center, a.py_5xl]}>
          <LateLoader size="lg" />
        </View>
      )
    case 'failed':
      return (
        <NextStep
          testID="todayFailed"
          title={t`Your day could not be loaded`}
          body={t`Check your connection and try again.`}
          action={t`Try again`}
          onPress={today.retry}
          isRTL={isRTL}
        />
      )
    case 'free':
      return (
        <NextStep
          testID="todayFree"
          title={t`Nothing waits for you`}
          body={t`New orders and bookings will stand here as they come in.`}
          isRTL={isRTL}
        />
      )
    case 'waiting':
      return <Waiting sales={today.sales} now={now} />
  }
}

function Waiting({sales, now}: {sales: Sale[]; now: Date}) {
  const {t, i18n} = useLingui()
  const isRTL = useRTL()
  const navigation = useNavigation()
  const getTimeAgo = useGetTimeAgo()
  const worth = worthOf(sales)
  const openOrders = () => navigation.navigate('MessagesTab')

  const lineOf = ({kind, id, title, quantity, at, total, currency}: Sale): TodayLine => ({
    id: `${kind}:${id}`,
    title: quantity > 1 ? `${quantity} × ${title}` : title,
    detail:
      kind === 'order'
        ? t`Ordered ${getTimeAgo(at, now)}`
        : Number.isNaN(Date.parse(at))
          ? ''
          : i18n.date(at, {
              weekday: 'short',
              day: 'numeric',
              month: 'short',
              hour: 'numeric',
              minute: 'numeric',
            }),
    figure: money(total, currency),
  })
  const open = ({id}: TodayLine) => {
    const sale = sales.find(({kind, id: own}) => id === `${kind}:${own}`)!
    navigation.navigate('SaleDetail', saleDetailParams(sale))
  }
  const orders = sales.filter(({kind}) => kind === 'order')
  const bookings = sales.filter(({kind}) => kind === 'booking')
  return (
    <>
      <Numbers
        isRTL={isRTL}
        items={[
          {
            key: 'waiting',
            label: t`To confirm`,
            value: i18n.number(sales.length),
            hint: t`Opens your orders`,
            onPress: openOrders,
          },
          ...worth.slice(0, 1).map(({total, currency}) => ({
            key: 'worth',
            label: worth.length > 1 ? t`Worth in ${currency}, and more` : t`Worth in ${currency}`,
            value: i18n.number(total),
          })),
        ]}
      />
      <Section
        testID="todayOrders"
        title={t`Orders`}
        lines={orders.map(lineOf)}
        isRTL={isRTL}
        onOpen={open}
      />
      <Section
        testID="todayBookings"
        title={t`Bookings`}
        lines={bookings.map(lineOf)}
        isRTL={isRTL}
        onOpen={open}
      />
    </>
  )
}
