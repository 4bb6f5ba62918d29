import {api} from '@/components/Toast'
import type {SigInvite} from '@/lib/voz/table/invite'
import {inviteBannerId, keepInviteBanner} from '@/state/voz/online/invite-banners'
import {seatedAtNow} from '@/state/voz/online/kept-tables'
import {Banner} from './Banner'

export const INVITE_BANNER_MS = 8000

interface InviteBannerWords {
  title: string
  line?: string
  join: string
  hint: string
}

/** Tells of an invite, unless the player sits at its table. */
export function showInviteBanner(invite: SigInvite, words: InviteBannerWords, onJoin: () => void) {
  if (seatedAtNow() === invite.code) return
  const takeAway = keepInviteBanner(invite)
  const join = () => {
    if (takeAway()) onJoin()
  }
  const {join: act, ...rest} = words
  api.custom(
    <Banner testID="sigInviteBanner" person={invite.from} act={act} {...rest} onPress={join} />,
    {
      id: inviteBannerId(invite),
      duration: INVITE_BANNER_MS,
      position: 'top-center',
    },
  )
}
