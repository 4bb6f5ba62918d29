import {useActiveStudioStore, useStudioStores} from '@/state/shell/rooms/studio'

/** The owner, and whoever runs the store with them. */
export function useCanManageTeam(): boolean {
  const {storeDid, isOwn} = useActiveStudioStore()
  const {options} = useStudioStores()
  return isOwn || options.some(one => one.storeDid === storeDid && one.role === 'admin')
}
