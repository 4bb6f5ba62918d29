import {useLingui} from '@lingui/react/macro'
import {type ReactNode, useState} from 'react'
import {Dimensions, Pressable, StyleSheet, View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {customerOf, whenOf} from '@/components/bookings/booking-row/details'
import {Island} from '@/components/island/Island'
import {useIslandPress} from '@/components/island/press'
import {useReading} from '@/components/kit/reading'
import {LateLoader} from '@/components/Loader/LateLoader'
import {Untouched} from '@/components/layer/Layer'
import {UserAvatar} from '@/components/people/UserAvatar/UserAvatar'
import {TeamClocks} from '@/components/places/TeamClocks'
import {ScrollBody} from '@/components/scroll-body/ScrollBody'
import {Count} from '@/components/studio-kit/Count'
import {RowChevron} from '@/components/studio-kit/RowChevron'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {money} from '@/components/trade/money'
import type {Booking} from '@/lib/bookings/api/record'
import {bookedHours} from '@/lib/bookings/when'
import {agreedOf} from '@/lib/orders/agreed'
import {isFetchedOrder} from '@/lib/orders/goods'
import {withQuantity} from '@/lib/orders/quantity'
import {useGetTimeAgo} from '@/lib/strings/time-ago'
import type {CommerceOrder} from '@/lib/trade/api/types'
import {otherOf, ProductFace} from '@/shell/messages/inbox/pages/OrdersPage'
import {useTickEveryMinute} from '@/state/device/tick'
import {toConfirmOf, useNeedsYou} from '@/state/notifications/badges/needs-you'
import {closeSpineNeeds, useSpineNeedsOpen} from '@/state/notifications/needs-you/open'
import {openFromIsland} from '@/state/shell/islands/open-from-island'
import {useIsAtRest} from '@/state/shell/layers'
import {ConfirmBooking, ConfirmOrder, canConfirm} from './Confirm'

const MAX_H = Math.round(Dimensions.get('window').height * 0.55)
const NAME = 'needs'

/** What waits for the seller, each with its answer beside it. */
export function SpineNeedsIsland() {
  const {t} = useLingui()
  return (
    <Island
      of={useSpineNeedsOpen() || null}
      name={NAME}
      label={t`Waiting for you`}
      testID="needsIsland"
      onClose={closeSpineNeeds}
    >
      {() => <Needs />}
    </Island>
  )
}

function Needs() {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const {row} = useReading()
  const press = useIslandPress()
  const needs = useNeedsYou()
  const {isPending, isError, refetch} = needs
  // What is confirmed already is work, and no question any more.
  const {orders, bookings} = toConfirmOf(needs)
  const count = orders.length + bookings.length
  // Another order moves the buttons of those that wait.
  const isAtRest = useIsAtRest([isError, ...[...orders, ...bookings].map(({id}) => id)].join())
  // It opens once, to the height that it needs.
  const [height, setHeight] = useState(0)
  return (
    <View style={styles.sheet}>
      <View style={[styles.head, row]}>
        <Text accessibilityRole="header" style={[a.text_xl, a.font_bold]}>
          {t`Waiting for you`}
        </Text>
        <Count count={count} />
      </View>
      {isError && (
        <View accessibilityLiveRegion="polite" style={[row, a.align_center, a.gap_md, a.py_sm]}>
          <Text style={[a.flex_1, a.text_sm, a.leading_snug, atoms.text_contrast_medium]}>
            {t`Some of it could not be loaded.`}
          </Text>
          <Button
            label={t`Try again`}
            size="small"
            color="secondary"
            {...press(() => void refetch())}
          >
            <ButtonText>{t`Try again`}</ButtonText>
          </Button>
        </View>
      )}
      {!count && isPending && (
        <View style={[a.align_center, a.py_2xl]}>
          <LateLoader size="lg" />
        </View>
      )}
      {!count && !isPending && !isError && (
        <Text style={[styles.empty, a.text_md, a.leading_snug, atoms.text_contrast_medium]}>
          {t`There is nothing to confirm. New orders and bookings will appear here.`}
        </Text>
      )}
      {count > 0 && (
        <View style={{height: Math.min(MAX_H, height || MAX_H)}}>
          <ScrollBody>
            <View onLayout={({nativeEvent}) => setHeight(Math.ceil(nativeEvent.layout.height))}>
              {orders.length > 0 && (
                <Section title={t`Orders`}>
                  {orders.map(order => (
                    <OrderNeed key={order.id} order={order} />
                  ))}
                </Section>
              )}
              {bookings.length > 0 && (
                <Section title={t`Bookings`}>
                  <TeamClocks at={bookedHours(bookings)} />
                  {bookings.map(booking => (
                    <BookingNeed key={booking.id} booking={booking} />
                  ))}
                </Section>
              )}
              {!isAtRest && <Untouched />}
            </View>
          </ScrollBody>
        </View>
      )}
    </View>
  )
}

const Section = ({title, children}: {title: string; children: ReactNode}) => (
  <View style={{paddingTop: 8}}>
    <Text style={[styles.section, useTheme().atoms.text_contrast_medium]}>{title}</Text>
    {children}
  </View>
)

interface NeedProps {
  testID: string
  face: ReactNode
  title: string
  second: string
  /** Its answer, or nothing where that needs more than a press. */
  answer?: ReactNode
  hint: string
  onPress: () => void
}

function Need({testID, face, title, second, answer, hint, onPress}: NeedProps) {
  const {atoms} = useTheme()
  const {row} = useReading()
  const press = useIslandPress()
  return (
    <View style={[row, a.align_center, {gap: 6}]}>
      <Pressable
        testID={testID}
        accessibilityRole="button"
        accessibilityHint={hint}
        {...press(onPress)}
        style={({pressed}) => [styles.line, row, a.flex_1, pressed && {opacity: 0.6}]}
      >
        {face}
        <View style={styles.words}>
          <Text emoji numberOfLines={2} style={[a.text_md, a.font_semi_bold]}>
            {title}
          </Text>
          <Text emoji numberOfLines={5} style={[a.text_sm, atoms.text_contrast_medium]}>
            {second}
          </Text>
        </View>
        {!answer && <RowChevron />}
      </Pressable>
      {answer}
    </View>
  )
}

function OrderNeed({order}: {order: CommerceOrder}) {
  const {t, i18n} = useLingui()
  const timeAgo = useGetTimeAgo()
  const now = useTickEveryMinute()
  const {id, productTitle, productImage, total, currency, createdAt} = order
  const who = otherOf(order, true)
  const name = productTitle || t`Order ${order.orderNumber ?? ''}`
  const {inLine} = useReading()
  const age = timeAgo(createdAt, now, {format: 'short'})
  const isAnswered = canConfirm(order)
  const about = inLine(money(total, currency), who, age)
  const comes = isAnswered && isFetchedOrder(order) && t`Once you confirm, the buyer comes for it.`
  return (
    <Need
      testID={`need-${id}`}
      face={<ProductFace image={productImage} />}
      title={withQuantity(name, order.quantity, i18n)}
      second={[about, comes].filter(Boolean).join('\n')}
      answer={isAnswered && <ConfirmOrder order={order} who={who} />}
      hint={t`Opens the order`}
      onPress={() => openFromIsland(NAME, 'SaleDetail', {orderId: id})}
    />
  )
}

/** What a yes depends on, besides the time. */
const ANSWERED_BY = ['with', 'people', 'place']

function BookingNeed({booking}: {booking: Booking}) {
  const {t, i18n} = useLingui()
  const {inLine} = useReading()
  const {id: bookingId, orderId = '', serviceTitle, buyerAvatar} = booking
  const who = customerOf(booking, i18n)
  const agreed = agreedOf(booking, i18n).filter(({key}) => ANSWERED_BY.includes(key))
  const told = inLine(...agreed.map(({label, text}) => `${label}: ${text}`))
  return (
    <Need
      testID={`need-${bookingId}`}
      face={<UserAvatar size={40} avatar={buyerAvatar} name={who} />}
      title={who}
      second={[whenOf(booking, true, i18n), serviceTitle, agreed.length && told]
        .filter(Boolean)
        .join('\n')}
      answer={<ConfirmBooking booking={booking} who={who} />}
      hint={t`Opens the booking`}
      onPress={() => openFromIsland(NAME, 'SaleDetail', {orderId, bookingId})}
    />
  )
}

const styles = StyleSheet.create({
  sheet: {paddingHorizontal: 18, paddingTop: 4, paddingBottom: 14},
  head: {minHeight: 44, alignItems: 'center', justifyContent: 'space-between', marginBottom: 6},
  empty: {paddingTop: 2, paddingBottom: 6},
  section: {
    fontSize: 11,
    lineHeight: 15,
    fontWeight: '700',
    letterSpacing: 1,
    marginBottom: 2,
    textTransform: 'uppercase',
  },
  line: {alignItems: 'center', gap: 12, paddingVertical: 11},
  words: {flex: 1, minWidth: 0, gap: 1},
})
