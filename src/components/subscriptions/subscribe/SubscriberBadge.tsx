import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {atoms as a} from '@/components/theme'
import {NO_SUBSCRIPTION, useCheckSubscriptionQuery} from '@/state/subscriptions/queries/creators'
import {badgeColors, badgeIcon} from './looks'

interface Props {
  creatorDid: string
  size?: 'small' | 'large'
}

/** Marks a creator whom the viewer pays each month, by the tier. */
export function SubscriberBadge({creatorDid, size = 'small'}: Props) {
  const {t} = useLingui()
  const {data: check} = useCheckSubscriptionQuery(creatorDid, NO_SUBSCRIPTION)
  if (!check?.subscribed || !check.tier) return null
  const {name, badgeColor} = check.tier
  const {ink, ground, edge} = badgeColors(badgeColor)
  const Icon = badgeIcon(name)
  const isSmall = size === 'small'
  const frame = isSmall ? 18 : 22
  return (
    <View
      accessible
      role="img"
      accessibilityLabel={t`You subscribe: ${name}`}
      testID="subscriberBadge"
      style={[
        a.align_center,
        a.justify_center,
        a.rounded_full,
        {width: frame, height: frame, backgroundColor: ground, borderColor: edge, borderWidth: 1},
      ]}
    >
      <Icon size={isSmall ? 10 : 12} fill={ink} />
    </View>
  )
}
