import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {useReading} from '@/components/kit/reading'
import {useBuyerName} from '@/components/orders/useBuyerName'
import {QuotePhotoStrip} from '@/components/quotes/QuotePhotoStrip'
import {Row} from '@/components/studio-kit/Row'
import {Surface} from '@/components/studio-kit/Surface'
import {Text} from '@/components/Text/Text'
import {atoms as a, statusInk, useTheme} from '@/components/theme'
import {writePrice} from '@/lib/currency/currency'
import {
  complainantOf,
  type Dispute,
  type DisputeMessage,
  isUnsettled,
} from '@/lib/orders/api/disputes'
import {shopOf} from '@/lib/orders/buyer'
import {momentText} from '@/lib/orders/moment'
import type {CommerceOrder} from '@/lib/trade/api/types'
import {useOrderRights} from '@/state/orders/useOrderRights'
import {useSession} from '@/state/session'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {Answer} from './Answer'
import {Ending} from './Ending'
import {
  type DisputeStatus,
  REASONS,
  STATUS_COLORS,
  useReasonLabels,
  useResolutionLabels,
  useStatusLabels,
} from './labels'
import {InfoRow, Section} from './Section'

interface Props {
  dispute: Dispute
  order: CommerceOrder
  isBuyer: boolean
}

/** What is said on both sides, and how it can end. */
export function DisputeBody({dispute, order, isBuyer}: Props) {
  const {t} = useLingui()
  const theme = useTheme()
  const navigation = useNavigationDeduped()
  const statusLabels = useStatusLabels()
  const reasonLabels = useReasonLabels()
  const resolutionLabels = useResolutionLabels()
  const buyerNameOf = useBuyerName()
  const {canManage} = useOrderRights(order)
  const {status, reason, resolution, description, refundAmount, messages = []} = dispute
  const known = REASONS.find(({key}) => key === reason)
  const color = Object.hasOwn(STATUS_COLORS, status)
    ? STATUS_COLORS[status as DisputeStatus]
    : STATUS_COLORS.closed
  const orderNumber = order.orderNumber ?? order.id
  const {productTitle, serviceTitle, total, currency} = order
  const buyer = complainantOf(dispute) || buyerNameOf(order)
  const shop = shopOf(order) ?? t`The shop`
  return (
    <View style={a.gap_2xl}>
      <View style={a.gap_xs}>
        <Text
          testID="disputeStatus"
          accessibilityRole="header"
          accessibilityLiveRegion="polite"
          style={[a.text_2xl, a.font_bold, {color: statusInk(theme, color)}]}
        >
          {statusLabels[status as DisputeStatus] ?? status}
        </Text>
        {!!description && (
          <Text emoji style={[a.text_md, a.leading_snug]}>
            {description}
          </Text>
        )}
      </View>
      <Section title={t`What it is about`}>
        {!!reason && (
          <InfoRow
            label={t`Reason`}
            value={known ? `${known.emoji} ${reasonLabels[known.key]}` : reason}
          />
        )}
        <InfoRow label={t`Buyer`} value={isBuyer ? t`You` : buyer} />
        <InfoRow label={order.paidAt ? t`Paid` : t`To pay`} value={writePrice(total, currency)} />
        {!!resolution && (
          <InfoRow label={t`How it ended`} value={resolutionLabels[resolution] ?? resolution} />
        )}
        {!!refundAmount && (
          <InfoRow label={t`Refunded`} value={writePrice(refundAmount, currency)} />
        )}
      </Section>
      <Surface>
        <Row
          testID="disputeOrder"
          title={serviceTitle || productTitle}
          titleLines={2}
          subtitle={t`Order #${orderNumber}`}
          chevron
          onPress={() => navigation.navigate('OrderDetail', {orderId: order.id})}
        />
      </Surface>
      {messages.length > 0 && (
        <View style={a.gap_lg}>
          {messages.map(message => (
            <Message
              key={message.id}
              message={message}
              name={message.by === dispute.buyerDid ? buyer : shop}
            />
          ))}
        </View>
      )}
      {isUnsettled(dispute) && (isBuyer || canManage) && (
        <>
          <Answer dispute={dispute} isBuyer={isBuyer} />
          <Ending dispute={dispute} order={order} isBuyer={isBuyer} />
        </>
      )}
    </View>
  )
}

function Message({message, name}: {message: DisputeMessage; name: string}) {
  const {t, i18n} = useLingui()
  const {atoms} = useTheme()
  const {inLine, textStart} = useReading()
  const did = useSession().currentAccount?.did
  const {by, text, images = [], createdAt} = message
  const head = inLine(by === did ? t`You` : name, momentText(createdAt, i18n))
  return (
    <View style={a.gap_xs}>
      <Text style={[a.text_sm, a.font_semi_bold, textStart, atoms.text_contrast_medium]}>
        {head}
      </Text>
      {!!text && (
        <Text emoji selectable style={[a.text_md, a.leading_snug]}>
          {text}
        </Text>
      )}
      <QuotePhotoStrip photos={images} size={76} photoLabel={t`Photo of the dispute`} />
    </View>
  )
}
