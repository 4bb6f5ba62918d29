import {useLingui} from '@lingui/react/macro'
import {Pizza_Stroke2_Corner0_Rounded as Pizza} from '@/components/icons/Pizza'
import {Row} from '@/components/studio-kit/Row'
import {Surface} from '@/components/studio-kit/Surface'
import {useFoodSettingsQuery} from '@/state/food/queries/settings'

/** A kitchen has hours of its own: days off close the tables, and orders go on coming. */
export function KitchenGoesOn({onPress}: {onPress: () => void}) {
  const {t} = useLingui()
  const {data: kitchen} = useFoodSettingsQuery()
  if (!kitchen?.exists || !kitchen.accepting_orders) return null
  return (
    <Surface>
      <Row
        testID="kitchenGoesOn"
        icon={Pizza}
        title={t`Your kitchen still takes orders.`}
        titleLines={2}
        subtitle={t`You can stop that under Kitchen.`}
        subtitleLines={2}
        chevron
        onPress={onPress}
      />
    </Surface>
  )
}
