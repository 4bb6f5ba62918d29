import {getOwnService} from '@/lib/bookings/api/services/services'
import {getProjectStore, getStoreProfile} from '@/lib/shop/api/store'
import {hasStreet} from '@/lib/shop/shop-profile/place'
import {logger} from '@/logger'
import {keepForm, readKeptForm} from '@/state/kept-forms'
import {currentAccount} from '@/state/session/current-account'
import {useUpdateStoreProfileMutation} from '@/state/shop/queries/store'

const NO_STREET = {street: ''}
const aboutOf = (serviceId: string) => `street of service ${serviceId}`

/** Where people come for a service, as its seller wrote it. It waits here until the shop tells it. */
export const keptStreet = (serviceId: string) => readKeptForm(aboutOf(serviceId), NO_STREET).street

export const keepStreet = (serviceId: string, street: string) =>
  keepForm(aboutOf(serviceId), NO_STREET, {street})

/** Whether a shop of one's own has got an address meanwhile: that is newer than a street that still waits for it. */
export async function tellsStreet(did: string, projectId?: string | null) {
  const shop = await (projectId ? getProjectStore(did, projectId) : getStoreProfile(did))
  return !!shop && hasStreet(shop)
}

/** Gives the shop the street of a service that is on sale: whoever comes for it finds the way. */
export function useTellStreet() {
  const {mutateAsync: saveStore} = useUpdateStoreProfileMutation()
  return async (serviceId: string) => {
    const address = keptStreet(serviceId)
    if (!address) return
    try {
      const {sellerDid, status, projectId} = await getOwnService(serviceId)
      const isTold = await tellsStreet(sellerDid, projectId)
      if (status !== 'active' || sellerDid !== currentAccount.get()?.did) return
      if (!isTold) await saveStore({address, projectId: projectId ?? undefined})
      keepStreet(serviceId, '')
    } catch (error) {
      // It is sold all the same, and the next save tries again.
      logger.warn('The street of a service was not told', {safeMessage: String(error)})
    }
  }
}
