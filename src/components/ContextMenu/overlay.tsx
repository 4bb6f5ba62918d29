import {createPortalGroup} from '@/components/Portal/Portal'

const group = createPortalGroup()
export const MenuPortal = group.Portal

/** Draws the open menus. What was held is drawn in it once more, with all its links: it stands among the screens' layers. */
export const MenuOutlet = group.Outlet
