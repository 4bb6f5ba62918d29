import {createPortalGroup} from '@/components/Portal/Portal'

/** Lifts the notice to the `Outlet`, which the shell draws above everything. */
export const {Portal, Outlet} = createPortalGroup()
