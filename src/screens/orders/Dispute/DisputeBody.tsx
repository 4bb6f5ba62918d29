import {useLingui} from '@lingui/react/macro'
import type {Ref} from 'react'
import {type HostInstance, View} from 'react-native'
import {useNamed} from '@/components/kit/named'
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
import {enforceLen, isolated} from '@/lib/strings/text'
import type {CommerceOrder} from '@/lib/trade/api/types'
import {useOrderRights} from '@/state/orders/useOrderRights'
import {useSession} from '@/state/session'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {useNoticed} from '@/state/shell/noticed'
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

/** Whoever has scrolled on gets no more of a long word: the rest stands on the page. */
const MOST_TOLD = 160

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
  const named = useNamed()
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
  const nameOf = ({by}: DisputeMessage) => (by === dispute.buyerDid ? buyer : shop)
  const shown = statusLabels[status as DisputeStatus] ?? status
  const last = messages.at(-1)
  const isTheirs = !!last && (last.by === dispute.buyerDid) !== isBuyer
  // The shop's first answer tells by itself that there is one.
  const standing = useNoticed(status !== 'seller_responded' && shown)
  const news = useNoticed(
    isTheirs &&
      named(
        isolated(nameOf(last)),
        enforceLen(last.text.trim(), MOST_TOLD, true) || t`Photo of the dispute`,
      ),
  )
  return (
    <View style={a.gap_2xl}>
      <View style={a.gap_xs}>
        <Text
          testID="disputeStatus"
          accessibilityRole="header"
          ref={standing}
          style={[a.text_2xl, a.font_bold, {color: statusInk(theme, color)}]}
        >
          {shown}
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
              ref={message === last ? news : undefined}
              message={message}
              name={nameOf(message)}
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

interface MessageProps {
  ref?: Ref<HostInstance>
  message: DisputeMessage
  name: string
}

function Message({ref, message, name}: MessageProps) {
  const {t, i18n} = useLingui()
  const {atoms} = useTheme()
  const {inLine, textStart} = useReading()
  const did = useSession().currentAccount?.did
  const {by, text, images = [], createdAt} = message
  const head = inLine(by === did ? t`You` : name, momentText(createdAt, i18n))
  return (
    <View ref={ref} style={a.gap_xs}>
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
