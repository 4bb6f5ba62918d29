import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import * as Dialog from '@/components/Dialog'
import {EditSheet} from '@/components/edit-sheet/EditSheet'
import {ArrowRotateCounterClockwise_Stroke2_Corner0_Rounded as Back} from '@/components/icons/ArrowRotateCounterClockwise'
import {Warning_Stroke2_Corner0_Rounded as Warning} from '@/components/icons/Warning'
import {useNamed} from '@/components/kit/named'
import {TrackingRow} from '@/components/orders/TrackingRow'
import {RETURN_TONES, useReturnStatusLabels} from '@/components/orders/useReturnLabels'
import {Row} from '@/components/studio-kit/Row'
import {Status} from '@/components/studio-kit/Status'
import {Surface} from '@/components/studio-kit/Surface'
import {atoms as a} from '@/components/theme'
import {writePrice} from '@/lib/currency/currency'
import {type Dispute, isUnsettled} from '@/lib/orders/api/disputes'
import type {OrderReturn} from '@/lib/orders/api/returns'
import {isFileOrder} from '@/lib/orders/goods'
import {isPrepaid} from '@/lib/orders/paid'
import {canComplain, canReturn} from '@/lib/orders/rights'
import {statusesOf, TO_DO} from '@/lib/orders/statuses'
import type {CommerceOrder} from '@/lib/trade/api/types'
import {useTroubleOf} from '@/state/orders/useTroubleOf'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'
import {useNoticed} from '@/state/shell/noticed'
import {useStoreProfileQuery} from '@/state/shop/queries/store'
import {useResolutionLabels} from '../Dispute/labels'
import {ReturnRequestDialog} from './ReturnRequestDialog'
import {SentBackDialog} from './SentBackDialog'

interface Props {
  order: CommerceOrder
  isBuyer: boolean
}

/** Before an order is on its way, nothing can be wrong with it, unless nobody can call it off any more. */
const EARLY = ['draft', ...statusesOf(TO_DO), 'payment_failed']

export function Trouble(props: Props) {
  const {status} = props.order
  const isEarly = EARLY.includes(status) && !canComplain(props.order)
  return isEarly || status === 'cancelled' ? null : <Rows {...props} />
}

/** What went wrong, and the way to say so. */
function Rows({order, isBuyer}: Props) {
  const {t} = useLingui()
  const navigation = useNavigationDeduped()
  const named = useNamed()
  const returnLabels = useReturnStatusLabels()
  const asking = Dialog.useDialogControl()
  const sending = Dialog.useDialogControl()
  const nextOf = useReturnNext()
  const endings = useResolutionLabels()
  const {id: orderId, sellerDid = ''} = order
  const trouble = useTroubleOf(order, isBuyer)
  const {disputes, sentBack, arguing, isAllBack, employer} = trouble
  const {data: store, isPending: isStoreOpen} = useStoreProfileQuery(isBuyer ? sellerDid : '')
  const isKnown = trouble.isKnown && !isStoreOpen
  const canAsk = isBuyer && isKnown && !sentBack && canReturn(order, store?.returnPolicy)
  // After a settled one the order goes on, and something else can go wrong.
  const canSay = isBuyer && !!disputes && !arguing && canComplain(order)
  const isFile = isFileOrder(order)
  /** A dispute has brought all the money back: the return waits for nothing any more. */
  const isMoot = isAllBack && sentBack?.status !== 'refunded'
  const isToSend = isBuyer && !isFile && !isMoot && sentBack?.status === 'approved'
  /** What was promised in the end can still be to do, unless the money went back after all. */
  const toldOf = (one: Dispute) => {
    const hasNoEnd = isUnsettled(one) || (isAllBack && one.resolution === 'replacement')
    return (!hasNoEnd && endings[one.resolution ?? '']) || one.description
  }
  const standing = sentBack && (returnLabels[sentBack.status] ?? sentBack.status)
  const told = standing && named(t`Return`, standing)
  const line = useNoticed(told)
  if (!disputes?.length && !sentBack && !canAsk && !canSay) return null
  return (
    <View style={a.gap_2xl}>
      {sentBack && (
        <Surface footnote={isBuyer && !isMoot ? nextOf(sentBack, order, canSay) : undefined}>
          <Row
            testID="orderReturn"
            icon={Back}
            title={t`Return`}
            accessibilityLabel={told}
            trailing={<Status ref={line} label={standing!} tone={RETURN_TONES[sentBack.status]} />}
            chevron={!isBuyer || isToSend}
            onPress={
              isToSend
                ? sending.open
                : isBuyer
                  ? undefined
                  : () => navigation.navigate('ReturnsManagement', {sellerDid: employer})
            }
          />
          {sentBack.trackingNumber && <TrackingRow number={sentBack.trackingNumber} />}
        </Surface>
      )}
      {(canAsk || !!disputes?.length || canSay) && (
        <Surface>
          {canAsk && (
            <Row
              testID="askReturn"
              icon={Back}
              title={isFile ? t`Ask for your money back` : t`Send it back`}
              chevron
              onPress={asking.open}
            />
          )}
          {disputes?.map(one => (
            <Row
              key={one.id}
              testID="orderDispute"
              icon={Warning}
              title={t`Dispute`}
              subtitle={toldOf(one)}
              chevron
              onPress={() => navigation.navigate('Dispute', {orderId, disputeId: one.id})}
            />
          ))}
          {canSay && (
            <Row
              testID="askDispute"
              icon={Warning}
              title={t`Something is wrong`}
              chevron
              onPress={() => navigation.navigate('Dispute', {orderId})}
            />
          )}
        </Surface>
      )}
      <EditSheet fits control={asking} testID="returnDialog">
        <ReturnRequestDialog orderId={orderId} isFile={isFile} onDone={() => asking.close()} />
      </EditSheet>
      {sentBack && (
        <EditSheet fits control={sending} testID="sentBackDialog">
          <SentBackDialog returnId={sentBack.id} order={order} onDone={() => sending.close()} />
        </EditSheet>
      )}
    </View>
  )
}

/** What a return waits for, for the buyer. */
function useReturnNext() {
  const {t} = useLingui()
  return ({status, refundAmount}: OrderReturn, order: CommerceOrder, canSay: boolean) => {
    switch (status) {
      case 'pending':
        return isFileOrder(order)
          ? t`The shop answers first.`
          : t`The shop answers first. Keep it until then.`
      case 'approved':
        return isFileOrder(order)
          ? t`The shop now gives you the money back.`
          : t`Now send it to the shop.`
      case 'shipped_back':
      case 'received':
        return t`The money comes once the shop has looked at it.`
      case 'rejected':
        // A dispute has brought a part back all the same.
        if (order.status === 'partially_refunded') return undefined
        return canSay
          ? t`The shop did not take it back. Ask it why, or say below that something is wrong.`
          : t`The shop did not take it back. You can ask it why.`
      case 'refunded': {
        // What a card got back whole stands above, with the order, and so does a part.
        const isTold = order.status === 'refunded' && isPrepaid(order)
        if (!refundAmount || isTold || order.status === 'partially_refunded') return undefined
        const part = writePrice(refundAmount, order.currency)
        return order.paymentMethod === 'cod'
          ? t`The shop says that it gave you ${part} back.`
          : t`You got ${part} back.`
      }
    }
    return undefined
  }
}
