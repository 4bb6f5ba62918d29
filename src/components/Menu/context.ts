import {createContext, useContext} from 'react'
import type {DialogControl} from '@/components/Dialog'

export const MenuContext = createContext<{control: DialogControl} | null>(null)
MenuContext.displayName = 'MenuContext'

export function useMenuContext() {
  const menu = useContext(MenuContext)
  if (!menu) throw new Error('useMenuContext must be used within a Menu.Root')
  return menu
}

export const ItemContext = createContext({disabled: false})
ItemContext.displayName = 'MenuItemContext'

export const useMenuItemContext = () => useContext(ItemContext)

/** True where another surface shows a menu's items: then the menu draws no sheet of its own. */
export const IslandEmbedContext = createContext(false)
IslandEmbedContext.displayName = 'IslandEmbedContext'
