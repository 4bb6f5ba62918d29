import {useLingui} from '@lingui/react/macro'
import {View} from 'react-native'
import {Button, ButtonText} from '@/components/Button/Button'
import * as Dialog from '@/components/Dialog'
import {Star_Stroke2_Corner0_Rounded as Star} from '@/components/icons/Star'
import {LoadError} from '@/components/List/LoadError'
import {Empty} from '@/components/notes/Empty'
import {Loading} from '@/components/studio-kit/Loading'
import {Surface} from '@/components/studio-kit/Surface'
import {Text} from '@/components/Text/Text'
import {atoms as a} from '@/components/theme'
import {isolated} from '@/lib/strings/text'
import {useAnalytics} from '@/state/analytics/analytics'
import {useIAPConnection} from '@/state/money/store-purchases/hooks'
import {
  useCheckSubscriptionQuery,
  useSubscriptionTiersQuery,
} from '@/state/subscriptions/queries/creators'
import {useRestorePurchases} from '@/state/subscriptions/useRestorePurchases'
import {useCancelSubscribing, useSubscribing} from '@/state/subscriptions/useSubscribing'
import {TierCard} from './TierCard'

interface Props {
  control: Dialog.DialogControl
  creatorDid: string
  creatorName?: string
}

/** What a creator offers those who pay each month. */
export function SubscribeSheet({control, ...creator}: Props) {
  const {t} = useLingui()
  return (
    <Dialog.Outer control={control} testID="subscribeSheet">
      <Dialog.Handle />
      <Dialog.ScrollableInner label={t`Subscribe`}>
        <SheetContent {...creator} />
      </Dialog.ScrollableInner>
    </Dialog.Outer>
  )
}

function SheetContent({creatorDid, creatorName}: Omit<Props, 'control'>) {
  const {t} = useLingui()
  const {metric} = useAnalytics()
  const tiers = useSubscriptionTiersQuery(creatorDid)
  const check = useCheckSubscriptionQuery(creatorDid)
  const {isRestoring, restore} = useRestorePurchases({tellsSubscriptions: true})
  const {isBusy, subscribe} = useSubscribing(creatorDid, creatorName)
  const cancelling = useCancelSubscribing(creatorDid, creatorName)
  useIAPConnection()

  const {subscribed = false, tier: current = null, subscription} = check.data ?? {}
  // Who is already subscribed must not buy a second tier by mistake.
  const isUnsure = check.data === undefined || (subscribed && !current)
  const name = creatorName && isolated(creatorName)
  return (
    <View style={a.gap_lg}>
      <Text accessibilityRole="header" style={[a.text_2xl, a.font_bold, a.leading_snug]}>
        {name ? t`Subscribe to ${name}` : t`Subscribe`}
      </Text>
      {tiers.data && check.data !== undefined ? (
        tiers.data.length ? (
          tiers.data.map((tier, index) => (
            <TierCard
              key={tier.id}
              tier={tier}
              index={index}
              isCurrent={current?.id === tier.id}
              isOff={isBusy || isUnsure}
              onPress={() => subscribe(tier, index, current?.name)}
            />
          ))
        ) : (
          <Empty icon={Star} sentence={t`There is nothing to subscribe to here yet.`} />
        )
      ) : [tiers, check].some(({isError, isFetching}) => isError && !isFetching) ? (
        <LoadError
          variant="row"
          sentence={t`The subscriptions could not be loaded.`}
          onRetry={() => {
            for (const {isError, refetch} of [tiers, check]) if (isError) void refetch()
          }}
        />
      ) : (
        <Surface>
          <Loading rows={3} leading="face" subtitle />
        </Surface>
      )}
      <View style={a.gap_sm}>
        {subscription?.id && (
          <Button
            label={t`Cancel the subscription`}
            color="negative_subtle"
            size="large"
            disabled={cancelling.isBusy}
            onPress={() => cancelling.cancel(subscription.id)}
          >
            <ButtonText>{t`Cancel the subscription`}</ButtonText>
          </Button>
        )}
        <Button
          label={t`Restore purchases`}
          variant="ghost"
          color="secondary"
          size="large"
          disabled={isRestoring}
          onPress={() => {
            metric('subscriptions:restorePressed')
            restore()
          }}
        >
          <ButtonText>{isRestoring ? t`Looking for purchases` : t`Restore purchases`}</ButtonText>
        </Button>
      </View>
    </View>
  )
}
