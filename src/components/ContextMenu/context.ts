import {createContext, type ReactNode, type RefObject, useContext} from 'react'
import {makeMutable, type SharedValue} from 'react-native-reanimated'
import type {Hoverable, Rect} from './hover'

export interface ContextMenuControl {
  isOpen: boolean
  /** Every form of the menu is the whole menu here. */
  open(form?: 'full' | 'auxiliary-only'): void
  /** The callback runs once the menu is gone. */
  close(callback?: () => void): void
}

export interface MenuState {
  control: ContextMenuControl
  phase: 'closed' | 'open' | 'leaving'
  gone: () => void
  /** The clone lies over the trigger, which hides as long. */
  isDrawn: boolean
  setDrawn: (isDrawn: boolean) => void
  /** The pressed control: where it is, and what to draw in its place. */
  measurement?: Rect
  clone: ReactNode
  setClone: (clone: ReactNode) => void
  label: string
  setLabel: (label: string) => void
  /** Filled by the trigger: it finds out where it is, then opens. */
  startRef: RefObject<() => void>
  show: (measurement: Rect) => void
  hovered: SharedValue<string | null>
  hoverables: SharedValue<Record<string, Hoverable>>
  /** Where the list stands: its rows are measured within it. */
  offset: SharedValue<number>
  edge: SharedValue<number>
  presses: RefObject<Map<string, () => void>>
}

export const MenuContext = createContext<MenuState | null>(null)
MenuContext.displayName = 'ContextMenuContext'

export function useContextMenuContext(): MenuState {
  const menu = useContext(MenuContext)
  if (!menu) throw new Error('useContextMenuContext must be used within a ContextMenu.Root')
  return menu
}

const ItemContext = createContext({disabled: false})
ItemContext.displayName = 'ContextMenuItemContext'
export const ItemProvider = ItemContext.Provider
export const useContextMenuItemContext = () => useContext(ItemContext)

export const createHover = () => ({
  hovered: makeMutable<string | null>(null),
  hoverables: makeMutable<Record<string, Hoverable>>({}),
  offset: makeMutable(0),
  edge: makeMutable(0),
})
