import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {attempt} from '@/base/attempt'
import {useIsHere} from '@/base/useIsHere'
import {useOnce} from '@/base/useOnce'
import {Button, ButtonText} from '@/components/Button/Button'
import {useRow} from '@/components/kit/row'
import {OrderCard} from '@/components/orders/OrderCard'
import {useOrderFacts} from '@/components/orders/useOrderFacts'
import * as Toast from '@/components/Toast'
import {atoms as a} from '@/components/theme'
import {textOf} from '@/lib/errors/texts'
import type {CommerceOrder} from '@/lib/trade/api/types'
import {
  useSureCompleteDraftOrderMutation,
  useSureDeleteDraftOrderMutation,
} from '@/state/orders/queries/draft-orders'
import {useHaptics} from '@/state/preferences/useHaptics'
import {askFirst} from '@/state/shell/ask-first'
import {useIsInSight} from '@/state/shell/in-sight'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'

export function DraftCard({draft}: {draft: CommerceOrder}) {
  const {t} = useLingui()
  const row = useRow()
  const navigation = useNavigationDeduped()
  const factsOf = useOrderFacts()
  const {isBusy, handleComplete, handleDelete} = useActions(draft)
  const {id, orderNumber = id, buyerDisplayName, buyerHandle} = draft
  const common = {size: 'small', disabled: isBusy, style: a.flex_1} as const
  return (
    <OrderCard
      testID={`draft-${id}`}
      order={draft}
      buyerName={buyerDisplayName || buyerHandle || t`Customer`}
      status={{label: t`Draft`}}
      facts={factsOf(draft, {isDraft: true})}
      accessibilityLabel={t`Draft #${orderNumber}`}
      accessibilityHint={t`Opens the order`}
      onPress={() => navigation.navigate('OrderDetail', {orderId: id})}
    >
      <View style={[row, a.gap_sm, a.px_md, a.pb_md]}>
        <Button
          {...common}
          testID="completeDraft"
          label={t`Make #${orderNumber} an order`}
          accessibilityHint={t`Asks first`}
          color="success"
          onPress={handleComplete}
        >
          <ButtonText>{t`Make it an order`}</ButtonText>
        </Button>
        <Button
          {...common}
          testID="deleteDraft"
          label={t`Delete draft #${orderNumber}`}
          accessibilityHint={t`Asks first`}
          color="negative_subtle"
          onPress={handleDelete}
        >
          <ButtonText>{t`Delete`}</ButtonText>
        </Button>
      </View>
    </OrderCard>
  )
}

function useActions({id, orderNumber = id}: CommerceOrder) {
  const {t} = useLingui()
  const playHaptic = useHaptics()
  const navigation = useNavigationDeduped()
  const isHere = useIsHere(useIsInSight())
  const {once} = useOnce()
  const completing = useSureCompleteDraftOrderMutation()
  const deleting = useSureDeleteDraftOrderMutation()

  const handleComplete = () =>
    once(async () => {
      playHaptic('Light')
      const isSure = await askFirst({
        title: t`Make it an order?`,
        message: t`Draft #${orderNumber} then counts as confirmed, and takes its pieces out of your stock.`,
        no: t`Not yet`,
        yes: t`Make it an order`,
      })
      if (!isSure) return
      await attempt(
        async () => {
          const orderId = (await completing.mutateAsync(id))?.id
          Toast.show(t`It is an order now`, {type: 'success'})
          if (orderId && isHere()) navigation.navigate('OrderDetail', {orderId})
        },
        error => Toast.showError(error, textOf(error, t`The draft could not be made an order.`)),
      )
    })

  const handleDelete = () =>
    once(async () => {
      playHaptic('Light')
      const isSure = await askFirst({
        title: t`Delete draft #${orderNumber}?`,
        no: t`Keep it`,
        yes: t`Delete`,
        isDestructive: true,
      })
      if (!isSure) return
      playHaptic('Medium')
      try {
        await deleting.mutateAsync(id)
        Toast.show(t`The draft is deleted`, {type: 'success'})
      } catch (error) {
        Toast.showError(error, textOf(error, t`The draft could not be deleted.`))
      }
    })
  return {isBusy: completing.isPending || deleting.isPending, handleComplete, handleDelete}
}
