import {useLingui} from '@lingui/react/macro'
import {readSigInvites} from '@/lib/voz/api/invites'
import type {SigInvite} from '@/lib/voz/table/invite'
import {inviteRefusal} from '@/lib/voz/table/invites'
import {useSession} from '@/state/session'
import * as Toast from '@/state/shell/toasts'
import {retireInviteBanners} from './invite-banners'
import {useAnswerInvite} from './invites'
import {useGoOnline} from './useGoOnline'

/** Whether the player took it before: on another phone, or the answer was lost. */
const wasTaken = (id: string) =>
  readSigInvites()
    .then(list => list.some(invite => invite.id === id && invite.state === 'accepted'))
    .catch(() => false)

/** Takes an invite, and leads to its table. */
export function useJoinVozInvite() {
  const {t} = useLingui()
  const goOnline = useGoOnline()
  const {accept} = useAnswerInvite(useSession().currentAccount?.did)
  const take = async (invite: SigInvite) => {
    try {
      await accept(invite)
      return true
    } catch (error) {
      const refusal = inviteRefusal(error)
      if (refusal === 'answered' && (await wasTaken(invite.id))) return true
      if (refusal === 'failed' || refusal === 'too_many') Toast.showError(error)
      else Toast.show(t`This invite has expired`, {type: 'info'})
      return false
    }
  }
  return async (invite: SigInvite) => {
    const {id, code, team, seat} = invite
    retireInviteBanners(code)
    const ask = {
      code,
      invite: id,
      ...(team !== null && {team}),
      ...(seat !== null && {seat}),
    }
    // Whoever goes back to a match of theirs is not awaited there.
    await goOnline(ask, () => take(invite))
  }
}
