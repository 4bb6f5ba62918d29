import {useLingui} from '@lingui/react/macro'
import {Suspense, useState} from 'react'
import type {AnyProfileView} from '@/atproto/lexicon/actor'
import {Button, ButtonIcon} from '@/components/Button/Button'
import {useDialogControl} from '@/components/Dialog'
import {
  Star_Stroke2_Corner0_Rounded as Star,
  Star_Filled_Corner0_Rounded as StarOn,
} from '@/components/icons/Star'
import {late} from '@/components/late'
import {createSanitizedDisplayName} from '@/lib/strings/display-names'
import {isolated} from '@/lib/strings/text'
import {
  NO_SUBSCRIPTION,
  NO_TIERS,
  useCheckSubscriptionQuery,
  useSubscriptionTiersQuery,
} from '@/state/subscriptions/queries/creators'

const SubscribeSheet = late(() => import('./SubscribeSheet'), 'SubscribeSheet')

/** The star beside a creator whom one can pay each month. */
export function SupportButton({profile}: {profile: AnyProfileView}) {
  const {t} = useLingui()
  const {did} = profile
  const {data: tiers} = useSubscriptionTiersQuery(did, NO_TIERS)
  const {data: check} = useCheckSubscriptionQuery(did, NO_SUBSCRIPTION)
  const control = useDialogControl({loadsLater: true})
  const [wasOpened, setOpened] = useState(false)
  // Who still pays finds the way to cancel here, whatever is offered by now.
  if (!tiers?.length && !check?.subscribed) return null
  const displayName = createSanitizedDisplayName(profile, true)
  const name = isolated(displayName)
  return (
    <>
      <Button
        testID="supportBtn"
        label={check?.subscribed ? t`Your subscription to ${name}` : t`Subscribe to ${name}`}
        size="small"
        color="secondary"
        shape="round"
        onPress={() => {
          setOpened(true)
          control.open()
        }}
      >
        <ButtonIcon icon={check?.subscribed ? StarOn : Star} />
      </Button>
      {wasOpened && (
        <Suspense>
          <SubscribeSheet control={control} creatorDid={did} creatorName={displayName} />
        </Suspense>
      )}
    </>
  )
}
