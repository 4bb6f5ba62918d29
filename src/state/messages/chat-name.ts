import {useLingui} from '@lingui/react/macro'
import type {ModerationDecision} from '@/atproto/moderation/decision'
import {createSanitizedDisplayName} from '@/lib/strings/display-names'
import {isDeletedAccount} from '@/lib/strings/handles'

/** Names a chat by the other one in it, who may have deleted their account. */
export function useChatName() {
  const {t} = useLingui()
  return (other: {handle: string; displayName?: string}, moderation?: ModerationDecision) =>
    isDeletedAccount(other)
      ? t`Deleted account`
      : createSanitizedDisplayName(other, true, moderation?.ui('displayName'))
}
