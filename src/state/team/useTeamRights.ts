import {managesTeam} from '@/lib/team/rights'
import {useActiveStudioStore, useStudioStores} from '@/state/studio/rooms/stores'

/** Invitations go to one's own store. */
export const useCanAddToTeam = () => useActiveStudioStore().isOwn

/** The owner, and whoever runs the store with them. */
export function useCanManageTeam(): boolean {
  const {storeDid, isOwn} = useActiveStudioStore()
  const {options} = useStudioStores()
  return isOwn || options.some(one => one.storeDid === storeDid && managesTeam(one.role))
}
