import {registerAccountReset} from '@/base/account-scope'
import {api} from '@/components/Toast'
import type {SigInvite} from '@/lib/voz/table/invite'
import {seatedAtNow, subscribeSeatedAt} from '@/state/voz/online/kept-tables'
import {Banner} from './Banner'

export const INVITE_BANNER_MS = 8000

export const inviteBannerId = ({id}: Pick<SigInvite, 'id'>) => `sig-invite-${id}`

interface InviteBannerWords {
  title: string
  line?: string
  join: string
  hint: string
}

/** What is shown, by the code of its table. */
const shown = new Map<string, Set<string>>()
let follows = false

export function retireInviteBanners(code: string) {
  for (const id of shown.get(code) ?? []) api.dismiss(id)
  shown.delete(code)
}

// Nobody answers for somebody else.
registerAccountReset('sig invite banners', () => {
  for (const code of shown.keys()) retireInviteBanners(code)
})

/** Tells of an invite, unless the player sits at its table. */
export function showInviteBanner(invite: SigInvite, words: InviteBannerWords, onJoin: () => void) {
  const {code, from} = invite
  if (seatedAtNow() === code) return
  if (!follows) {
    follows = true
    subscribeSeatedAt(seated => seated && retireInviteBanners(seated))
  }
  const id = inviteBannerId(invite)
  shown.set(code, new Set(shown.get(code)).add(id))
  const join = () => {
    // A banner that is on its way out still takes a tap.
    if (!shown.get(code)?.delete(id)) return
    api.dismiss(id)
    onJoin()
  }
  const {join: act, ...rest} = words
  api.custom(<Banner testID="sigInviteBanner" person={from} act={act} {...rest} onPress={join} />, {
    id,
    duration: INVITE_BANNER_MS,
    position: 'top-center',
  })
}
