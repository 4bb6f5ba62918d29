import {useLingui} from '@lingui/react/macro'
import {Pressable, View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import * as Dialog from '@/components/Dialog'
import {EditSheet} from '@/components/edit-sheet/EditSheet'
import {useReading} from '@/components/kit/reading'
import {RADIUS} from '@/components/kit/tokens'
import {RefundPartForm} from '@/components/orders/RefundPartForm'
import {TrackingRow} from '@/components/orders/TrackingRow'
import {
  RETURN_TONES,
  useReturnReasonLabels,
  useReturnStatusLabels,
} from '@/components/orders/useReturnLabels'
import {Money} from '@/components/studio-kit/Money'
import {Status} from '@/components/studio-kit/Status'
import {Text} from '@/components/Text/Text'
import {atoms as a, useTheme} from '@/components/theme'
import {writePrice} from '@/lib/currency/currency'
import type {Dispute} from '@/lib/orders/api/disputes'
import type {OrderReturn} from '@/lib/orders/api/returns'
import {momentText} from '@/lib/orders/moment'
import {summarizeReturn} from '@/lib/orders/return-summary'
import {leftToRefund} from '@/lib/orders/trouble'
import {isolated} from '@/lib/strings/text'
import {useReturnActions} from '@/state/orders/useReturnActions'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'

/** The statuses in which the money can go back. */
const REFUNDED_FROM: OrderReturn['status'][] = ['approved', 'shipped_back', 'received']

interface Props {
  sentBack: OrderReturn
  /** Those of the shop, once they are read: they can have given a part back. */
  disputes: Dispute[] | undefined
}

/** One thing that a buyer wants to give back, with what the shop can answer. */
export function ReturnCard({sentBack, disputes}: Props) {
  const {t, i18n} = useLingui()
  const {atoms} = useTheme()
  const {row, textStart} = useReading()
  const navigation = useNavigationDeduped()
  const statusLabels = useReturnStatusLabels()
  const reasonLabels = useReturnReasonLabels()
  const {id, orderId, rmaNumber, status, reasonCategory, reason, createdAt} = sentBack
  const {trackingNumber} = sentBack
  const {
    title,
    buyerName,
    orderNumber,
    amount: whole,
    currency = '',
    isFullOrderAmount,
  } = summarizeReturn(sentBack)
  const amount = leftToRefund(sentBack, disputes)
  const isAll = isFullOrderAmount && amount === whole
  const category = reasonCategory && reasonLabels[reasonCategory]
  const label = statusLabels[status] ?? status
  const facts = [
    orderNumber && t`Order #${orderNumber}`,
    buyerName && isolated(buyerName),
    momentText(createdAt, i18n),
  ]
  const muted = [a.text_sm, a.leading_snug, textStart, atoms.text_contrast_medium]
  return (
    <View
      testID={`return-${id}`}
      style={[
        a.gap_md,
        a.p_md,
        a.curve_continuous,
        atoms.bg_contrast_25,
        {borderRadius: RADIUS.surface},
      ]}
    >
      <Pressable
        role="button"
        accessibilityHint={t`Opens the order`}
        onPress={() => navigation.navigate('OrderDetail', {orderId})}
        style={({pressed}) => [a.gap_xs, pressed && {opacity: 0.6}]}
      >
        <View style={[row, a.align_center, a.justify_between, a.gap_sm]}>
          <Text numberOfLines={1} style={[a.flex_shrink, a.text_sm, a.font_semi_bold, a.tabular]}>
            {rmaNumber}
          </Text>
          <Status label={label} tone={RETURN_TONES[status]} />
        </View>
        <View style={[row, a.align_start, a.justify_between, a.gap_md]}>
          <Text
            emoji
            numberOfLines={2}
            style={[a.flex_1, a.text_md, a.font_medium, a.leading_snug]}
          >
            {title}
          </Text>
          {amount !== undefined && <Money size="sm" amount={amount} currency={currency} />}
        </View>
        <Text numberOfLines={2} style={muted}>
          {facts.filter(Boolean).join(' · ')}
        </Text>
        {!!category && <Text style={[a.text_sm, a.font_medium, textStart]}>{category}</Text>}
        {!!reason && reason !== category && (
          <Text emoji numberOfLines={4} style={muted}>
            {reason}
          </Text>
        )}
      </Pressable>
      {trackingNumber && <TrackingRow number={trackingNumber} />}
      <Answers
        sentBack={sentBack}
        isLeftKnown={disputes !== undefined}
        amount={isAll ? undefined : amount}
        whole={isFullOrderAmount ? amount : undefined}
        label={amount === undefined || isAll ? undefined : writePrice(amount, currency)}
      />
    </View>
  )
}

interface AnswersProps extends Pick<Props, 'sentBack'> {
  isLeftKnown: boolean
  /** What was agreed on, or what is left; nothing where it is the whole order. */
  amount?: number
  /** All that is left of what was paid: where nothing was agreed on, the shop can give back a part of it. */
  whole?: number
  label?: string
}

function Answers({sentBack, isLeftKnown, amount, whole, label}: AnswersProps) {
  const {t} = useLingui()
  const {row} = useReading()
  const {isBusy, approve, reject, refund, giveBack} = useReturnActions(sentBack)
  const part = Dialog.useDialogControl()
  const {id, status, currency} = sentBack
  const common = {size: 'small', disabled: isBusy, accessibilityHint: t`Asks first`} as const
  if (status === 'pending') {
    return (
      <View style={[row, a.gap_sm]}>
        <Button
          {...common}
          testID="approveReturn"
          label={t`Approve`}
          color="primary"
          style={a.flex_1}
          onPress={approve}
        >
          <ButtonText>{t`Approve`}</ButtonText>
        </Button>
        <Button
          {...common}
          testID="rejectReturn"
          label={t`Decline`}
          color="secondary"
          style={a.flex_1}
          onPress={reject}
        >
          <ButtonText>{t`Decline`}</ButtonText>
        </Button>
      </View>
    )
  }
  if (!REFUNDED_FROM.includes(status) || amount === 0) return null
  const words = label ? t`Refund ${label}` : t`Refund`
  const disabled = isBusy || !isLeftKnown
  return (
    <View style={[row, a.gap_sm]}>
      <Button
        {...common}
        disabled={disabled}
        testID="refundReturn"
        label={words}
        color="primary"
        style={a.flex_1}
        aria-busy={isBusy}
        onPress={() => refund(amount, label)}
      >
        <ButtonText>{words}</ButtonText>
      </Button>
      {!!whole && (
        <>
          <Button
            {...common}
            disabled={disabled}
            testID="refundPart"
            label={t`Give back a part`}
            color="secondary"
            style={a.flex_1}
            onPress={part.open}
          >
            <ButtonText>{t`Give back a part`}</ButtonText>
          </Button>
          <EditSheet fits control={part}>
            <RefundPartForm
              name={id}
              left={whole}
              currency={currency}
              failed={t`The refund did not work.`}
              onSend={giveBack}
            />
          </EditSheet>
        </>
      )}
    </View>
  )
}
