import {createFlag} from '@/state/shell/page-flags/flag'

/** Whether Home has something to show for itself. Who only sets it is not drawn again. */
const badge = createFlag('HomeBadge')
export const Provider = badge.Provider
export const useHomeBadge = badge.useValue
export const useSetHomeBadge = badge.useSet
