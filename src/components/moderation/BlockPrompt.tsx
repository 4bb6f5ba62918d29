import {useLingui} from '@lingui/react/macro'
import type {AnyProfileView} from '@/atproto/lexicon/actor'
import type {DialogControl} from '@/components/Dialog'
import {AtRest} from '@/components/layer/Layer'
import * as Prompt from '@/components/Prompt'
import {useInTime} from '@/lib/async/slow-values'
import {groupMyBookings} from '@/lib/bookings/bookings'
import {useMyBookingsQuery} from '@/state/bookings/queries/buyer'
import {useMuteAndBlock} from '@/state/moderation/useMuteAndBlock'
import {useAllSellerBookings} from '@/state/orders/queries/sales/lists'
import {useCheckSubscriptionQuery} from '@/state/subscriptions/queries/creators'
import {isUnread} from '@/state/trade/queries/hooks'

/** Most answers come while the question opens. */
const PATIENCE_MS = 500

interface Props {
  control: DialogControl
  profile: AnyProfileView
  /** What a failure is logged as. */
  logOf?: Parameters<typeof useMuteAndBlock>[1]
}

/** What is asked before an account is blocked, or no longer is. */
export function BlockPrompt({control, profile, logOf}: Props) {
  const {t} = useLingui()
  const {isBlocked, toggleBlock} = useMuteAndBlock(profile, logOf)
  if (isBlocked) {
    return (
      <Prompt.Basic
        control={control}
        title={t`Unblock this account?`}
        description={
          profile.viewer?.blockedBy
            ? t`They have blocked you, too, so you still won’t see each other’s posts.`
            : t`You will see each other’s posts again, and can write to each other.`
        }
        confirmButtonCta={t`Unblock`}
        onConfirm={() => void toggleBlock()}
      />
    )
  }
  return (
    <Prompt.Outer control={control} testID="confirmModal">
      <Question did={profile.did} onBlock={() => void toggleBlock()} />
    </Prompt.Outer>
  )
}

/** No block ends what people pay or have booked: they hear of it before. */
export function useGoesOn(did: string) {
  const {t} = useLingui()
  const paid = useCheckSubscriptionQuery(did)
  const sold = useAllSellerBookings('confirmed,in_progress')
  const booked = useMyBookingsQuery()
  const isLate = useInTime(![paid, sold, booked].some(isUnread), PATIENCE_MS) === false
  const {upcoming} = groupMyBookings(booked.data ?? [])
  const isBooked =
    upcoming.some(({sellerDid}) => sellerDid === did) ||
    // Few sellers close what is over.
    groupMyBookings(sold.data ?? []).upcoming.some(({customerDid}) => customerDid === did)
  const known = [
    paid.data?.subscribed &&
      t`You go on paying them each month, until you cancel that under “Your subscriptions”.`,
    isBooked && t`What is booked between you stands until one of you cancels it.`,
  ].filter(Boolean)
  // It is true of everybody, and stays: nothing moves under a finger.
  return known.length || !isLate
    ? known
    : [
        t`What you have booked with each other, or pay them each month, goes on until it is cancelled.`,
      ]
}

function Question({did, onBlock}: {did: string; onBlock: () => void}) {
  const {t} = useLingui()
  const stands = useGoesOn(did)
  const says = t`You will no longer see each other’s posts, nor be able to write to each other.`
  return (
    <>
      <Prompt.Content>
        <Prompt.TitleText>{t`Block this account?`}</Prompt.TitleText>
        <Prompt.DescriptionText>{[says, ...stands].join('\n\n')}</Prompt.DescriptionText>
      </Prompt.Content>
      <AtRest of={stands}>
        <Prompt.Actions>
          <Prompt.Action testID="confirmBtn" cta={t`Block`} color="negative" onPress={onBlock} />
          <Prompt.Cancel />
        </Prompt.Actions>
      </AtRest>
    </>
  )
}
