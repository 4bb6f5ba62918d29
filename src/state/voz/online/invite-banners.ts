import {registerAccountReset} from '@/base/account-scope'
import type {SigInvite} from '@/lib/voz/table/invite'
import {api} from '@/state/shell/toasts'
import {subscribeSeatedAt} from './kept-tables'

export const inviteBannerId = ({id}: Pick<SigInvite, 'id'>) => `sig-invite-${id}`

/** The banners that tell of an invite, by the code of its table. */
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

/**
 * A banner goes once the player sits at its table. Gives what takes it away, which tells whether it was still
 * there: one that is on its way out takes a second tap.
 */
export function keepInviteBanner(invite: Pick<SigInvite, 'id' | 'code'>): () => boolean {
  if (!follows) {
    follows = true
    subscribeSeatedAt(seated => seated && retireInviteBanners(seated))
  }
  const {code} = invite
  const id = inviteBannerId(invite)
  shown.set(code, new Set(shown.get(code)).add(id))
  return () => {
    const isThere = !!shown.get(code)?.delete(id)
    if (isThere) api.dismiss(id)
    return isThere
  }
}
