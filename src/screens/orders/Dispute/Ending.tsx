import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {useOnce} from '@/base/useOnce'
import {Button, ButtonText} from '@/components/Button/Button'
import * as Dialog from '@/components/Dialog'
import {EditSheet} from '@/components/edit-sheet/EditSheet'
import {LoadError} from '@/components/List/LoadError'
import {RefundPartForm} from '@/components/orders/RefundPartForm'
import {Text} from '@/components/Text/Text'
import * as Toast from '@/components/Toast'
import {atoms as a, useTheme} from '@/components/theme'
import {writePrice} from '@/lib/currency/currency'
import {textOf} from '@/lib/errors/texts'
import type {Dispute, DisputeOutcome} from '@/lib/orders/api/disputes'
import {isBookingOrder} from '@/lib/orders/goods'
import type {CommerceOrder} from '@/lib/trade/api/types'
import {useComplaint} from '@/state/orders/complaint'
import {useSureResolveDisputeMutation} from '@/state/orders/queries/disputes'
import {useTroubleOf} from '@/state/orders/useTroubleOf'
import {useHaptics} from '@/state/preferences/useHaptics'
import {askFirst} from '@/state/shell/ask-first'

interface Props {
  dispute: Dispute
  order: CommerceOrder
  isBuyer: boolean
}

/** Each side can give in. Nobody decides their own case. */
export function Ending({dispute, order, isBuyer}: Props) {
  const {t} = useLingui()
  const {atoms} = useTheme()
  const playHaptic = useHaptics()
  const {mutateAsync, isPending} = useSureResolveDisputeMutation()
  const {once} = useOnce()
  const part = Dialog.useDialogControl()
  const {left, isAllBack, isKnown, isPending: isLeftLate, retry} = useTroubleOf(order, isBuyer)
  const total = writePrice(left, order.currency)
  const byHand = useByHand(order)
  // With cash on delivery a parcel can get lost before anybody has paid.
  const isPaid = !!order.paidAt
  // A return can have brought a part back already.
  const isSumKnown = isKnown || !isPaid
  const refundWords = isKnown ? t`Refund ${total}` : t`Refund`
  const refundLabel = isPaid ? refundWords : t`Cancel the order`
  const {isBegun} = useComplaint(dispute.id)
  /** Once it is settled there is no field any more: what stands in it would never be read. */
  const unlessWriting = (settle: () => void) => () => {
    if (isBegun) Toast.show(t`Send your answer first, or delete it.`, {type: 'warning'})
    else settle()
  }

  const resolve = async (outcome: DisputeOutcome, amount?: number) => {
    playHaptic('Medium')
    await mutateAsync({disputeId: dispute.id, outcome, amount})
    const isOwed = outcome === 'replacement'
    const done = isOwed ? t`Settled. Now send the new one.` : t`The dispute is settled`
    Toast.show(done, {type: 'success'})
  }
  const ask = (outcome: DisputeOutcome, title: string, message: string, yes: string) =>
    once(async () => {
      const isDestructive = outcome === 'full_refund'
      if (!(await askFirst({title, message, no: t`Not yet`, yes, isDestructive}))) return
      await resolve(outcome).catch(error =>
        Toast.showError(error, textOf(error, t`The dispute could not be settled.`)),
      )
    })

  const disabled = isPending || isLeftLate
  const common = {size: 'large', disabled, accessibilityHint: t`Asks first`} as const
  const money = {...common, disabled: disabled || !isSumKnown}
  if (isBuyer) {
    return (
      <Button
        {...common}
        testID="withdrawDispute"
        label={t`It is settled`}
        color="secondary"
        onPress={unlessWriting(() =>
          ask(
            'withdrawn',
            t`Withdraw this dispute?`,
            t`The order then goes on as if nothing had been wrong.`,
            t`Withdraw`,
          ),
        )}
      >
        <ButtonText>{t`It is settled`}</ButtonText>
      </Button>
    )
  }
  if (isAllBack) {
    return (
      <Text style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium]}>
        {t`All the money counts as given back. The buyer can end this, or we decide.`}
      </Text>
    )
  }
  return (
    <View style={a.gap_sm}>
      <Text accessibilityRole="header" style={[a.text_lg, a.font_semi_bold]}>
        {t`Settle it`}
      </Text>
      <Text style={[a.text_sm, a.leading_snug, atoms.text_contrast_medium]}>
        {t`What you offer applies at once. Without an offer, we decide.`}
      </Text>
      {!isBookingOrder(order) && (
        <Button
          {...common}
          testID="grantReplacement"
          label={t`Send another one`}
          color="secondary"
          onPress={unlessWriting(() =>
            ask(
              'replacement',
              t`Send another one?`,
              isPaid
                ? t`You keep the money, and send the buyer a new one.`
                : t`You send the buyer a new one.`,
              t`Send another one`,
            ),
          )}
        >
          <ButtonText>{t`Send another one`}</ButtonText>
        </Button>
      )}
      {isPaid && retry && (
        <LoadError
          variant="row"
          sentence={t`What has been given back already could not be loaded.`}
          onRetry={retry}
          style={a.px_0}
        />
      )}
      {isPaid && (
        <Button
          {...money}
          testID="grantPart"
          label={t`Give back a part`}
          accessibilityHint=""
          color="secondary"
          onPress={unlessWriting(part.open)}
        >
          <ButtonText>{t`Give back a part`}</ButtonText>
        </Button>
      )}
      <Button
        {...money}
        testID="grantRefund"
        label={refundLabel}
        color="negative_subtle"
        onPress={unlessWriting(() =>
          isPaid
            ? ask(
                'full_refund',
                t`Refund ${total}?`,
                byHand(total) ?? t`The buyer gets back all that was paid.`,
                t`Refund`,
              )
            : ask(
                'full_refund',
                t`Cancel this order?`,
                t`The buyer has not paid, and will owe you nothing.`,
                t`Cancel the order`,
              ),
        )}
      >
        <ButtonText>{refundLabel}</ButtonText>
      </Button>
      <EditSheet fits control={part}>
        <Part order={order} left={left} onGrant={amount => resolve('partial_refund', amount)} />
      </EditSheet>
    </View>
  )
}

/** Cash never came through here, so the seller gives it back. */
function useByHand({paymentMethod}: Pick<CommerceOrder, 'paymentMethod'>) {
  const {t} = useLingui()
  return (amount: string) =>
    paymentMethod === 'cod' ? t`It was paid in cash: give the buyer ${amount} yourself.` : undefined
}

interface PartProps {
  order: CommerceOrder
  left: number
  onGrant: (amount: number) => Promise<unknown>
}

function Part({order: {id, currency, paymentMethod}, left, onGrant}: PartProps) {
  const {t} = useLingui()
  const byHand = useByHand({paymentMethod})
  const grant = async (amount: number, shown: string) => {
    const isSure = await askFirst({
      title: t`Refund ${shown}?`,
      message: byHand(shown) ?? t`The buyer gets this part back, and keeps the thing.`,
      no: t`Not yet`,
      yes: t`Refund`,
      isDestructive: true,
    })
    return isSure && onGrant(amount)
  }
  return (
    <RefundPartForm
      name={id}
      left={left}
      currency={currency}
      failed={t`The dispute could not be settled.`}
      onSend={grant}
    />
  )
}
