/*
 * Gives the buttons for a notification about one person: follow back and say hello. The greeting
 * is offered only where mayGreet finds that the account's chat setting allows it. Pressing it asks
 * for the conversation between the two accounts and opens it on success, or shows the error as a
 * toast.
 */
import {useLingui} from '@lingui/react/macro'
import type {AnyProfileView} from '@/atproto/lexicon/actor'
import {useIsHere} from '@/base/useIsHere'
import {Button, ButtonText} from '@/components/Button/Button'
import {useReading} from '@/components/kit/reading'
import {FollowButton} from '@/components/people/FollowButton'
import * as Toast from '@/components/Toast'
import {atoms as a} from '@/components/theme'
import {logger} from '@/lib/notifications/logger'
import {useGetConvoForMembers} from '@/state/messages/queries/people'
import {useModerationOpts} from '@/state/moderation/options'
import {useSession} from '@/state/session'
import {useIsInSight} from '@/state/shell/in-sight'
import {useNavigationDeduped} from '@/state/shell/navigation/deduped'

export function FollowBackButton({profile}: {profile: AnyProfileView}) {
  const moderationOpts = useModerationOpts()
  const {selfStart} = useReading()
  if (!moderationOpts) return null
  return (
    <FollowButton profile={profile} moderationOpts={moderationOpts} style={[a.mt_xs, selfStart]} />
  )
}

/** Whether an account lets the user begin a conversation. */
export function mayGreet({associated, viewer}: AnyProfileView): boolean {
  const allowed = associated?.chat?.allowIncoming
  // A missing setting counts as open to everyone. With 'following', the account must follow the
  // user, which viewer.followedBy tells; 'none' refuses even then.
  return allowed !== 'none' && (allowed !== 'following' || Boolean(viewer?.followedBy))
}

/**
 * The check stands outside Greet, so none of its hooks run for an account that cannot be greeted.
 */
export const SayHelloBtn = ({profile}: {profile: AnyProfileView}) =>
  mayGreet(profile) && <Greet did={profile.did} />

function Greet({did}: {did: string}) {
  const {t} = useLingui()
  const {currentAccount} = useSession()
  const navigation = useNavigationDeduped()
  const isHere = useIsHere(useIsInSight())
  const find = useGetConvoForMembers({
    onSuccess({convo}) {
      // The answer can come after the user has moved on, so isHere is asked at this moment and not
      // at the press. A late answer then opens nothing.
      if (isHere()) navigation.push('MessagesConversation', {conversation: convo.id})
    },
    onError(error) {
      logger.error('Failed to get conversation', {safeMessage: String(error)})
      Toast.showError(error)
    },
  })
  // The request needs both dids, so without a signed-in account there is no button.
  if (!currentAccount) return null
  return (
    <Button
      testID="sayHello"
      label={t`Say hello`}
      size="small"
      variant="ghost"
      color="primary"
      disabled={find.isPending}
      style={a.mt_xs}
      onPress={event => {
        // The button lies inside a pressable row; without this, a press could also open the row's
        // link.
        event.stopPropagation()
        find.mutate([did, currentAccount.did])
      }}
    >
      <ButtonText>{t`Say hello`}</ButtonText>
    </Button>
  )
}
