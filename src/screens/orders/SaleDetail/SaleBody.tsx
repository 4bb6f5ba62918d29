import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import {useDialogControl} from '@/components/Dialog'
import {Person_Stroke2_Corner0_Rounded as Person} from '@/components/icons/Person'
import {AtRest} from '@/components/layer/Layer'
import {PayoutWaits, useIsPaidNowhere} from '@/components/money/PayoutWaits'
import {AgreedRow} from '@/components/orders/Agreed'
import {CashReceived} from '@/components/orders/CashReceived'
import {DishRow} from '@/components/orders/DishRow'
import {ShippingDialog} from '@/components/orders/ShippingDialog'
import {PhonesClocks} from '@/components/places/PhonesClocks'
import {TeamClocks} from '@/components/places/TeamClocks'
import {QuoteOfBooking} from '@/components/quotes/QuoteOfBooking'
import {useSaleStatus, useSaleTitle} from '@/components/shop/seller-list/sale-state'
import {CallRow} from '@/components/studio-kit/CallRow'
import {moneyText} from '@/components/studio-kit/Money'
import {Row} from '@/components/studio-kit/Row'
import {Status} from '@/components/studio-kit/Status'
import {Surface} from '@/components/studio-kit/Surface'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import type {Booking} from '@/lib/bookings/api/record'
import {asBooked} from '@/lib/bookings/place'
import {foodLinesOf, foodOrderExtras} from '@/lib/food/order'
import {telUri} from '@/lib/links/tel'
import {secureUrl} from '@/lib/links/urls'
import {payDayText} from '@/lib/money/card-money'
import {agreedOf} from '@/lib/orders/agreed'
import {hasAccount, readable} from '@/lib/orders/buyer'
import {isFileOrder} from '@/lib/orders/goods'
import {cardPayoutOf} from '@/lib/orders/ledger'
import {type SellerStore, saleWhatsApp} from '@/lib/orders/message'
import {serverMoves} from '@/lib/orders/moves'
import {stepBeside} from '@/lib/orders/next-step'
import {isGivenBack} from '@/lib/orders/paid'
import {beginsAt, type Sale} from '@/lib/orders/sale'
import {whenText} from '@/lib/orders/when'
import {DATE_PARTS, soonText} from '@/lib/strings/dates'
import {sanitizeDisplayName} from '@/lib/strings/display-names'
import {isolated} from '@/lib/strings/text'
import type {CommerceOrder} from '@/lib/trade/api/types'
import {openOutside} from '@/platform/links'
import {readHourCycle} from '@/platform/locales'
import {useSellerZone} from '@/state/bookings/queries/services/place-zone'
import {useServiceQuery} from '@/state/bookings/queries/services/services'
import {useTickEveryMinute} from '@/state/device/tick'
import {useAdvance} from '@/state/orders/useAdvance'
import {useCashJob} from '@/state/orders/useCashJob'
import {useRefundedPart} from '@/state/orders/useRefundedPart'
import {useShop} from '@/state/orders/useShop'
import {useSession} from '@/state/session'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {useNoticed} from '@/state/shell/noticed'
import {useHouseOf, useWay} from '@/state/shop/house'
import {useShopsOfQuery} from '@/state/shop/queries/shops/shops'
import {ChatRow} from '../OrderDetail/Facts'
import {AnotherTime} from './AnotherTime'
import {Moves} from './Moves'

interface Props {
  sale: Sale
  /** One of them as a whole: what was sold. */
  order?: CommerceOrder
  booking?: Booking
  refetch: () => Promise<unknown>
}

export function SaleBody({sale, order, booking, refetch}: Props) {
  const {t, i18n} = useLingui()
  const {atoms} = useTheme()
  const navigation = useNavigationDeduped()
  const now = new Date(useTickEveryMinute())
  const status = useSaleStatus()(sale)
  const {kind, total, currency, number, orderId} = sale
  const title = useSaleTitle()(sale)
  const {store, home, canAnswer} = useShop(sale, order?.buyerDid)
  const cash = useCashJob(canAnswer ? order : undefined)
  const {scheduledFor} = foodOrderExtras(order)
  const time = scheduledFor && soonText(i18n, scheduledFor)
  const hasStep = !!order && stepBeside(order, serverMoves(sale, now)) !== undefined
  const timeZone = useSellerZone(booking && {id: booking.serviceId, sellerDid: booking.sellerDid})
  const isSent = !sale.isFetched && !(order && isFileOrder(order))
  return (
    <>
      <View style={a.gap_sm}>
        <Status ref={useNoticed(status.label)} {...status} />
        <Text emoji accessibilityRole="header" style={[a.text_2xl, a.font_bold, a.leading_snug]}>
          {title}
        </Text>
        {total !== 0 && (
          <Text style={[a.text_xl, a.font_semi_bold, a.tabular]}>
            {moneyText(total, currency, i18n.locale).shown}
          </Text>
        )}
        <Text style={[a.text_sm, a.tabular, atoms.text_contrast_medium]}>
          {[number && isolated(`#${number}`), useWhen(sale)].filter(Boolean).join(' · ')}
        </Text>
        {booking && sale.unitCount === null && <PhonesClocks place={timeZone} at={[sale.at]} />}
        {!!time && <Text style={[a.text_md, a.font_medium, a.tabular]}>{t`For ${time}`}</Text>}
        {scheduledFor && <TeamClocks sellerDid={sale.sellerDid} at={[scheduledFor]} />}
        <CardMoney sale={sale} now={now} />
        {order && <PartBack order={order} />}
      </View>
      <Dishes order={order} />
      <AtRest of={[cash?.id, order?.status]} style={a.gap_sm}>
        {canAnswer && order && cash && <CashReceived order={order} job={cash} />}
        {canAnswer && order && <NextStep order={order} isDue={hasStep && !cash} />}
        {/* The buyer has it, and has paid. */}
        {canAnswer && !cash && (
          <Moves
            key={`${kind}:${sale.id}`}
            sale={sale}
            now={now}
            isLater={hasStep}
            isTold={hasAccount(order ?? sale)}
            refetch={refetch}
          />
        )}
        {canAnswer && booking && <AnotherTime booking={booking} />}
        <WhatsApp {...{sale, order, booking, store}} placeZone={timeZone} />
      </AtRest>
      <Buyer sale={sale} order={order} booking={booking} home={home} />
      {booking && <QuoteOfBooking booking={booking} isBuyer={false} />}
      {kind === 'order' && (
        <Surface>
          <Row
            testID="saleOrder"
            title={t`The whole order`}
            subtitle={isSent ? t`Sending it, refunds and notes` : t`Refunds and notes`}
            chevron
            onPress={() => navigation.navigate('OrderDetail', {orderId: orderId ?? sale.id})}
          />
        </Surface>
      )}
    </>
  )
}

/** All that the kitchen says yes to: a meal has the name of its first dish. */
function Dishes({order}: {order: CommerceOrder | undefined}) {
  const dishes = foodLinesOf(order)
  if (!dishes.length) return null
  return (
    <Surface>
      {dishes.map((dish, index) => (
        <DishRow key={dish.id ?? index} dish={dish} currency={order?.currency} />
      ))}
    </Surface>
  )
}

/** Brings a parcel or a meal on. */
function NextStep({order, isDue}: {order: CommerceOrder; isDue: boolean}) {
  const shipping = useDialogControl()
  const {label, isBusy, press} = useAdvance(order, shipping.open)
  return (
    <>
      {isDue && label && (
        <Button
          testID="sale-next"
          label={label}
          color="primary"
          size="large"
          disabled={isBusy}
          aria-busy={isBusy}
          onPress={press}
        >
          <ButtonText>{label}</ButtonText>
        </Button>
      )}
      <ShippingDialog control={shipping} order={order} />
    </>
  )
}

function useWhen(sale: Sale) {
  const {i18n} = useLingui()
  const {kind, at, unit, unitCount} = sale
  if (kind === 'booking') return whenText(i18n.locale, beginsAt(sale), null, unit, unitCount)
  const isKnown = !Number.isNaN(Date.parse(at))
  return (
    isKnown &&
    i18n.date(at, {...DATE_PARTS, hour: 'numeric', minute: 'numeric', hourCycle: readHourCycle()})
  )
}

/** What becomes of money that was paid by card: when it reaches the seller, or that it went back. */
function CardMoney({sale, now}: {sale: Sale; now: Date}) {
  const {t, i18n} = useLingui()
  const {atoms} = useTheme()
  const payout = cardPayoutOf(sale, now)
  const {pay, captured, total, currency, state, isFetched, sellerDid} = sale
  const own = useSession().currentAccount?.did
  const isAwaited = !!payout && payout.when !== 'none' && (!sellerDid || sellerDid === own)
  const isNowhere = useIsPaidNowhere(isAwaited)
  const text = [a.text_sm, a.leading_snug, atoms.text_contrast_high]
  const ended = useEndedMoney(sale)
  if (ended) return <Text style={text}>{ended}</Text>
  if (payout) {
    const day = payout.when === 'on' ? payDayText(payout.day, i18n.locale) : ''
    return (
      <>
        <Text testID="saleCardMoney" style={text}>
          {payout.when === 'after'
            ? t`Paid by card. The money comes to you once the sale is done, less our fee.`
            : payout.when === 'none'
              ? t`Paid by card.`
              : isNowhere
                ? t`Paid by card. The money comes to you once you have said where to send it, less our fee.`
                : t`Paid by card. The money comes to you on ${day}, less our fee.`}
        </Text>
        {isNowhere && (
          <Surface>
            <PayoutWaits />
          </Surface>
        )}
      </>
    )
  }
  const isLive = state === 'to_confirm' || state === 'open'
  if (!isLive || !total || (pay !== 'delivery' && pay !== 'visit')) return null
  if (captured > 0) {
    const [paid, due] = [captured, total - captured].map(
      amount => moneyText(amount, currency, i18n.locale).shown,
    )
    return <Text style={text}>{t`Deposit of ${paid} paid. ${due} is due at the visit.`}</Text>
  }
  const atDoor = isFetched ? t`Pays when they pick it up` : t`Pays on delivery`
  return <Text style={text}>{pay === 'visit' ? t`Pays at the visit` : atDoor}</Text>
}

/** Where the money of a sale went that came to nothing. */
function useEndedMoney({captured, kept = 0, noShowFee = 0, currency, status}: Sale) {
  const {t, i18n} = useLingui()
  if (!isGivenBack(status) && status !== 'cancelled_customer' && status !== 'no_show') return ''
  const back = captured - kept
  const [part, rest, feeText] = [back, kept, noShowFee].map(
    amount => moneyText(amount, currency, i18n.locale).shown,
  )
  const fate = [back > 0 && t`The buyer got ${part} back.`, kept > 0 && t`You keep ${rest}.`]
  return [noShowFee > 0 && t`${feeText} charged for not coming`, fate.filter(Boolean).join(' ')]
    .filter(Boolean)
    .join(' · ')
}

/** What its buyer got back of a sale that stands. */
function PartBack({order}: {order: CommerceOrder}) {
  const {t, i18n} = useLingui()
  const {atoms} = useTheme()
  const back = useRefundedPart(order, false)
  const part = moneyText(back, order.currency ?? '', i18n.locale).shown
  return (
    back > 0 && (
      <Text style={[a.text_sm, a.leading_snug, atoms.text_contrast_high]}>
        {t`The buyer got ${part} back.`}
      </Text>
    )
  )
}

interface WhatsAppProps extends Omit<Props, 'refetch'> {
  store: Partial<SellerStore> | null
  placeZone: string
}

/** Opens a message to the buyer that only has to be sent. */
function WhatsApp({sale, order, booking, store, placeZone}: WhatsAppProps) {
  const {t, i18n} = useLingui()
  const {data: service} = useServiceQuery(booking?.serviceId)
  const {name: house} = useHouseOf(service)
  // Its seller can have several shops.
  const storeName = order?.sellerStoreName ?? house ?? store?.storeName
  const projectId = order?.projectId ?? service?.projectId
  const {data: shops} = useShopsOfQuery((projectId && sale.sellerDid) || undefined)
  // The first of them is `store`.
  const another = shops?.slice(1).find(({id}) => id === projectId)
  const shopUrl = another ? secureUrl(another.publicUrl) : store?.shopUrl
  const message = saleWhatsApp(sale, {...store, storeName, shopUrl}, i18n.locale, placeZone)
  if (!message) return null
  return (
    <Button
      testID="saleWhatsApp"
      label={t`Write on WhatsApp`}
      accessibilityHint={t`Opens a message that is ready to be sent`}
      color="secondary"
      size="large"
      onPress={() => void openOutside(message.url)}
    >
      <ButtonText>{t`Write on WhatsApp`}</ButtonText>
    </Button>
  )
}

/** Who it is for, and what was agreed with them. */
function Buyer({sale, order, booking, home}: Omit<Props, 'refetch'> & {home?: string}) {
  const {t, i18n} = useLingui()
  const {buyerName, buyerDid = ''} = sale
  const {data: offered} = useServiceQuery(booking?.serviceId)
  const service = booking && asBooked(offered, booking)
  const way = useWay(service, useHouseOf(service))
  const deal = booking ?? order
  // Their page says that the seller tells them.
  const isAwaited = !!way && !way.spot && (sale.state === 'open' || sale.state === 'to_confirm')
  const toTell = isAwaited ? {words: t`Tell them where to come.`} : undefined
  const agreed = deal ? agreedOf(deal, i18n, {service, home, way: toTell}) : []
  const name = sanitizeDisplayName(buyerName) || t`Customer`
  const isPerson = hasAccount({buyerDid})
  // Who bought it for somebody else is the one who reads what is written.
  const account = deal && readable(deal.buyerDisplayName, deal.buyerHandle)
  const reader = sanitizeDisplayName(account) || name
  if (!agreed.length && !buyerName && !isPerson) return null
  return (
    <Surface>
      {!!buyerName && (
        <Row
          icon={Person}
          title={name}
          titleLines={3}
          subtitle={t({message: 'Buyer', context: 'Of a sale'})}
        />
      )}
      {agreed.map(one =>
        one.key === 'phone' && /\d/.test(telUri(one.text)) ? (
          <CallRow
            key={one.key}
            showsNumber
            testID="saleCall"
            name={name}
            phone={one.text}
            country={sale.country ?? home}
          />
        ) : (
          <AgreedRow key={one.key} agreed={one} />
        ),
      )}
      {isPerson && <ChatRow did={buyerDid} label={t`Write to ${isolated(reader)}`} />}
    </Surface>
  )
}
