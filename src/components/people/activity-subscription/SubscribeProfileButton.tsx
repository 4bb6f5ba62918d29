/*
 * Draws a round bell button that opens the dialog for choosing notifications about one account. A
 * tooltip points at the bell when the account has just been followed and the stored nudged flag is
 * still off. Closing the tooltip or pressing the bell sets that flag, so the hint does not come
 * back. The button and the dialog share one dialog control, made here.
 */
import {useLingui} from '@lingui/react/macro'
import type {ProfileViewDetailed} from '@/atproto/lexicon/actor'
import type {ModerationOpts} from '@/atproto/moderation/types'
import {Button, ButtonIcon} from '@/components/Button/Button'
import {useDialogControl} from '@/components/Dialog'
import {Bell2_Filled_Corner0_Rounded as BellOn} from '@/components/icons/Bell2'
import {BellPlus_Stroke2_Corner0_Rounded as BellPlus} from '@/components/icons/BellPlus'
import * as Tooltip from '@/components/Tooltip'
import {createSanitizedDisplayName} from '@/lib/strings/display-names'
import {isolated} from '@/lib/strings/text'
import {useActivitySubscriptionsNudged} from '@/state/people/activity-nudged'
import {SubscribeProfileDialog} from './SubscribeProfileDialog'

interface Props {
  profile: ProfileViewDetailed
  moderationOpts: ModerationOpts
  /** The user has just followed the account: the first time, the bell is pointed at. */
  justFollowed: boolean
}

/** The bell beside an account that one follows. */
export function SubscribeProfileButton({profile, moderationOpts, justFollowed}: Props) {
  const {t} = useLingui()
  const control = useDialogControl()
  // The tooltip reports both opening and closing through onVisibleChange, but only closing writes
  // true here.
  const [nudged, setNudged] = useActivitySubscriptionsNudged()
  const name = isolated(createSanitizedDisplayName(profile, true))
  const putsPosts = t`Put ${name}’s posts among your notifications`
  // An account without a subscription gives undefined for both, which shows the outlined bell.
  // Either one being on is enough for the filled bell.
  const {post, reply} = profile.viewer?.activitySubscription ?? {}
  return (
    <>
      <Tooltip.Outer
        visible={justFollowed && !nudged}
        onVisibleChange={visible => visible || setNudged(true)}
      >
        <Tooltip.Target>
          <Button
            testID="subscribeBtn"
            label={putsPosts}
            size="small"
            color="secondary"
            shape="round"
            onPress={() => {
              // A press counts as having seen the hint, so the bubble goes away as the dialog
              // opens.
              setNudged(true)
              control.open()
            }}
          >
            <ButtonIcon icon={post || reply ? BellOn : BellPlus} />
          </Button>
        </Tooltip.Target>
        <Tooltip.TextBubble>{putsPosts}</Tooltip.TextBubble>
      </Tooltip.Outer>
      <SubscribeProfileDialog control={control} profile={profile} moderationOpts={moderationOpts} />
    </>
  )
}
