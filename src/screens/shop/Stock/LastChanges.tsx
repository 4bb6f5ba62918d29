import {useLingui} from '@lingui/react/macro'
import {Row} from '@/components/studio-kit/Row'
import {Surface} from '@/components/studio-kit/Surface'
import {DATE_PARTS} from '@/lib/strings/dates'
import {useInventoryAdjustmentsQuery} from '@/state/shop/queries/inventory'

const MOST_SHOWN = 10
/** What the backend writes itself where somebody has set the stock. */
const COUNTED = 'Counted'

/** Why there are more or fewer of a thing, as whoever changed it has written. */
export function LastChanges({productId}: {productId: string}) {
  const {t, i18n} = useLingui()
  const {data = []} = useInventoryAdjustmentsQuery({productId})
  const told = data
    .filter(({reason}) => reason?.trim())
    .toSorted((a, b) => b.createdAt.localeCompare(a.createdAt))
    .slice(0, MOST_SHOWN)
  if (!told.length) return null
  return (
    <Surface title={t`What has changed`}>
      {told.map(({id, quantityDelta, reason, createdAt}) => (
        <Row
          key={id}
          title={
            reason === COUNTED
              ? t({message: 'Counted', context: 'Why a stock has changed'})
              : reason
          }
          titleLines={3}
          subtitle={i18n.date(createdAt, DATE_PARTS)}
          value={i18n.number(quantityDelta, {signDisplay: 'exceptZero'})}
        />
      ))}
    </Surface>
  )
}
