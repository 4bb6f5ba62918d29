import {useLingui} from '@lingui/react/macro'
import * as Toast from '@/components/Toast'
import type {SigInvite} from '@/lib/sig/table/invite'
import {inviteRefusal} from '@/lib/sig/table/invites'
import {useAnswerInvite} from '@/state/games/sig/online/invites'
import {useSession} from '@/state/session'
import {useGoOnline} from './useGoOnline'

/** Takes an invite, and leads to its table. */
export function useJoinSigInvite() {
  const {t} = useLingui()
  const goOnline = useGoOnline()
  const {accept} = useAnswerInvite(useSession().currentAccount?.did)
  return async (invite: SigInvite) => {
    const {id, code, team, seat} = invite
    try {
      await accept(invite)
    } catch (error) {
      const refusal = inviteRefusal(error)
      if (refusal === 'gone' || refusal === 'expired') {
        return Toast.show(t`This invite is over`, {type: 'info'})
      }
      // Whoever has taken it elsewhere may still come; who has no network is told by the table.
      if (refusal !== 'answered') return Toast.showError(error)
    }
    await goOnline({
      ...{code, invite: id},
      ...(team !== null && {team}),
      ...(seat !== null && {seat}),
    })
  }
}
