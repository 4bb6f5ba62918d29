import type {ReactNode} from 'react'
import {createPortalGroup} from '@/components/Portal/Portal'

const group = createPortalGroup()
export const MenuPortal = group.Portal

/** Open menus are drawn above everything in it. It fills the screen. */
export function Provider({children}: {children?: ReactNode}) {
  return (
    <group.Provider>
      {children}
      <group.Outlet />
    </group.Provider>
  )
}
