import {useLingui} from '@lingui/react/macro'
import {ShoppingBag_Stroke2_Corner0_Rounded as Bag} from '@/components/icons/ShoppingBag'
import {Row} from '@/components/studio-kit/Row'
import {Surface} from '@/components/studio-kit/Surface'

/** Stands for an order that is paid, as long as the shop has not heard of the money. */
export function ComingOrder() {
  const {t} = useLingui()
  return (
    <Surface>
      <Row
        testID="comingOrder"
        icon={Bag}
        title={t`Your payment has arrived`}
        titleLines={2}
        subtitle={t`The order appears here in a moment.`}
        subtitleLines="all"
      />
    </Surface>
  )
}
