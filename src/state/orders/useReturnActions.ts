import {useLingui} from '@lingui/react/macro'
import {useQueryClient} from '@tanstack/react-query'
import {useOnce} from '@/base/useOnce'
import {textOf} from '@/lib/errors/texts'
import {getReturn, type OrderReturn} from '@/lib/orders/api/returns'
import {isByHand} from '@/lib/orders/return-summary'
import {
  useApproveReturnMutation,
  useRefundReturnMutation,
  useRejectReturnMutation,
} from '@/state/orders/queries/returns'
import {useHaptics} from '@/state/preferences/useHaptics'
import {askFirst} from '@/state/shell/ask-first'
import * as Toast from '@/state/shell/toasts'
import {refresh} from '@/state/trade/queries/hooks'
import {COMMERCE_QUERY_KEYS as KEYS} from '@/state/trade/queries/keys'
import {useSureChange} from '@/state/trade/queries/sure'

/** What the shop answers to a return. Each asks first, and one runs at a time. */
export function useReturnActions(sentBack: OrderReturn) {
  const {t} = useLingui()
  const playHaptic = useHaptics()
  const queryClient = useQueryClient()
  const {isBusy, once} = useOnce()
  const approving = useApproveReturnMutation()
  const rejecting = useRejectReturnMutation()
  const refunding = useRefundReturnMutation()
  const makeSure = useSureChange([KEYS.returns])
  const {id, orderId, rmaNumber = ''} = sentBack
  const isNow = async (status: OrderReturn['status']) => (await getReturn(id)).status === status

  /** Tells whether it was done. */
  const run = async (
    question: Parameters<typeof askFirst>[0],
    change: () => Promise<unknown>,
    [done, failed]: [string, string],
  ) => {
    playHaptic('Light')
    if (!(await askFirst(question))) return false
    try {
      await change()
      playHaptic('Medium')
      Toast.show(done, {type: 'success'})
      // Until the list was read anew, it would offer what is done already.
      await queryClient.refetchQueries(
        {queryKey: [KEYS.returns], type: 'active'},
        {cancelRefetch: false},
      )
      return true
    } catch (error) {
      Toast.showError(error, textOf(error, failed))
      // A refusal can mean that somebody else has answered it.
      void refresh(queryClient, [KEYS.returns])
      return false
    }
  }
  const act = (...what: Parameters<typeof run>) => once(() => run(...what))

  const approve = () =>
    act(
      {
        title: t`Approve this return?`,
        message: t`The buyer is told, and sends ${rmaNumber} back unless it is a file.`,
        no: t`Cancel`,
        yes: t`Approve`,
      },
      () =>
        makeSure(
          () => approving.mutateAsync({id}),
          () => isNow('approved'),
        ),
      [t`The return is approved`, t`The return could not be approved.`],
    )

  const reject = () =>
    act(
      {
        title: t`Decline this return?`,
        message: t`The buyer keeps what ${rmaNumber} is about, and you keep the money.`,
        no: t`Cancel`,
        yes: t`Decline`,
        isDestructive: true,
      },
      () =>
        makeSure(
          () => rejecting.mutateAsync({id, sellerNotes: 'Return rejected'}),
          () => isNow('rejected'),
        ),
      [t`The return is declined`, t`The return could not be declined.`],
    )

  const messageOf = (label?: string) => {
    if (isByHand(sentBack)) {
      return label
        ? t`Return ${rmaNumber} was paid in cash: give the buyer ${label} yourself. This notes that you have.`
        : t`Return ${rmaNumber} was paid in cash: give the buyer the money yourself. This notes that you have.`
    }
    return label
      ? t`${label} goes back to the buyer’s card for ${rmaNumber}.`
      : t`What was paid goes back to the buyer’s card for ${rmaNumber}.`
  }

  /** Without an amount the whole order is refunded. */
  const giveBack = (refundAmount?: number, label?: string) =>
    run(
      {
        title: label ? t`Refund ${label}?` : t`Refund this return?`,
        message: messageOf(label),
        no: t`Cancel`,
        yes: t`Refund`,
        isDestructive: true,
      },
      () => refunding.mutateAsync({id, orderId, ...(refundAmount !== undefined && {refundAmount})}),
      [
        isByHand(sentBack) ? t`The refund is noted` : t`The refund is on its way`,
        t`The refund did not work.`,
      ],
    )

  const refund = (refundAmount?: number, label?: string) =>
    once(() => giveBack(refundAmount, label))

  return {isBusy, approve, reject, refund, giveBack}
}
